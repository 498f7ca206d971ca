import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { ScrollView } from '@/ui/page/scroll-view';

import { GlyphButton } from '../controls';
import { Publish } from '../look';
import {
  NEW_POLL_OPTION,
  type PublishToolKind,
  type PublishTools,
  getPublishToolTitle,
  isPublishToolDraftEmpty,
  switchOff,
  switchOn,
  validatePublishToolDraft,
} from '../tools';
import { ToolFields } from './tool-fields';

type ToolSheetProps = {
  /** Null while the sheet is closed. */
  kind: PublishToolKind | null;
  tools: PublishTools;
  balance: unknown;
  onSave: (tools: PublishTools) => void;
  onClose: () => void;
};

const begin = (kind: PublishToolKind | null, tools: PublishTools) => ({
  kind,
  copy: kind === 'poll' && tools.talvolist.length === 0 ? { ...tools, talvolist: [NEW_POLL_OPTION] } : tools,
  error: '',
});

/** Works on a copy, so closing it leaves the tools as they were. */
export function ToolSheet({ kind, tools, balance, onSave, onClose }: ToolSheetProps) {
  const [editing, setEditing] = useState(() => begin(kind, tools));
  if (editing.kind !== kind) setEditing(begin(kind, tools));
  const { copy, error } = editing;

  const remove = () => kind && onSave(switchOff(kind, copy));

  function finish() {
    if (!kind || isPublishToolDraftEmpty(kind, copy)) return remove();
    const problem = validatePublishToolDraft(kind, copy, balance);
    if (problem) setEditing({ ...editing, error: problem });
    else onSave(switchOn(kind, copy));
  }

  return (
    <AppBottomDrawer
      visible={kind !== null}
      title={getPublishToolTitle(kind)}
      closeAccessibilityLabel="关闭发布设置"
      showCloseButton={false}
      headerActions={
        <>
          <GlyphButton icon="trash-can-outline" accessibilityLabel="移除发布扩展内容" onPress={remove} />
          <Publish.Button isSmall label="完成" accessibilityLabel="完成发布扩展设置" onPress={finish} />
        </>
      }
      maxHeight="76%"
      keyboardBehavior="padding"
      onClose={onClose}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={styles.fields}
      >
        {kind && (
          <ToolFields
            kind={kind}
            draft={copy}
            balance={balance}
            onChange={(fields) => setEditing((now) => ({ ...now, copy: { ...now.copy, ...fields } }))}
          />
        )}
      </ScrollView>
      <Publish.ErrorLine text={error} />
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 10, padding: 2 },
});
