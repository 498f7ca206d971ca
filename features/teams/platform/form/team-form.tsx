/*
 * Draws the form that creates or edits a team, with its picture uploads, its region drawer and a
 * fixed save bar. The draft comes in as a prop and is not copied into local state: text fields,
 * pictures, size and region all report through form.edit and show what the draft then holds. Form
 * errors, the regions and the running deed are read from stores on the page object. What stays
 * local is whether the drawer is open and whether an upload runs.
 */
import { useEffect, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, View } from 'react-native';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import { failureText } from '@/core/loading/loader';
import { preloadPicker } from '@/core/platform/pick-picture';
import { useStore } from '@/core/store';
import { PLATFORM_TEAM_LIMITS } from '@/features/teams/api';
import { promptLoginFor } from '@/shell/access/failures';
import { FailureNotice } from '@/ui/list/failure-notice';
import { useUploads } from '@/ui/media/use-uploads';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Team } from '../kit';
import { usePageInsets } from '../page/page-insets';
import type { TeamsPage } from '../page/teams-page';
import { TEAMS, TEAM_ANNOUNCEMENT_MAX } from '../tables';
import { formatTeamRegion } from '../texts';
import { RegionRow, SizeOptions, TextSection } from './fields';
import type { Draft } from './form';
import { PictureTile } from './picture-tile';
import { RegionPicker } from './region-picker';
import { TeamFormSection } from './section';

/**
 * Shared by the region row and the empty drawer, so both say the same while the options load.
 */
const LOADING_REGIONS = '正在加载地区';

/**
 * The satisfies clause checks the shape and still keeps the exact keys, so pictureOf accepts just
 * logo and cover. A crop is width to height, as in 16 to 9 for the cover.
 */
const PICTURES = {
  logo: { crop: [1, 1], failed: '头像上传失败' },
  cover: { crop: [16, 9], failed: '封面上传失败' },
} satisfies Record<string, { crop: [number, number]; failed: string }>;

export function TeamForm({ page, draft }: { page: TeamsPage; draft: Draft }) {
  const { form } = page;
  const { error } = useStore(form.state);
  const regions = useStore(form.regions);
  // This text serves three places: the notice at the top, the scroll effect, and the drawer's hint
  // when it has no regions to list.
  const regionError = failureText(regions, '地区选项加载失败，请重试');
  const isLoadingRegions = regions.is === 'loading';
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  // A failed upload is first offered to the login prompt. If that does not take it, its text goes
  // to form.fail, so the user is not told of one failure in two ways.
  const [isUploading, upload] = useUploads((failure, text) => {
    if (!promptLoginFor(failure, TEAMS)) form.fail(errorText(failure, text));
  });
  // Saving and uploading lock the same controls: text fields can't be edited, picture tiles can't
  // be pressed, the notice loses its retry, and the save button shows its busy label. Without the
  // upload part, a save could start before the new picture address has reached the draft.
  const isBusy = useStore(page.deeds).running !== null || isUploading;
  const scroll = useRef<ScrollViewInstance>(null);
  // These insets are for the save bar. They come before styles.bar in its style array, so the
  // bar's own paddingTop wins over one given here.
  const insets = usePageInsets(12);

  // Runs once after mounting, ahead of the first tap on a picture. The function is handed over
  // directly, so whatever it returns is taken by React as the cleanup.
  useEffect(preloadPicker, []);

  // Errors stand at the top of a long form.
  useEffect(() => {
    // The error is an object, so a fresh one with the same text scrolls up again. The region error
    // is a string and runs the effect again just when its text changes. When both clear, the page
    // stays where it is.
    if (error || regionError) scroll.current?.scrollTo({ y: 0, animated: true });
  }, [error, regionError]);

  // Builds the props that the four text sections share; spread last, they tie a section to one
  // field of the draft.
  const textOf = (field: 'name' | 'intro' | 'industry' | 'announcement') => ({
    value: draft[field],
    editable: !isBusy,
    // The computed key makes a patch of one field: typing in the name section sends { name: text }
    // and leaves the rest of the draft out of the call.
    onChangeText: (text: string) => form.edit({ [field]: text }),
  });
  // One field name picks the address in the draft, the crop and failure text in PICTURES, and the
  // size in styles. A new picture needs an entry under the same name in all three.
  const pictureOf = (field: keyof typeof PICTURES) => ({
    uri: draft[field],
    disabled: isBusy,
    style: styles[field],
    // The upload starts at the press and reads its crop and failure text for this field, so logo
    // and cover share one upload hook and one busy flag.
    onPress: () =>
      upload({
        options: { crop: PICTURES[field].crop, quality: 0.82 },
        send: uploadUserImage,
        // The uploaded address goes into the draft, which is where the tile reads its uri. The
        // picture is thus part of the draft before the form is saved.
        take: (address) => form.edit({ [field]: address }),
        failed: PICTURES[field].failed,
      }),
  });
  // A form error hides a region error, as there is room for one notice. An empty error text also
  // falls through to the region error.
  const errorShown = error?.text || regionError;

  return (
    <>
      <ResponsiveScreen scrollRef={scroll} keyboardShouldPersistTaps="handled" contentStyle={usePageInsets(104)}>
        {!!errorShown && (
          <FailureNotice text={errorShown} retryLabel="重新加载" onRetry={isBusy ? undefined : form.loadRegions} />
        )}
        <View style={styles.sections}>
          <TeamFormSection title="战队头像">
            <View style={styles.logoRow}>
              <View style={styles.logoWords}>
                <Text style={styles.logoTitle}>上传战队头像</Text>
                <Text style={styles.logoHint}>建议尺寸 1:1，支持 JPG、PNG 格式</Text>
              </View>
              <PictureTile what="战队头像" changeLabel="更换头像" {...pictureOf('logo')} />
            </View>
          </TeamFormSection>
          <TeamFormSection title="战队封面">
            <PictureTile what="战队封面" changeLabel="更换战队封面" {...pictureOf('cover')} />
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
                // Asks for the regions at the press, which gives a failed load another try without
                // going to the notice.
                form.loadRegions();
                // The drawer opens without waiting for the regions. Until they are ready it gets
                // an empty list, with the loading text or the failure as its hint.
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
        <Team.Button
          icon="send"
          label={draft.team_id ? '保存修改' : '立即创建'}
          busy={isBusy && '处理中…'}
          disabled={isLoadingRegions}
          onPress={form.saveForm}
        />
      </View>
      <RegionPicker
        visible={isPickerOpen}
        regions={regions.is === 'ready' ? regions.data : []}
        emptyHint={isLoadingRegions ? LOADING_REGIONS : regionError}
        value={draft}
        onChange={form.edit}
        onClose={() => setIsPickerOpen(false)}
      />
    </>
  );
}

/**
 * The bar lies over the bottom of the page and takes no room in the layout. The scrolled content
 * is therefore given an inset of 104 against the bar's 12; a taller bar needs that number raised,
 * or it covers the last section.
 */
const styles = StyleSheet.create({
  sections: { gap: 10 },
  logoRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logoWords: { flex: 1, gap: 4 },
  logoTitle: { ...TEXT.label, color: Team.skin.text, fontWeight: '700' },
  logoHint: { ...TEXT.note, color: Team.skin.muted },
  logo: { width: 118, height: 118 },
  cover: { height: 112 },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: Team.skin.line,
    backgroundColor: Team.skin.card,
  },
});
