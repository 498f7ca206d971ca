import { beginAccountWork } from '@/core/account/work';
import { isLostAnswer } from '@/core/errors';
import { reminderOf } from '@/core/reminder';
import { showSystemAlert } from '@/ui/overlay/system-alert';
import { openRoute } from '@/ui/page/open-route';

/** The request id ends with the app, so whoever begins anew orders the same goods a second time. */
const openReminder = () => reminderOf('mall_checkout')().catch(() => null);

/** Those of this run, which tell of their end themselves. */
let underWay = 0;

/** `create`, remembered until it is answered. The layout loads this file with the app, so it knows no service calls. */
export const remembered =
  <Order>(create: (order: Order) => Promise<string>) =>
  async (order: Order) => {
    const { ensureSameAccount } = await beginAccountWork();
    const reminder = await openReminder();
    let isOpen = false;
    underWay += 1;
    try {
      await reminder?.write('上次提交的订单尚未收到结果，请到订单中心查看订单状态');
      ensureSameAccount();
      return await create(order);
    } catch (error) {
      isOpen = isLostAnswer(error);
      throw error;
    } finally {
      underWay -= 1;
      if (!isOpen) await reminder?.clear();
    }
  };

/** The list of orders has told what became of it. */
export const forgetUnheardOrder = async () => (await openReminder())?.clear();

/** Tells once of an order whose answer the app did not live to hear. */
export async function tellOfUnheardOrder() {
  const reminder = await openReminder();
  if (!reminder?.left || underWay > 0) return;
  await reminder.clear();
  showSystemAlert('订单结果待确认', reminder.left, [
    { text: '知道了', style: 'cancel' },
    { text: '查看订单', onPress: () => openRoute('/mall/orders') },
  ]);
}
