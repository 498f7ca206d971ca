import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { type SessionRecord, readSession } from '@/core/account/session';
import { type AccountWork, beginAccountWork } from '@/core/account/work';
import { asFlag, asRecord, getText } from '@/core/api/readers';
import type { End, OnShow } from '@/core/deeds';
import { addHomeUserBlacklist, followHomeUser } from '@/core/profile/people';
import { getMineBlacklist } from '@/features/me/api';
import { type SentGift, deliverPrivateGiftMessage } from '@/features/messaging/gift-payment';
import { promptLoginFor } from '@/shell/access/failures';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { goBack } from '@/shell/go-back';
import { openRoute } from '@/ui/page/open-route';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import type { Open } from '@/ui/page/use-late-opening';
import { markProfileVisibilityRefresh } from '@/ui/people/profile-visibility';

import type { HomeUserProfile } from './records';

/** Where a login leads back to. */
export const toProfile = (id: string) => ({ pathname: '/home/user-profile', params: { id } }) as const;

const readViewer = () => readSession().catch(() => null);

/** The service toggles, so nothing but its own word tells which way the last press has gone. */
export type Following = { onFollowed: (followed: boolean) => void; onShow: OnShow; isFollowed: () => boolean };

export type ProfileActions = ReturnType<typeof useProfileActions>;

/** What a viewer does to the owner of a profile. `open` is that of all the profile's openings. */
export function useProfileActions(
  id: string,
  profile: HomeUserProfile,
  { onFollowed, onShow, isFollowed }: Following,
  open: Open,
) {
  const router = useRouter();
  const [viewer, setViewer] = useState<SessionRecord | null>(null);
  const [feedback, setFeedback] = useState({ visible: false, message: '' });
  const [isBlockAsked, setIsBlockAsked] = useState(false);
  const [isGiftPanelOpen, setIsGiftPanelOpen] = useState(false);
  const [following, runFollow] = useDeeds(onShow);
  const [blocking, runBlock] = useDeeds(null);
  useEffect(() => {
    void readViewer().then(setViewer);
  }, []);

  const chatHref = { pathname: '/messages/chat', params: { toid: id } } as const;
  const openChatPage = () => pushProtectedRoute(router, chatHref);

  const tell = (message: string) => setFeedback({ visible: true, message });

  /** Of what failed under the viewer's eyes; gives whether a login was asked for. */
  function tellFailure(end: Exclude<End, { is: 'done' }>) {
    if (promptLoginFor(end.error, toProfile(id))) return true;
    tell(end.text);
    return false;
  }

  async function handleFollow() {
    const end = await runFollow('follow', {
      send: () => followHomeUser({ userId: id }),
      // Another device may have followed meanwhile, and this press has then undone that.
      take: (reply) => onFollowed(asFlag(asRecord(reply)?.is_follow ?? !profile.followed)),
      isDone: () => isFollowed() !== profile.followed,
      failed: '关注失败',
    });
    if (end?.isSeen && end.is !== 'done') tellFailure(end);
  }

  async function block({ token, userId }: AccountWork) {
    // Before going back: the list beneath looks at the marker as it gains focus. A lost answer may have been a yes.
    const hideFromLists = () => markProfileVisibilityRefresh({ accountId: userId });
    return getText((await addHomeUserBlacklist({ userId: id, token }).finally(hideFromLists)).msg);
  }

  /** The newest come first. */
  const isBlocked = async () => (await getMineBlacklist({ page: 1 })).rows.some((blocked) => blocked.id === id);

  async function handleConfirmBlacklist() {
    const end = await runBlock('block', {
      prepare: () => beginAccountWork(),
      send: block,
      isDone: isBlocked,
      isHarmless: true,
      done: (said) => said || '已拉黑用户',
      failed: '拉黑用户失败',
    });
    if (!end?.isSeen) return;
    if (end.is !== 'done') return void (tellFailure(end) && setIsBlockAsked(false));
    toastEnd(end);
    setIsBlockAsked(false);
    goBack(router);
  }

  async function handleGiftPanelOpen() {
    const session = viewer ?? (await readViewer());
    if (!session?.loginToken) return void openChatPage();
    setViewer(session);
    setIsGiftPanelOpen(true);
  }

  function handleGiftSent(sent: SentGift) {
    // Goes out also where the profile has been closed.
    const answer = deliverPrivateGiftMessage(sent);
    open('chat', async (isWanted) => {
      if ((await answer) && isWanted()) openRoute(chatHref);
    });
  }

  const viewerId = getText(viewer?.userId ?? (viewer as { user_id?: unknown } | null)?.user_id);
  return {
    isOwnProfile: viewerId === (profile.id || id),
    openChatPage,
    tell,
    follow: { isRunning: following !== null, toggle: handleFollow },
    block: {
      isAsked: isBlockAsked,
      isRunning: blocking !== null,
      ask: () => setIsBlockAsked(true),
      cancel: () => setIsBlockAsked(false),
      confirm: handleConfirmBlacklist,
    },
    openGiftPanel: handleGiftPanelOpen,
    giftPanel: {
      visible: isGiftPanelOpen,
      receiverId: id,
      token: viewer?.loginToken,
      onClose: () => setIsGiftPanelOpen(false),
      onGiftSent: handleGiftSent,
    },
    feedback: { ...feedback, close: () => setFeedback({ ...feedback, visible: false }) },
  };
}
