import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { AppPageHeader } from '@/ui/page/page-header';
import { Text } from '@/ui/text';

import { DIALOG_ACCENT, type Look } from '../kit/action-dialog';

export const GUILD_LOOK: Look = { icon: 'account-group', color: DIALOG_ACCENT };
export const GREEN = '#4ADE80';

export const GuildPage = ({ title, children }: { title: string; children: ReactNode }) => (
  <DarkPage>
    <AppPageHeader title={title} backgroundColor="transparent" />
    {children}
  </DarkPage>
);

export const Portrait = ({ source, of }: { source: string; of: 'person' | 'people' }) => (
  <Picture
    source={source}
    standIn={<Ionicons name={of} size={24} color={Dark.skin.muted} />}
    style={[styles.portrait, of === 'person' && styles.round]}
  />
);

export const ReviewChip = ({ isApproved }: { isApproved: boolean }) => (
  <Text style={[styles.chip, isApproved && styles.approved]}>{isApproved ? '已通过' : '等待审核'}</Text>
);

const styles = StyleSheet.create({
  portrait: { width: 52, height: 52, borderRadius: 14, backgroundColor: Dark.skin.soft },
  round: { borderRadius: 26 },
  chip: {
    overflow: 'hidden',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: Dark.skin.soft,
    color: Dark.skin.onSoft,
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
  },
  approved: { backgroundColor: 'rgba(74, 222, 128, 0.16)', color: GREEN },
});
