import Ionicons from '@expo/vector-icons/Ionicons';
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';

import { texts } from '@/features/orders/texts';
import { TabRow } from '@/ui/controls/tab-row';
import { described } from '@/ui/described';
import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { PageState } from '@/ui/page/page-state';
import { WrappedGrid } from '@/ui/page/wrapped-grid';
import { Text } from '@/ui/text';

import { giftGrid } from '../grid/columns';
import { GiftCard } from './gift-card';
import { Tag } from './pieces';
import type { HomeUserGoodsItem, HomeUserProfile } from './records';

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

/** A paused one looks like the others, which the kit's own press would not allow. */
const ServiceCard = ({ item, onOrder }: { item: HomeUserGoodsItem } & OnOrder) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`选择${item.title}服务`}
    {...(item.price && described(`${item.price.price}/${item.price.unit}`))}
    disabled={item.isPaused}
    style={({ pressed }) => pressed && styles.pressed}
    onPress={() => onOrder(item)}
  >
    <Dark.Card style={styles.service}>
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
        <Text style={[texts.emphasis, texts.price]}>
          {item.price.price}
          <Text style={texts.support}>{`/${item.price.unit}`}</Text>
        </Text>
      )}
    </Dark.Card>
  </Pressable>
);

export const PersonalData = ({ personalFields }: HomeUserProfile) =>
  personalFields.length > 0 && (
    <Section title="个人资料">
      <Dark.Card>
        <WrappedGrid columns={2} gap={12}>
          {personalFields.map((field) => (
            <ProfileField key={field.label} {...field} />
          ))}
        </WrappedGrid>
      </Dark.Card>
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
  { key: 'intro', label: '简介' },
  { key: 'gift', label: '礼物' },
] as const;

type TabsProps = { profile: HomeUserProfile; onAllGifts: () => void };

export function IntroAndGifts({ profile, onAllGifts }: TabsProps) {
  const [tab, setTab] = useState<'intro' | 'gift'>('intro');
  return (
    <View style={styles.section}>
      <TabRow tabs={TABS} selected={tab} look={Dark.tabs.pill} onSelect={setTab} />
      {tab === 'intro' ? <Intro {...profile} /> : <Gifts profile={profile} onAllGifts={onAllGifts} />}
    </View>
  );
}

const Intro = ({ signature, city, gameAge, onlineTime }: HomeUserProfile) =>
  signature !== '' && (
    <Dark.Card>
      <Text style={texts.sectionTitle}>Talvo签名:</Text>
      <Text style={texts.body}>{signature}</Text>
      <View style={[styles.line, styles.wrapping]}>
        <InfoPill icon="location-outline">{city}</InfoPill>
        <InfoPill icon="game-controller-outline">{gameAge && `游戏龄: ${gameAge}`}</InfoPill>
        <InfoPill icon="time-outline">{onlineTime}</InfoPill>
      </View>
    </Dark.Card>
  );

const InfoPill = ({ icon, children }: { icon: IoniconName; children: string }) =>
  children !== '' && (
    <View style={[styles.line, styles.pill]}>
      <Ionicons name={icon} size={13} color={Dark.skin.onSoft} />
      <Text style={texts.support}>{children}</Text>
    </View>
  );

function Gifts({ profile: { gifts, giftCount }, onAllGifts }: TabsProps) {
  const { width } = useWindowDimensions();
  return (
    <Dark.Card>
      <View style={[styles.line, styles.apart]}>
        <Text style={texts.sectionTitle}>{`收到的礼物 （ ${giftCount} ）`}</Text>
        <Dark.Button look="word" label="查看全部" onPress={onAllGifts} />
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
    </Dark.Card>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, marginTop: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  wrapping: { flexWrap: 'wrap' },
  apart: { justifyContent: 'space-between' },
  service: { flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.8 },
  serviceImage: { width: 56, height: 56, borderRadius: 14 },
  serviceTexts: { flex: 1, minWidth: 0, gap: 3 },
  pill: { paddingVertical: 4, paddingHorizontal: 10, borderRadius: 13, backgroundColor: Dark.skin.soft },
});
