import { Refusal, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import type { Person } from './person.ts';

const REVIEW_TAKES = 12;

export function verificationCalls({ signedIn }: Calls, { clock, levels, notices }: World) {
  const applications = new Map<Person, { id: number }>();
  let lastId = 300;

  signedIn.post('/api/user/renzheng_info', (_, me) => {
    if (me.settings.is_renzheng) return { status: 1, id: applications.get(me)?.id ?? me.id, body: '' };
    const application = applications.get(me);
    return application ? { status: 0, id: application.id, body: '' } : { status: '', id: '', body: '' };
  });

  /** Of the name one letter is kept, and nothing of the number: nobody here compares them with anything. */
  signedIn.post('/api/user/renzheng_pass', ({ faren_name, faren_sfz, images }, me) => {
    if (me.settings.is_renzheng || applications.has(me)) throw new Refusal('你已提交过实名认证');
    const [initial] = text(faren_name);
    if (!initial) throw new Refusal('请填写姓名');
    if (!/^\d{17}[\dX]$/i.test(text(faren_sfz))) throw new Refusal('请填写正确的身份证号');
    if (!text(images)) throw new Refusal('请上传身份证照片');
    lastId += 1;
    const application = { id: lastId };
    applications.set(me, application);
    me.initial = initial;
    clock.after(REVIEW_TAKES, () => pass(me, application));
    return application;
  });

  function pass(me: Person, application: object) {
    // It may have been withdrawn meanwhile, or sent anew.
    if (applications.get(me) !== application) return;
    me.settings.is_renzheng = 1;
    levels.grow(me, '首次实名认证', 100);
    notices.send(me, { kind: 'xitong', title: '实名认证已通过', content: '现在可以预约电竞师和申请大神认证了。' });
  }

  signedIn.post('/api/user/renzheng_del', ({ id }, me) => {
    const isOpen = !me.settings.is_renzheng && applications.get(me)?.id === whole(id);
    if (!isOpen) throw new Refusal('没有可撤回的申请');
    applications.delete(me);
  });
}
