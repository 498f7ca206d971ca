import { useEffect, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, View } from 'react-native';

import { preloadPicker } from '@/core/platform/pick-picture';
import { useStore } from '@/core/store';
import { PLATFORM_TEAM_LIMITS } from '@/features/teams/api';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { PageError } from '../page/page-error';
import { usePageInsets } from '../page/page-insets';
import type { TeamsPage } from '../page/teams-page';
import { TeamButton } from '../pieces/team-button';
import { TEAM_ANNOUNCEMENT_MAX } from '../tables';
import { formatTeamRegion } from '../texts';
import { RegionRow, SizeOptions, TextSection } from './fields';
import type { Draft } from './form';
import { PictureTile } from './picture-tile';
import { RegionPicker } from './region-picker';
import { TeamFormSection } from './section';

const LOADING_REGIONS = '正在加载地区';

export function TeamForm({ page, draft }: { page: TeamsPage; draft: Draft }) {
  const { form } = page;
  const { provinces, isLoadingRegions, error } = useStore(form.state);
  const { isBusy } = useStore(page.state);
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  const scroll = useRef<ScrollViewInstance>(null);
  const insets = usePageInsets(12);

  useEffect(preloadPicker, []);

  // Errors stand at the top of a long form.
  const showError = () => scroll.current?.scrollTo({ y: 0, animated: true });
  useEffect(() => {
    if (error) showError();
  }, [error]);

  async function save() {
    await form.saveForm();
    // The same error once more changes nothing that the effect could see.
    if (form.state.get().error) showError();
  }

  const textOf = (field: 'name' | 'intro' | 'industry' | 'announcement') => ({
    value: draft[field],
    editable: !isBusy,
    onChangeText: (text: string) => form.edit({ [field]: text }),
  });
  const pictureOf = (field: 'logo' | 'cover') => ({
    uri: draft[field],
    disabled: isBusy,
    style: styles[field],
  });

  return (
    <>
      <ResponsiveScreen scrollRef={scroll} keyboardShouldPersistTaps="handled" contentStyle={usePageInsets(104)}>
        <PageError page={page} />
        <View style={styles.sections}>
          <TeamFormSection title="战队头像">
            <View style={styles.logoRow}>
              <View style={styles.logoWords}>
                <Text style={styles.logoTitle}>上传战队头像</Text>
                <Text style={styles.logoHint}>建议尺寸 1:1，支持 JPG、PNG 格式</Text>
              </View>
              <PictureTile what="战队头像" changeLabel="更换头像" {...pictureOf('logo')} onPress={form.pickLogo} />
            </View>
          </TeamFormSection>
          <TeamFormSection title="战队封面">
            <PictureTile what="战队封面" changeLabel="更换战队封面" {...pictureOf('cover')} onPress={form.pickCover} />
          </TeamFormSection>
          <TextSection
            title="战队名称"
            placeholder="请输入战队名称"
            maxLength={PLATFORM_TEAM_LIMITS.nameMax}
            {...textOf('name')}
          />
          <TeamFormSection title="战队人数" footnote="当前接口固定人数上限 100，人数选项用于页面预览。">
            <SizeOptions value={draft.teamSize} onChange={(teamSize) => form.edit({ teamSize })} />
          </TeamFormSection>
          <TeamFormSection title="所在地区">
            <RegionRow
              text={formatTeamRegion(draft) || (isLoadingRegions ? LOADING_REGIONS : '请选择省 / 市 / 区')}
              isChosen={!!draft.province_code}
              disabled={isLoadingRegions}
              onPress={() => {
                void form.loadRegions();
                setIsPickerOpen(true);
              }}
            />
          </TeamFormSection>
          <TextSection
            multiline
            title="战队简介"
            placeholder="请介绍一下你的战队（如战队风格、目标等）"
            maxLength={PLATFORM_TEAM_LIMITS.intro}
            {...textOf('intro')}
          />
          <TextSection
            title="所属行业"
            placeholder="请输入所属行业"
            footnote="可自行填写，例如：电子竞技、软件开发。"
            maxLength={PLATFORM_TEAM_LIMITS.industry}
            {...textOf('industry')}
          />
          <TextSection
            multiline
            title="战队公告"
            placeholder="请输入战队公告（如招募要求、活动安排等）"
            footnote="公告会展示在战队详情页，并由服务端审核后保存。"
            maxLength={TEAM_ANNOUNCEMENT_MAX}
            {...textOf('announcement')}
          />
        </View>
      </ResponsiveScreen>
      <View style={[insets, styles.bar]}>
        <TeamButton
          icon="send"
          title={isBusy ? '处理中…' : draft.team_id ? '保存修改' : '立即创建'}
          disabled={isBusy}
          style={styles.save}
          onPress={save}
        />
      </View>
      <RegionPicker
        visible={isPickerOpen}
        regions={provinces}
        emptyHint={isLoadingRegions ? LOADING_REGIONS : error}
        value={draft}
        onChange={form.edit}
        onClose={() => setIsPickerOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  sections: { gap: 10 },
  logoRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logoWords: { flex: 1, gap: 4 },
  logoTitle: { color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  logoHint: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  logo: { width: 118, height: 118 },
  cover: { height: 112 },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
    backgroundColor: TournamentColors.surface,
  },
  save: { minHeight: 52 },
});
