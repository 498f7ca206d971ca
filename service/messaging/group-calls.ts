import { type Asked, Refusal, fileAddress, page, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { ONLY_PAGE, markRead, messageRow, readMessage, unreadOf } from './conversations.ts';
import { type Group, type Member, isMember, memberIn, membersOf } from './groups.ts';

const GROUP = '/api/v2/realtime/group';
const REVIEW_TAKES = 15;
const OWNER_TAKES = 20;
const PREVIEWED = 12;

export function groupCalls({ signedIn }: Calls, { clock, groups, notices, live }: World) {
  function find(id: unknown): Group {
    const group = groups.byId(whole(id));
    if (!group) throw new Refusal('群组不存在');
    return group;
  }

  function findMine(id: unknown, me: Person): Group {
    const group = find(id);
    if (!group.approved) throw new Refusal('群组正在等待平台审核');
    if (!isMember(group, me)) throw new Refusal('你还不是群成员');
    return group;
  }

  const summary = (group: Group, me: Person) => ({
    id: group.id,
    group_id: group.id,
    title: group.title,
    desc: group.intro,
    image: group.image,
    group_status: memberIn(group, me)?.status ?? null,
    auto_pass: group.autoJoin ? 1 : 0,
    member_count: membersOf(group).length,
  });

  signedIn.post(`${GROUP}/conversations`, (_, me) => {
    const mine = groups.all.filter((group) => group.approved && isMember(group, me));
    const lastId = ({ messages }: Group) => messages.at(-1)?.id ?? 0;
    return {
      data: mine
        .toSorted((one, other) => lastId(other) - lastId(one))
        .map((group) => {
          const last = group.messages.at(-1);
          const last_message = last ? { ...messageRow(last, me), created_at: last.at } : null;
          return { ...summary(group, me), unread: unreadOf(group, me), last_message };
        }),
    };
  });

  signedIn.post(`${GROUP}/discover`, (asked, me) => {
    const wanted = text(asked.query).toLowerCase();
    const isMeant = ({ id, title }: Group) => title.toLowerCase().includes(wanted) || String(id) === wanted;
    const waiting = groups.all.filter(({ approved, owner }) => !approved && owner === me);
    const fitting = [...waiting, ...groups.all.filter(({ approved }) => approved)].filter(isMeant);
    return page(
      fitting.map((group) => summary(group, me)),
      asked,
    );
  });

  signedIn.post(`${GROUP}/join`, ({ group_id }, me) => {
    const group = find(group_id);
    if (!group.approved) throw new Refusal('群组正在等待平台审核');
    const existing = memberIn(group, me);
    const member = existing ?? groups.admit(group, me, group.autoJoin ? 1 : 0);
    const joined = member.status === 1;
    if (!existing) groups.tellOfChange(group, member, joined ? 'join' : 'apply');
    if (member.status === 0 && !group.owner.decides) clock.after(OWNER_TAKES, () => letIn(group, member));
    return { group_id: group.id, member_status: member.status, joined, existing: Boolean(existing) };
  });

  /** For an owner who never signs in. */
  function letIn(group: Group, member: Member) {
    if (member.status !== 0) return;
    member.status = 1;
    groups.tellOfChange(group, member, 'approve');
  }

  signedIn.post(`${GROUP}/create`, (asked, me) => {
    const title = text(asked.title);
    const intro = text(asked.description);
    if (!title || title.length > 40) throw new Refusal('群名称应为 1 到 40 个字');
    if (!intro || intro.length > 500) throw new Refusal('群介绍应为 1 到 500 个字');
    const plan = { title, intro, image: fileAddress(asked.avatar_url), autoJoin: asked.auto_join === true };
    const group = groups.found({ ...plan, owner: me, approved: false });
    clock.after(REVIEW_TAKES, () => approve(group));
    return { group_id: group.id, state: 'pending', review_status: 'pending', owner_member_status: 1 };
  });

  function approve(group: Group) {
    group.approved = true;
    groups.tellOfChange(group, memberIn(group, group.owner)!, 'approve');
    notices.send(group.owner, {
      kind: 'xitong',
      title: `群组「${group.title}」已通过审核`,
      content: '现在可以邀请朋友加入，并在群里聊天了。',
    });
  }

  signedIn.post(`${GROUP}/info`, ({ group_id }, me) => {
    const group = find(group_id);
    const others = membersOf(group).filter(({ person }) => person !== group.owner);
    return {
      ...summary(group, me),
      is_sh: group.approved ? 1 : 0,
      is_owner: group.owner === me ? 1 : 0,
      user_id: group.owner.id,
      qunzhuname: group.owner.nickname,
      qunzhuhead: group.owner.avatar,
      renlist: others.slice(0, PREVIEWED).map(({ id, person }) => ({
        id,
        user_id: person.id,
        nickname: person.nickname,
        avatar: person.avatar,
      })),
    };
  });

  signedIn.post(`${GROUP}/members`, (asked, me) => {
    const group = find(asked.group_id);
    const arePending = text(asked.scope) === 'pending';
    if (arePending && group.owner !== me) throw new Refusal('只有群主可以查看申请');
    const fitting = group.members.filter(({ status }) => status === (arePending ? 0 : 1));
    const rows = fitting.map(({ id, person, at }) => ({
      id,
      user_id: person.id,
      nickname: person.nickname,
      avatar: person.avatar,
      talvo_id: talvoNumber(person),
      create_time: timeText(at),
    }));
    return page(rows, asked, ONLY_PAGE);
  });

  signedIn.post(`${GROUP}/member-review`, (asked, me) => {
    const isAsked = ({ id }: { id: number }) => id === whole(asked.member_id);
    const group = groups.all.find(({ owner, members }) => owner === me && members.some(isAsked));
    const member = group?.members.find(isAsked);
    if (!group || !member) throw new Refusal('只有群主可以管理成员');
    const action = text(asked.action);
    if (action === 'kick' && member.status === 1 && member.person !== me) {
      group.members.splice(group.members.indexOf(member), 1);
    } else if ((action === 'approve' || action === 'reject') && member.status === 0) {
      member.status = action === 'approve' ? 1 : 2;
    } else {
      throw new Refusal('该成员的状态已变化，请刷新后重试');
    }
    groups.tellOfChange(group, member, action);
  });

  signedIn.post(`${GROUP}/history`, (asked, me) => {
    const { messages } = findMine(asked.group_id, me);
    return page(
      messages.toReversed().map((message) => messageRow(message, me)),
      asked,
    );
  });
  signedIn.post(`${GROUP}/messages`, (asked, me) =>
    messageRow(groups.send(findMine(asked.group_id, me), me, readMessage(asked)), me),
  );
  signedIn.post(`${GROUP}/read`, ({ group_id }, me) => markRead(findMine(group_id, me), me));

  const seeMine = ({ group_id }: Asked, me: Person) => ({ group_id: findMine(group_id, me).id });
  live.on('group.join', seeMine);
  live.on('group.leave', ({ group_id }) => ({ group_id }));
}
