import { View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import type { SquarePollOption } from '@/features/square/records';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { GlyphButton } from '../controls';
import { Publish, look } from '../look';
import { NEW_POLL_OPTION, type PublishToolDraft, type PublishToolKind } from '../tools';

const { Field } = Publish;
const MOST_OPTIONS = 5;
const NO_DIGIT = /\D/g;
const NO_DECIMAL = /[^\d.]/g;

type ToolFieldsProps = {
  kind: PublishToolKind;
  draft: PublishToolDraft;
  balance: unknown;
  onChange: (fields: Partial<PublishToolDraft>) => void;
};

export function ToolFields({ kind, draft, balance, onChange }: ToolFieldsProps) {
  const moneyName = asText(useAppConfig().site_moneyname);
  const bind = (name: Exclude<keyof PublishToolDraft, 'talvolist'>, refused?: RegExp) => ({
    value: draft[name],
    onChangeText: (typed: string) => onChange({ [name]: refused ? typed.replace(refused, '') : typed }),
  });

  switch (kind) {
    case 'price':
      return <Field placeholder="请输入金额" keyboardType="numeric" {...bind('priceValue', NO_DIGIT)} />;
    case 'web':
      return (
        <Field placeholder="填写网页视频地址或粘贴" keyboardType="url" autoCapitalize="none" {...bind('webbody')} />
      );
    case 'link':
      return <Field placeholder="填写超链接地址" keyboardType="url" autoCapitalize="none" {...bind('linkbody')} />;
    case 'cloud':
      return (
        <>
          <Field placeholder="填写网盘地址" autoCapitalize="none" {...bind('cloudbody')} />
          <Field placeholder="填写网盘密码" {...bind('cloudbodypass')} />
        </>
      );
    case 'poll':
      return (
        <>
          <Field placeholder="填写投票标题" {...bind('talvobody')} />
          <PollOptions options={draft.talvolist} onChange={(talvolist) => onChange({ talvolist })} />
        </>
      );
    case 'redPacket':
      return (
        <>
          <Text style={look.note}>{`${moneyName}红包，评论帖子后随机领取。余额：${asText(balance)}`}</Text>
          <Field
            placeholder={`填写${moneyName}红包总金额`}
            keyboardType="decimal-pad"
            {...bind('hongbaobody', NO_DECIMAL)}
          />
          <Field placeholder="红包个数" keyboardType="number-pad" {...bind('hongbaonum', NO_DIGIT)} />
        </>
      );
  }
}

type PollOptionsProps = { options: SquarePollOption[]; onChange: (options: SquarePollOption[]) => void };

function PollOptions({ options, onChange }: PollOptionsProps) {
  function add() {
    if (options.length < MOST_OPTIONS) onChange([...options, NEW_POLL_OPTION]);
    else showAppToast({ message: `最多${MOST_OPTIONS}个投票选项`, type: 'error' });
  }

  return (
    <>
      {options.map((option, position) => (
        <View key={position} style={look.row}>
          <View style={look.fill}>
            <Field
              value={option.body}
              placeholder={`填写第${position + 1}个投票选项`}
              onChangeText={(body) =>
                onChange(options.map((other, at) => (at === position ? { ...other, body } : other)))
              }
            />
          </View>
          <GlyphButton
            icon="minus"
            accessibilityLabel="删除投票选项"
            onPress={() => onChange(options.filter((_, at) => at !== position))}
          />
        </View>
      ))}
      <Publish.Button look="soft" icon="plus" label="添加选项" onPress={add} />
    </>
  );
}
