import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { PUBLISH_VISIBILITY_OPTIONS, type Visibility } from '../draft';
import { ChoiceRow } from './choice-row';

type VisibilitySheetProps = {
  visible: boolean;
  held: Visibility;
  onClose: () => void;
  onChoose: (type: Visibility) => void;
};

export function VisibilitySheet({ held, onChoose, ...sheet }: VisibilitySheetProps) {
  return (
    <AppBottomDrawer
      title="可见范围"
      closeAccessibilityLabel="关闭可见范围选择"
      dismissOnBackdropPress={false}
      {...sheet}
    >
      {PUBLISH_VISIBILITY_OPTIONS.map(({ type, title, description }) => (
        <ChoiceRow
          key={type}
          accessibilityRole="radio"
          aria-checked={type === held}
          title={title}
          description={description}
          icon={type === held ? 'radiobox-marked' : 'radiobox-blank'}
          onPress={() => onChoose(type)}
        />
      ))}
    </AppBottomDrawer>
  );
}
