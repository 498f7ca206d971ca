import { Refusal, Said, page, text, whole } from '../frame/calls.ts';
import { helpDesk } from '../people/people.ts';
import type { Party, Person } from '../people/person.ts';
import { appearanceOf, isOnline } from '../people/profile.ts';
import { appConfig } from '../start/config-calls.ts';
import type { Calls, World } from '../world.ts';
import {
  type Chat,
  ONLY_PAGE,
  markRead,
  messageRow,
  messagesFor,
  peerIn,
  readMessage,
  unreadOf,
  write,
} from './conversations.ts';

const REALTIME = '/api/v2/realtime';
const HELP_ANSWERS_AFTER = 0.8;
const chatNotice = '请文明交流，不要私下转账。';
const helpAnswer = '您好，消息已收到。客服在线时间为每天 9:00 至 23:00，我们会尽快回复您。';

export function chatCalls({ signedIn }: Calls, { clock, people, live, chats }: World) {
  function find(id: unknown): Person {
    const person = people.byId(whole(id));
    if (!person) throw new Refusal('用户不存在');
    return person;
  }

  function checkThatTheyTalk(me: Person, peer: Person) {
    if (me === peer) throw new Refusal('不能给自己发消息');
    if (me.blocked.has(peer.id)) throw new Refusal('你已拉黑对方，解除后才能发消息');
    if (peer.blocked.has(me.id)) throw new Refusal('对方暂不接收你的消息');
  }

  const peerInfo = (me: Person, peer: Party, isPeerOnline: boolean, hasAnswered: boolean) => ({
    toInfo: { id: peer.id, nickname: peer.nickname, avatar: peer.avatar, is_online: isPeerOnline ? 1 : 0 },
    fromInfo: { id: me.id, nickname: me.nickname, avatar: me.avatar, gonggao_chat: chatNotice },
    configInfo: appConfig,
    is_liaoguo: hasAnswered ? 1 : 0,
  });

  const history = (chat: Chat, asked: { page?: unknown }, me: Person) =>
    page(
      messagesFor(chat, me)
        .toReversed()
        .map((message) => messageRow(message, me)),
      asked,
    );

  signedIn.post(`${REALTIME}/chat/conversations`, (asked, me) =>
    page(
      chats.of(me).map((chat) => {
        const peer = peerIn(chat, me);
        const person = people.byId(peer.id);
        const { type, content, time } = messageRow(chat.messages.at(-1)!, me);
        return {
          id: peer.id,
          toid: peer.id,
          username: peer.nickname,
          head_url: peer.avatar,
          appearance: person && appearanceOf(person),
          type,
          content,
          time,
          unread: unreadOf(chat, me),
        };
      }),
      asked,
      ONLY_PAGE,
    ),
  );

  /** There is one operation so far: the conversation goes, for oneself alone. */
  signedIn.post(`${REALTIME}/chat/conversations/operation`, ({ id }, me) => {
    const chat = chats.of(me).find((known) => peerIn(known, me).id === whole(id));
    if (!chat) throw new Refusal('会话不存在');
    chat.cleared.set(me.id, chat.messages.at(-1)!.id);
    markRead(chat, me);
  });

  signedIn.post(`${REALTIME}/chat/read-all`, (_, me) => {
    for (const chat of chats.of(me)) markRead(chat, me);
  });
  signedIn.post(`${REALTIME}/chat/read`, ({ toid }, me) => markRead(chats.between(me, find(toid)), me));

  signedIn.post(`${REALTIME}/chat/peer`, ({ toid }, me) => {
    const peer = find(toid);
    const hasAnswered = chats.between(me, peer).messages.some(({ from }) => from === peer);
    return peerInfo(me, peer, isOnline(peer, live), hasAnswered);
  });

  signedIn.post(`${REALTIME}/chat/history`, (asked, me) => {
    const chat = chats.between(me, find(asked.toid));
    markRead(chat, me);
    return history(chat, asked, me);
  });

  signedIn.post(`${REALTIME}/chat/messages`, (asked, me) => {
    const peer = find(asked.to_uid);
    checkThatTheyTalk(me, peer);
    return messageRow(chats.send(me, peer, readMessage(asked)), me);
  });

  signedIn.post(`${REALTIME}/service/peer`, (_, me) => peerInfo(me, helpDesk, true, true));
  signedIn.post(`${REALTIME}/service/history`, (asked, me) => history(chats.between(me, helpDesk), asked, me));

  signedIn.post(`${REALTIME}/service/messages`, (asked, me) => {
    const chat = chats.between(me, helpDesk);
    const isFirst = !chat.messages.some(({ from }) => from === me);
    const written = write(chat, { ...readMessage(asked), from: me, at: clock.now() });
    if (isFirst) clock.after(HELP_ANSWERS_AFTER, () => answerAsHelpDesk(me));
    return messageRow(written, me);
  });

  function answerAsHelpDesk(me: Person) {
    const { id, at } = write(chats.between(me, helpDesk), { from: helpDesk, content: helpAnswer, at: clock.now() });
    live.tellBare(me.id, {
      type: 'friend',
      message_id: id,
      content: helpAnswer,
      fromid: helpDesk.id,
      fromname: helpDesk.nickname,
      fromhead: helpDesk.avatar,
      toid: me.id,
      time: at,
    });
  }

  signedIn.post('/api/user/addReport', ({ goods_id, content }) => {
    if (!text(goods_id) || !text(content)) throw new Refusal('请填写举报内容');
    return new Said('举报已提交，我们会尽快处理');
  });
}
