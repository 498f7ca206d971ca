import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';

import { Picture } from '@/ui/media/picture';
import { HOME_COLORS } from '@/ui/tokens';

export function GiftPicture({ source, size }: { source: string; size: number }) {
  return (
    <Picture
      source={source}
      contentFit="contain"
      style={{ width: size, height: size }}
      standIn={<MaterialCommunityIcons name="gift" size={size * 0.7} color={HOME_COLORS.primaryEnd} />}
    />
  );
}
