import { useNavigation, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { type SessionRecord, readSession, saveSession } from '@/core/account/session';
import { addHomeUserBlacklist, followHomeUser } from '@/core/commerce/home';
import type { OnShow } from '@/core/deeds';
import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { deliverPrivateGiftMessage, getGiftResultMoney } from '@/features/messaging/gift-message';
import type { SentGift } from '@/features/messaging/gift-panel';
import { pushProtectedRoute, showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { goBack } from '@/shell/go-back';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';
import { useDeeds } from '@/ui/page/use-deeds';
import { markProfileVisibilityRefresh } from '@/ui/people/profile-visibility';

import { getText } from '../values';
import type { HomeUserProfile } from './records';

export const askToLogIn = (id: string) => showGlobalLoginPrompt({ pathname: '/home/user-profile', params: { id } });

const readViewer = () => readSession().catch(() => null);

/** The service toggles, so nothing but its own word tells which way the last press has gone. */
export type Following = { onFollowed: (followed: boolean) => void; onShow: OnShow; isFollowed: () => boolean };

export type ProfileActions = ReturnType<typeof useProfileActions>;

/** What a viewer does to the owner of a profile. An answer that comes after it was left opens and closes no screen. */
export function useProfileActions(id: string, profile: HomeUserProfile, { onFollowed, onShow, isFollowed }: Following) {
  const router = useRouter();
  const navigation = useNavigation();
  const [viewer, setViewer] = useState<SessionRecord | null>(null);
  const [feedback, setFeedback] = useState({ visible: false, message: '' });
  const [isBlockAsked, setIsBlockAsked] = useState(false);
  const [isGiftPanelOpen, setIsGiftPanelOpen] = useState(false);
  const [following, runFollow] = useDeeds(onShow);
  const [blocking, runBlock] = useAction();
  const [delivering, runDelivery] = useAction();
  useEffect(() => {
    void readViewer().then(setViewer);
  }, []);

  const chatHref = { pathname: '/messages/chat', params: { toid: id, toname: profile.nickname } } as const;
  const openChatPage = () => pushProtectedRoute(router, chatHref);
  const showFeedbackDialog = (message: string) => setFeedback({ visible: true, message });
  const isOnShow = (isHere: () => boolean) => isHere() && navigation.isFocused();

  async function handleFollow() {
    const end = await runFollow('follow', {
      send: () => followHomeUser({ userId: id }),
      take: () => onFollowed(!profile.followed),
      isDone: () => isFollowed() !== profile.followed,
      failed: '关注失败',
    });
    if (!end || end.is === 'done') return;
    if (!isLoginRequiredError(end.error)) showFeedbackDialog(end.text);
    else if (end.isSeen) askToLogIn(id);
  }

  const handleConfirmBlacklist = () =>
    runBlock('block', async (isHere) => {
      const session = await readViewer();
      if (!session?.loginToken) {
        setIsBlockAsked(false);
        return askToLogIn(id);
      }
      try {
        const { msg } = await addHomeUserBlacklist({ userId: id, token: session.loginToken });
        showAppToast({ type: 'success', message: getText(msg) || '已拉黑用户' });
        // Before going back: the list beneath looks at the marker as it gains focus.
        markProfileVisibilityRefresh({ accountId: session.userId });
        setIsBlockAsked(false);
        if (isOnShow(isHere)) goBack(router);
      } catch (error) {
        showFeedbackDialog(errorText(error, '拉黑用户失败'));
      }
    });

  async function handleGiftPanelOpen() {
    const session = viewer ?? (await readViewer());
    if (!session?.loginToken) return void openChatPage();
    setViewer(session);
    setIsGiftPanelOpen(true);
  }

  async function updateSessionMoneyAfterGift(session: SessionRecord, { result }: SentGift) {
    const money = getGiftResultMoney(result);
    if (money === null) return;
    setViewer({ ...session, money });
    await saveSession({ ...session, money }).catch(() => {});
  }

  /** The gift is paid by now, so its message goes out even where the profile has been closed. */
  const handleGiftSent = (sent: SentGift) =>
    runDelivery('deliver', async (isHere) => {
      if (!viewer?.userId) return askToLogIn(id);
      await updateSessionMoneyAfterGift(viewer, sent);
      try {
        const { gift, sec } = sent;
        await deliverPrivateGiftMessage({ gift, sec, fromid: viewer.userId, toid: id, token: viewer.loginToken });
        if (isOnShow(isHere)) openRoute(chatHref);
      } catch (error) {
        const message = errorText(error, '礼物消息发送失败');
        if (isHere()) showFeedbackDialog(message);
        // The dialog went with the screen, but whoever paid must still hear of it.
        else if ((await readViewer())?.userId === viewer.userId) showAppToast({ type: 'error', message });
      }
    });

  const viewerId = getText(viewer?.userId ?? (viewer as { user_id?: unknown } | null)?.user_id);
  return {
    isOwnProfile: viewerId === (profile.id || id),
    openChatPage,
    follow: { isRunning: following !== null, toggle: handleFollow },
    block: {
      isAsked: isBlockAsked,
      isRunning: blocking !== null,
      ask: () => setIsBlockAsked(true),
      cancel: () => blocking ?? setIsBlockAsked(false),
      confirm: handleConfirmBlacklist,
    },
    openGiftPanel: handleGiftPanelOpen,
    giftPanel: {
      visible: isGiftPanelOpen,
      receiverId: id,
      token: viewer?.loginToken,
      disabled: delivering !== null,
      onClose: () => setIsGiftPanelOpen(false),
      onGiftSent: handleGiftSent,
    },
    feedback: { ...feedback, close: () => setFeedback({ ...feedback, visible: false }) },
  };
}
