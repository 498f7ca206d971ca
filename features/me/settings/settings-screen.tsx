import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppConfig } from '@/core/api/app-config';
import { LoginRequired, errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { policyHref } from '@/shell/policies/policies';
import { Dark } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { StatusBar } from '@/ui/page/status-bar';

import { darkStyles } from '../kit/dark-look';
import { ACCOUNT_ACTIONS, type AccountAction, AccountDialog } from './account-dialog';
import { PasswordRow } from './password-row';
import { NO_SETTINGS, type Settings, hasPassword } from './records';
import { Section, SettingRow } from './rows';
import { DONE_COLOR, SavedSwitch, WechatRow } from './saved-rows';
import { TeenModeRow } from './teen-mode-row';
import { type SettingsPage, useSettings } from './use-settings';

export function MeSettingsScreen() {
  const { bottom } = useSafeAreaInsets();
  const page = useSettings();
  const { load } = page;
  // Beneath the login prompt they stand empty.
  const needsLogin = load.is === 'failed' && load.error instanceof LoginRequired;
  const settings = load.is === 'ready' ? load.data : needsLogin ? NO_SETTINGS : null;
  const [accountAction, setAccountAction] = useState<AccountAction | null>(null);

  return (
    <>
      <StatusBar style="light" />
      <ResponsiveScreen
        style={styles.page}
        // Touches reach the dialogs of the rows through this page: the first must not just close the keyboard.
        keyboardShouldPersistTaps="handled"
        refreshing={runningStep(load) === 'refresh'}
        onRefresh={() => void page.reload()}
      >
        <View style={[darkStyles.column, { paddingBottom: bottom }]}>
          {settings ? (
            <Sections page={page} settings={settings} onAccountAction={setAccountAction} />
          ) : (
            <Dark.Card>
              {load.is !== 'failed' ? (
                <PageState kit={Dark} is="loading" text="正在加载设置" />
              ) : (
                <PageState
                  kit={Dark}
                  is="failed"
                  text={errorText(load.error, '设置加载失败')}
                  actionLabel="重新加载"
                  onActionPress={() => void page.reload()}
                />
              )}
            </Dark.Card>
          )}
        </View>
      </ResponsiveScreen>
      <AccountDialog page={page} action={accountAction} onClose={() => setAccountAction(null)} />
      <AppNotice visible={page.notice !== ''} message={page.notice} onClose={() => page.tell('')} />
    </>
  );
}

type SectionsProps = { page: SettingsPage; settings: Settings; onAccountAction: (action: AccountAction) => void };

function Sections({ onAccountAction, ...shared }: SectionsProps) {
  const { page, settings } = shared;
  const { regtype } = useAppConfig();
  const policyKeys = keysOf(settings.news, ({ id, title }) => id || title);
  return (
    <>
      <Section title="账号">
        <SettingRow icon="account-edit-outline" title="账户与资料" onPress={() => openRoute('/me/edit')} />
        {hasPassword(regtype, settings) && <PasswordRow page={page} />}
        <SettingRow icon="cellphone" title="手机号" value={settings.mobile || '未绑定'} />
        <WechatRow {...shared} />
        <SettingRow
          icon="shield-account-outline"
          title="实名认证"
          value={settings.verified ? '已认证' : '未认证'}
          valueColor={settings.verified ? DONE_COLOR : '#FFCF7A'}
          onPress={() => openRoute('/me/verification')}
        />
      </Section>
      <Section title="隐私与通知">
        <SavedSwitch {...shared} name="pushEnabled" icon="bell-ring-outline" title="推送通知" />
        <SavedSwitch {...shared} name="followVisible" icon="account-heart-outline" title="允许查看我的关注" />
        <SavedSwitch {...shared} name="fansVisible" icon="account-multiple-outline" title="允许查看我的粉丝" />
        <TeenModeRow page={page} isOn={settings.teenMode} />
        <SettingRow icon="account-cancel-outline" title="黑名单" onPress={() => openRoute('/me/blacklist')} />
      </Section>
      {settings.news.length > 0 && (
        <Section title="关于与协议">
          {settings.news.map(({ id, title }, index) => (
            <SettingRow
              key={policyKeys[index]}
              icon="file-document-outline"
              title={title}
              onPress={() => openRoute(policyHref({ id, type: 'pages', title }))}
            />
          ))}
        </Section>
      )}
      <Section title="账号操作">
        {(['deleteAccount', 'logout'] as const).map((action) => (
          <SettingRow
            key={action}
            danger
            icon={ACCOUNT_ACTIONS[action].icon}
            title={ACCOUNT_ACTIONS[action].title}
            onPress={() => onAccountAction(action)}
          />
        ))}
      </Section>
    </>
  );
}

const styles = StyleSheet.create({
  // As the stack's header above it.
  page: { backgroundColor: '#050A18' },
});
