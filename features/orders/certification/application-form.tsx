import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Deeds } from '@/core/deeds';
import { LoginRequired } from '@/core/errors';
import { useStore } from '@/core/store';
import { promptLoginFor } from '@/shell/access/failures';
import { Dark } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { toastEnd } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { texts } from '../texts';
import { type GameCertificationAuth, type GameCertificationForm, validateForm } from './application';
import { FieldPicker, IntroSection, PriceSection } from './fields';
import { GamePicture, Section } from './pieces';
import { ScreenshotSection } from './screenshot-section';
import { type Sending, sendApplication } from './send-application';
import { useVoiceIntro } from './use-voice-intro';
import { VoiceSection } from './voice-section';

/** Where a login leads back to. */
export const toApplication = (gameId: string) =>
  ({ pathname: '/me/game-certification/apply', params: { gameId } }) as const;

type ApplicationFormProps = {
  game: { id: string; title: string; image: string };
  auth: GameCertificationAuth;
  application: Deeds<'submit'>;
  /** Whether the service holds it; undefined where that can't be told. */
  isTaken: (form: GameCertificationForm) => boolean | undefined;
  onReload: () => void;
};

export function ApplicationForm({ game, auth, application, isTaken, onReload }: ApplicationFormProps) {
  const [form, update] = useState(auth.form);
  // A picked screenshot stays on show after its upload: its stored address would have to be fetched first.
  const [preview, setPreview] = useState(auth.form.bgImg);
  const [errors, setErrors] = useState({ missing: '', image: '' });
  const [step, setStep] = useState<Sending>('form');
  const { running, end } = useStore(application);
  const sending = running ? step : null;
  const change = (fields: Partial<GameCertificationForm>) => update((now) => ({ ...now, ...fields }));
  const voice = useVoiceIntro(sending, change);
  const hasFailed = end && end.is !== 'done' && !(end.error instanceof LoginRequired);
  const error = errors.missing || (hasFailed ? end.text : '');

  /** What an earlier try was told is over once something is done about it. */
  function startAnew(found: Partial<typeof errors> = {}) {
    setErrors({ missing: '', image: '', ...found });
    application.forget();
  }

  async function handleSubmit() {
    const missing = voice.isRecording ? '语音处理中，请稍后提交' : validateForm(form, auth.pickers);
    startAnew({ missing });
    if (missing) return;
    const ended = await application.run('submit', {
      ...sendApplication(game.id, form, { update, onStep: setStep }),
      isDone: () => isTaken(form),
      done: () => '申请成功等待审核',
      failed: '提交审核失败',
    });
    if (!ended?.isSeen || ended.is === 'done') return;
    promptLoginFor(ended.error, toApplication(game.id));
    // What is under review has taken the place of the form, which would tell it.
    if (isTaken(form) === undefined) toastEnd(ended);
  }

  function handleToggleRecording() {
    startAnew({ image: errors.image });
    void voice.toggle();
  }

  // Without the game's configuration there is nothing to choose from, and only a new load can help.
  if (error && !auth.isConfigured && !voice.isRecording) {
    return <PageState is="failed" kit={Dark} text={error} actionLabel="重新加载" onActionPress={onReload} />;
  }

  return (
    <>
      <Dark.Card style={styles.game}>
        <GamePicture source={game.image} style={styles.picture} />
        <Text numberOfLines={1} style={[texts.name, styles.title]}>
          {game.title}
        </Text>
      </Dark.Card>
      <Section title="基础信息">
        {auth.pickers.map(({ name, ...picker }) => (
          <FieldPicker key={name} {...picker} value={form[name]} onSelect={(option) => change({ [name]: option })} />
        ))}
      </Section>
      <ScreenshotSection
        preview={preview}
        error={errors.image}
        isUploading={sending === 'image'}
        disabled={!!sending}
        onPicked={(picked) => {
          change({ picked });
          setPreview(picked.uri);
        }}
        onError={(image) => startAnew({ image })}
      />
      <IntroSection value={form.dec} onChange={(dec) => change({ dec })} />
      <PriceSection rows={form.moneyList} onChange={(moneyList) => change({ moneyList })} />
      <VoiceSection form={form} voice={voice} isUploading={sending === 'voice'} onPress={handleToggleRecording} />
      {!!error && (
        <View style={styles.error}>
          <Dark.ErrorLine text={error} />
        </View>
      )}
      <Dark.Button label="提交审核" busy={!!sending && '提交中...'} onPress={handleSubmit} />
    </>
  );
}

const styles = StyleSheet.create({
  game: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  picture: { width: 48, height: 48, borderRadius: 12 },
  title: { flex: 1 },
  error: {
    padding: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 111, 145, 0.4)',
    borderRadius: 12,
    backgroundColor: 'rgba(255, 111, 145, 0.1)',
  },
});
