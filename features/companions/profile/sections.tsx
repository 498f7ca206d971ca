import Ionicons from '@expo/vector-icons/Ionicons';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';
import { giftGrid } from '../grid';
import { WrappedGrid } from '../wrapped-grid';
import { GiftCard } from './gift-card';
import { Tag } from './pieces';
import type { HomeUserGoodsItem, HomeUserProfile } from './records';
import { texts } from './text-styles';

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={texts.sectionTitle}>
      {title}
    </Text>
    {children}
  </View>
);

type OnOrder = { onOrder: (item: HomeUserGoodsItem) => void };

export const Services = ({ services, onOrder }: { services: HomeUserGoodsItem[] } & OnOrder) =>
  services.length > 0 && (
    <Section title="游戏服务">
      {services.map((item, index) => (
        <ServiceCard key={index} item={item} onOrder={onOrder} />
      ))}
    </Section>
  );

const ServiceCard = ({ item, onOrder }: { item: HomeUserGoodsItem } & OnOrder) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`选择${item.title}服务`}
    disabled={item.isPaused}
    style={({ pressed }) => [styles.service, pressed && styles.pressed]}
    onPress={() => onOrder(item)}
  >
    {item.image !== '' && <Picture source={item.image} standIn={null} style={styles.serviceImage} />}
    <View style={styles.serviceTexts}>
      <Text numberOfLines={1} style={texts.body}>
        {item.title}
      </Text>
      {item.description !== '' && (
        <Text numberOfLines={1} style={texts.support}>
          {item.description}
        </Text>
      )}
      <View style={styles.line}>
        {item.tags.map((tag, index) => (
          <Tag key={index} text={tag} />
        ))}
      </View>
    </View>
    {item.price && (
      <Text style={[texts.emphasis, styles.price]}>
        {item.price.price}
        <Text style={texts.support}>{`/${item.price.unit}`}</Text>
      </Text>
    )}
  </Pressable>
);

export const PersonalData = ({ personalFields }: HomeUserProfile) =>
  personalFields.length > 0 && (
    <Section title="个人资料">
      <View style={styles.card}>
        <WrappedGrid columns={2} gap={12}>
          {personalFields.map((field) => (
            <ProfileField key={field.label} {...field} />
          ))}
        </WrappedGrid>
      </View>
    </Section>
  );

const ProfileField = ({ label, value }: { label: string; value: string }) => (
  <>
    <Text style={texts.caption}>{label}</Text>
    <Text numberOfLines={1} style={texts.body}>
      {value}
    </Text>
  </>
);

const TABS = [
  ['intro', '简介'],
  ['gift', '礼物'],
] as const;

type TabsProps = { profile: HomeUserProfile; onAllGifts: () => void };

export function IntroAndGifts({ profile, onAllGifts }: TabsProps) {
  const [tab, setTab] = useState<'intro' | 'gift'>('intro');
  return (
    <View style={styles.section}>
      <View accessibilityRole="tablist" style={styles.line}>
        {TABS.map(([name, label]) => (
          <Pressable
            key={name}
            accessibilityRole="tab"
            aria-selected={name === tab}
            style={[styles.tab, name === tab && styles.activeTab]}
            onPress={() => setTab(name)}
          >
            <Text style={[texts.button, name !== tab && styles.restingTab]}>{label}</Text>
          </Pressable>
        ))}
      </View>
      {tab === 'intro' ? <Intro {...profile} /> : <Gifts profile={profile} onAllGifts={onAllGifts} />}
    </View>
  );
}

const Intro = ({ signature, city, gameAge, onlineTime }: HomeUserProfile) =>
  signature !== '' && (
    <View style={styles.card}>
      <Text style={texts.sectionTitle}>Talvo签名:</Text>
      <Text style={texts.body}>{signature}</Text>
      <View style={[styles.line, styles.wrapping]}>
        <InfoPill icon="location-outline">{city}</InfoPill>
        <InfoPill icon="game-controller-outline">{gameAge && `游戏龄: ${gameAge}`}</InfoPill>
        <InfoPill icon="time-outline">{onlineTime}</InfoPill>
      </View>
    </View>
  );

const InfoPill = ({ icon, children }: { icon: IoniconName; children: string }) =>
  children !== '' && (
    <View style={[styles.line, styles.pill]}>
      <Ionicons name={icon} size={13} color={COMPANION_COLORS.accent} />
      <Text style={texts.support}>{children}</Text>
    </View>
  );

function Gifts({ profile: { gifts, giftCount }, onAllGifts }: TabsProps) {
  const { width } = useWindowDimensions();
  return (
    <View style={styles.card}>
      <View style={[styles.line, styles.apart]}>
        <Text style={texts.sectionTitle}>{`收到的礼物 （ ${giftCount} ）`}</Text>
        <Pressable accessibilityRole="button" hitSlop={14} onPress={onAllGifts}>
          <Text style={[texts.support, styles.link]}>查看全部</Text>
        </Pressable>
      </View>
      {gifts.length > 0 ? (
        <WrappedGrid {...giftGrid(width)}>
          {gifts.map((item, index) => (
            <GiftCard key={index} item={item} />
          ))}
        </WrappedGrid>
      ) : (
        <PageState kit={Dark} is="empty" icon="gift-outline" text="暂无礼物" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, marginTop: 8 },
  card: { ...DARK_CARD, gap: 10, padding: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  wrapping: { flexWrap: 'wrap' },
  apart: { justifyContent: 'space-between' },
  service: { ...DARK_CARD, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  pressed: { opacity: 0.8 },
  serviceImage: { width: 56, height: 56, borderRadius: 14 },
  serviceTexts: { flex: 1, minWidth: 0, gap: 3 },
  price: { color: COMPANION_COLORS.price },
  tab: { paddingVertical: 9, paddingHorizontal: 20, borderRadius: 18 },
  activeTab: { backgroundColor: COMPANION_COLORS.violet[0] },
  restingTab: { color: COMPANION_COLORS.secondary },
  pill: { paddingVertical: 4, paddingHorizontal: 10, borderRadius: 13, backgroundColor: COMPANION_COLORS.accentWash },
  link: { color: COMPANION_COLORS.accent },
});
