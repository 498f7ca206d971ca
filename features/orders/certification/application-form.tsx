import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { useLoader } from '@/core/loading/use-loader';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { Dark } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { shared } from '../styles';
import {
  type GameCertificationAuth,
  type GameCertificationForm,
  GameCertificationStatus,
  validateForm,
} from './application';
import { FieldPicker, IntroSection, PriceSection } from './fields';
import { ErrorLine, GamePicture, Section } from './pieces';
import { ScreenshotSection } from './screenshot-section';
import { type Sending, sendApplication } from './send-application';
import { useVoiceIntro } from './use-voice-intro';
import { VoiceSection } from './voice-section';

type ApplicationFormProps = {
  game: { id: string; title: string; image: string };
  auth: GameCertificationAuth;
  askAuth: () => Promise<GameCertificationAuth>;
  onSent: () => void;
  onReload: () => void;
  onLoginNeeded: () => void;
};

export function ApplicationForm({ game, auth, askAuth, onSent, onReload, onLoginNeeded }: ApplicationFormProps) {
  const [form, update] = useState(auth.form);
  // A picked screenshot stays on show after its upload: its stored address would have to be fetched first.
  const [preview, setPreview] = useState(auth.form.bgImg);
  const [errors, setErrors] = useState<{ form?: string; image?: string }>({});
  // Apart from the screen's own: a reading must not take what was typed.
  const [, standing] = useLoader<GameCertificationAuth>(accountSessionGuard);
  const [running, run] = useDeeds({ get: standing.get, readAgain: () => standing.load('quiet', askAuth) });
  const [step, setStep] = useState<Sending>('form');
  const sending = running ? step : null;
  const change = (fields: Partial<GameCertificationForm>) => update((now) => ({ ...now, ...fields }));
  const voice = useVoiceIntro(sending, change);

  function isUnderReview() {
    const now = standing.get();
    return now.is === 'ready' && now.data.status === GameCertificationStatus.underReview;
  }

  async function handleSubmit() {
    if (sending) return;
    const missing = voice.isRecording ? '语音处理中，请稍后提交' : validateForm(form, auth.pickers);
    setErrors({ form: missing });
    if (missing) return;
    const end = await run('submit', {
      ...sendApplication(game.id, form, { update, onStep: setStep }),
      isDone: isUnderReview,
      done: () => '申请成功等待审核',
      failed: '提交审核失败',
    });
    setStep('form');
    if (!end) return;
    if (end.is === 'done') onSent();
    else if (!isLoginRequiredError(end.error)) setErrors({ form: end.text });
    else if (end.isSeen) onLoginNeeded();
  }

  function handleToggleRecording() {
    setErrors(({ image }) => ({ image }));
    void voice.toggle();
  }

  // Without the game's configuration there is nothing to choose from, and only a new load can help.
  if (errors.form && !auth.isConfigured && !voice.isRecording) {
    return <PageState is="failed" kit={Dark} text={errors.form} actionLabel="重新加载" onActionPress={onReload} />;
  }

  return (
    <>
      <View style={[shared.card, shared.row]}>
        <GamePicture source={game.image} style={styles.game} />
        <Text numberOfLines={1} style={[shared.strong, shared.wide]}>
          {game.title}
        </Text>
      </View>
      <Section title="基础信息">
        {auth.pickers.map(({ name, ...picker }) => (
          <FieldPicker key={name} {...picker} value={form[name]} onSelect={(option) => change({ [name]: option })} />
        ))}
      </Section>
      <ScreenshotSection
        preview={preview}
        error={errors.image ?? ''}
        isUploading={sending === 'image'}
        disabled={!!sending}
        onPicked={(picked) => {
          change({ picked });
          setPreview(picked.uri);
        }}
        onError={(image) => setErrors({ image })}
      />
      <IntroSection value={form.dec} onChange={(dec) => change({ dec })} />
      <PriceSection rows={form.moneyList} onChange={(moneyList) => change({ moneyList })} />
      <VoiceSection form={form} voice={voice} isUploading={sending === 'voice'} onPress={handleToggleRecording} />
      {!!errors.form && (
        <View style={[shared.box, styles.error]}>
          <ErrorLine text={errors.form} />
        </View>
      )}
      <Dark.Button label={sending ? '提交中...' : '提交审核'} busy={!!sending} onPress={handleSubmit} />
    </>
  );
}

const styles = StyleSheet.create({
  game: { width: 48, height: 48, borderRadius: 12 },
  error: { borderColor: 'rgba(255, 111, 145, 0.4)', backgroundColor: 'rgba(255, 111, 145, 0.1)' },
});
