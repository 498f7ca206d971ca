import { accountSessionGuard, allowAccountSessionAccess } from '@/core/account/guard';
import type { SessionRecord } from '@/core/account/session';
import { createAccountWork } from '@/core/account/work';
import { ApiError } from '@/core/api/api-error';
import { createDeeds } from '@/core/deeds';
import { failureText, runningStep } from '@/core/loading/loader';
import type { PickedFile } from '@/core/platform/pick-picture';

import { type MallOrder, readMallOrder } from '../records';
import { createOrderPage, isPayable } from './order-page';
import type { Outside } from './outside';
import { shownOf } from './parcels';
import { createReturnRequest } from './return-request';
import { OTHER_CARRIER, createWaybill } from './waybill';

const order = (fields: object) => readMallOrder({ order_no: 'M1', items: [{ id: 1 }], payment_status: 1, ...fields });
const inReturn = (status: string, more = {}) => order({ status: 60, after_sale: { id: 7, status, ...more } });

const UNPAID = order({ status: 10, payment_status: 0 });
const PAID = order({ status: 20 });
const SHIPPED = order({ status: 30 });
const CLOSED = order({ status: 50, payment_status: 0 });
const LOST = new ApiError('网络请求失败');
const CARRIER = { code: 'QN', name: '青鸟快递' };

const session = { loginToken: 'secret', userId: 1 } as SessionRecord;
const { beginAccountWork } = createAccountWork({ ...accountSessionGuard, readSession: async () => session });

const settle = () => new Promise((resolve) => setTimeout(resolve));
const call = (answer?: unknown) => jest.fn().mockResolvedValue(answer);

/** A page on show, whose user says yes to every question. */
async function open(first: MallOrder | null, orderNo = 'M1') {
  const outside = {
    getMallOrder: call(first),
    getMallOrderLogistics: call({ status_text: '运输中' }),
    getMallReturnLogistics: call({ status_text: '已揽收' }),
    requestMallWechatPayment: call({ status: 'submitted' }),
    cancelMallOrder: call({}),
    confirmMallOrderReceived: call(),
    applyMallReturn: call(),
    submitMallReturnLogistics: call({}),
    submitMallTrackedReturnLogistics: call({}),
    pickPicture: call([]),
    beginAccountWork: () => beginAccountWork(),
    uploadUserImage: call(),
    showSystemAlert: jest.fn((...[, , buttons]: Parameters<Outside['showSystemAlert']>) => buttons?.[1]?.onPress?.()),
    wait: call(),
  };
  const page = createOrderPage(orderNo, outside, createDeeds(jest.fn()));
  const state = () => {
    const load = page.loader.get();
    return {
      order: shownOf(load),
      error: failureText(load, ''),
      notice: page.notice.get(),
      isRunning: !!runningStep(load),
    };
  };
  const blur = page.focus();
  await settle();
  outside.getMallOrder.mockClear();

  /** What the next reads will bring. */
  function reads(...answers: (MallOrder | Error | null)[]) {
    for (const answer of answers) {
      outside.getMallOrder.mockImplementationOnce(() =>
        Promise[answer instanceof Error ? 'reject' : 'resolve'](answer),
      );
    }
  }

  /** The next read waits for the returned function. */
  function holdRead() {
    let answer!: (order: MallOrder) => void;
    outside.getMallOrder.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    return (late: MallOrder) => {
      answer(late);
      return settle();
    };
  }

  return { page, state, outside, blur, reads, holdRead };
}

beforeEach(allowAccountSessionAccess);

describe('reading', () => {
  it('asks nothing without an order number, and tells a reply without an order from a failure', async () => {
    const bare = await open(UNPAID, '');
    await bare.page.refresh();
    expect(bare.state()).toMatchObject({ order: null, isRunning: false, error: '订单编号无效' });
    expect(bare.outside.getMallOrder).not.toHaveBeenCalled();

    expect((await open(null)).state()).toMatchObject({ order: null, isRunning: false, error: '' });
  });

  it.each([
    [LOST, '网络请求失败'],
    [null, '订单状态读取失败，请重试'],
  ])('keeps the order when a reload fails or brings none (%#)', async (answer, error) => {
    const { page, state, reads } = await open(PAID);
    reads(answer);
    expect(await page.refresh()).toBeNull();
    expect(state()).toMatchObject({ order: PAID, error });
  });

  it('shows the read that started last', async () => {
    const { page, state, reads, holdRead } = await open(UNPAID);
    const answer = holdRead();
    void page.refresh();
    reads(CLOSED);
    await page.refresh();
    await answer(UNPAID);
    expect(state().order).toBe(CLOSED);
  });

  it('offers no payment once a read has seen one, even a read that was overtaken', async () => {
    const { page, state, outside, holdRead } = await open(UNPAID);
    const answer = holdRead();
    void page.refresh();
    await page.refresh();
    await answer(PAID);
    await page.payOrder();
    expect(isPayable(state().order)).toBe(false);
    expect(outside.requestMallWechatPayment).not.toHaveBeenCalled();
  });

  it('drops the read of a focus that has ended', async () => {
    const { page, state, blur, holdRead } = await open(PAID);
    blur();
    const answer = holdRead();
    page.focus()();
    await answer(SHIPPED);
    expect(state().order).toEqual(PAID);
  });

  it("hides a return's parcel when the return moves on, and keeps it through a failed read", async () => {
    const waybill = { return_tracking_no: 'QN1' };
    const { page, outside, reads } = await open(inReturn('return_shipped', waybill));
    outside.getMallReturnLogistics.mockRejectedValue(LOST);
    await page.refresh();
    await settle();
    expect(page.parcels.sentBack.get()).toMatchObject({ data: { status_text: '已揽收' }, failed: { error: LOST } });

    reads(inReturn('refund_pending', waybill));
    await page.refresh();
    expect(shownOf(page.parcels.sentBack.get())).toBeNull();
    expect(outside.getMallReturnLogistics.mock.calls).toEqual(Array(3).fill(['M1', 7]));
  });
});

describe('paying', () => {
  const CONFIRMED = '支付状态已由服务端确认';
  const UNCONFIRMED = '服务端暂未确认支付结果，请稍后刷新订单状态';
  const LATE = order({ status: 10 });

  it.each([
    ['submitted', [UNPAID, PAID, PAID], [1200], CONFIRMED],
    ['submitted', [LATE, LATE], [], CONFIRMED],
    ['submitted', [UNPAID, UNPAID, UNPAID], [1200, 1600], UNCONFIRMED],
    ['submitted', [UNPAID, LOST, LOST], [1200], '微信已返回支付结果，正在向服务端核实'],
    ['submitted', [CLOSED, CLOSED], [], ''],
    ['cancelled', [LOST, LOST], [], '已取消支付，订单仍待付款'],
    ['unanswered', [LOST, LOST], [], '未收到微信的支付结果，正在向服务端核实'],
    ['cancelled', [UNPAID, UNPAID, UNPAID], [1200, 1600], UNCONFIRMED],
  ])('checks a %s payment with the service (%#)', async (status, answers, pauses, notice) => {
    const { page, state, outside, reads } = await open(UNPAID);
    outside.requestMallWechatPayment.mockResolvedValue({ status });
    reads(...answers);
    await Promise.all([page.payOrder(), page.payOrder()]);
    expect(outside.requestMallWechatPayment).toHaveBeenCalledTimes(1);
    expect(outside.getMallOrder).toHaveBeenCalledTimes(answers.length);
    expect(outside.wait.mock.calls.flat()).toEqual(pauses);
    expect(state()).toMatchObject({ notice });
  });

  it('takes the word of a refresh that has seen the payment meanwhile', async () => {
    const { page, state, reads, holdRead } = await open(UNPAID);
    reads(UNPAID, UNPAID);
    const answer = holdRead();
    void page.payOrder();
    await settle();
    reads(PAID);
    await page.refresh();
    await answer(UNPAID);
    expect(state()).toMatchObject({ order: PAID, notice: CONFIRMED });
  });

  it.each([
    [PAID, CONFIRMED, CONFIRMED],
    [UNPAID, '网络请求失败', ''],
  ])('asks the service what became of a payment that WeChat reports as failed (%#)', async (answer, notice, later) => {
    const { page, state, outside, reads } = await open(UNPAID);
    outside.requestMallWechatPayment.mockRejectedValue(LOST);
    reads(answer);
    await page.payOrder();
    expect(state()).toMatchObject({ order: answer, notice });
    await page.refresh();
    expect(state()).toMatchObject({ notice: later });
  });

  it('looks for a payment of which WeChat tells only after its silence', async () => {
    const { page, state, outside } = await open(UNPAID);
    outside.requestMallWechatPayment.mockResolvedValueOnce({ status: 'unanswered' });
    await page.payOrder();
    expect(state()).toMatchObject({ notice: UNCONFIRMED });
    outside.getMallOrder.mockResolvedValue(PAID);
    outside.requestMallWechatPayment.mock.lastCall[1].takeLateSuccess();
    while (page.deeds.get().running) await settle();
    expect(state()).toMatchObject({ order: PAID, notice: CONFIRMED });
  });

  it('ends on the page that was opened anew meanwhile', async () => {
    const { page, outside, blur } = await open(UNPAID);
    const { promise: answered, resolve: answer } = Promise.withResolvers<{ status: string }>();
    outside.requestMallWechatPayment.mockReturnValue(answered);
    const paying = page.payOrder();
    blur();
    const anew = createOrderPage('M1', outside, page.deeds);
    anew.focus();
    await settle();
    outside.getMallOrder.mockResolvedValue(PAID);
    answer({ status: 'submitted' });
    await paying;
    expect(shownOf(anew.loader.get())).toEqual(PAID);
  });
});

describe('cancelling', () => {
  it.each([
    [UNPAID, '用户取消订单', { status: 50 }, '订单已取消'],
    [PAID, '用户申请未发货整单退款', { status: 70 }, '整单原路退款处理中，到账结果请以原支付账户为准'],
    [PAID, '用户申请未发货整单退款', {}, '申请已提交，请刷新核对订单及退款状态'],
  ])('lays a short reply over the order when the reload fails (%#)', async (before, reason, reply, notice) => {
    const { page, state, outside, reads, holdRead } = await open(before);
    const answer = holdRead();
    void page.refresh();
    outside.cancelMallOrder.mockResolvedValue(reply);
    reads(LOST);
    page.requestCancelOrder();
    page.requestCancelOrder();
    await settle();
    await answer(before);
    while (page.deeds.get().running) await settle();
    expect(outside.cancelMallOrder.mock.calls).toEqual([['M1', reason]]);
    expect(state()).toMatchObject({ order: { ...before, ...reply }, notice, isRunning: false });
  });
});

describe('the return request', () => {
  async function openSheet() {
    const opened = await open(SHIPPED);
    const request = createReturnRequest(opened.page, opened.outside);
    request.open();
    request.edit({ reason: ' 有划痕 ' });
    return { ...opened, request };
  }

  it('keeps the photos uploaded before a failure, and sends them once', async () => {
    const { request, outside } = await openSheet();
    outside.pickPicture.mockResolvedValue([{ uri: 'a' }, { uri: 'b' }, { uri: 'c' }] as PickedFile[]);
    outside.uploadUserImage.mockResolvedValueOnce('/a.png').mockRejectedValueOnce(LOST);
    await Promise.all([request.chooseReturnEvidence(), request.chooseReturnEvidence(), request.submitReturnRequest()]);
    expect(outside.uploadUserImage).toHaveBeenCalledTimes(2);
    expect(request.get().error).toBe('网络请求失败');

    outside.pickPicture.mockResolvedValue([]);
    await request.chooseReturnEvidence();
    expect(outside.pickPicture).toHaveBeenLastCalledWith({ limit: 2, quality: 0.82 });

    await Promise.all([request.submitReturnRequest(), request.submitReturnRequest()]);
    expect(outside.applyMallReturn.mock.calls).toEqual([
      [{ orderNo: 'M1', reasonType: 'quality', reason: '有划痕', evidenceImages: ['/a.png'] }],
    ]);
    expect(request.get()).toMatchObject({ isOpen: false, reason: '', evidence: [] });
  });

  it.each([
    ['never arrived', SHIPPED, true, '', '网络请求失败'],
    ['cannot be looked up', LOST, true, '', '网络请求失败，可能已经生效，请核对后再试'],
    ['came too late', order({ status: 40, received_at: 1 }), false, '网络请求失败', '网络请求失败'],
  ])('reads the order after a failed request that %s', async (_, answer, isOpen, notice, error) => {
    const { state, request, outside, reads } = await openSheet();
    outside.applyMallReturn.mockRejectedValue(LOST);
    reads(answer);
    await request.submitReturnRequest();
    expect(request.get()).toMatchObject({ isOpen, reason: ' 有划痕 ', error });
    expect(state()).toMatchObject({ notice });
  });

  it('takes a request that was booked without an answer for a success', async () => {
    const { state, request, outside, reads } = await openSheet();
    outside.applyMallReturn.mockRejectedValue(LOST);
    reads(inReturn('pending_review'));
    await request.submitReturnRequest();
    expect(request.get()).toMatchObject({ isOpen: false, reason: '', error: '' });
    expect(state().notice).toBe('');
  });

  it('tells of a failure that comes after the sheet was closed', async () => {
    const { state, request, outside } = await openSheet();
    outside.applyMallReturn.mockRejectedValue(LOST);
    const sending = request.submitReturnRequest();
    request.close();
    await sending;
    expect(state().notice).toBe('网络请求失败');
  });
});

describe('the waybill', () => {
  async function openForm() {
    const opened = await open(inReturn('approved', { return_contact: '仓库' }));
    return { ...opened, waybill: createWaybill(opened.page, opened.outside) };
  }

  it.each([
    [null, '跑腿', 'N1', '请选择退货承运公司'],
    [OTHER_CARRIER, ' ', '', '请填写其他承运公司名称'],
    [CARRIER, '', ' ', '请填写退货运单号'],
  ])('names the first thing missing (%#)', async (carrier, otherName, trackingNo, error) => {
    const { waybill } = await openForm();
    if (carrier) waybill.selectReturnCompany(carrier);
    waybill.edit({ otherName, trackingNo });
    await waybill.submitReturnShipping();
    expect(waybill.get().error).toBe(error);
  });

  it('sends no typed name with a tracked carrier, and lays a short reply over the return', async () => {
    const { state, waybill, outside, reads } = await openForm();
    waybill.edit({ otherName: '跑腿', trackingNo: ' N1 ' });
    waybill.selectReturnCompany(CARRIER);
    outside.submitMallTrackedReturnLogistics.mockResolvedValue({ status: 'return_shipped' });
    reads(LOST);
    await Promise.all([waybill.submitReturnShipping(), waybill.submitReturnShipping()]);
    expect(outside.submitMallTrackedReturnLogistics.mock.calls).toEqual([
      [{ orderNo: 'M1', companyCode: 'QN', trackingNo: 'N1' }],
    ]);
    expect(state()).toMatchObject({
      order: { after_sale: { id: '7', status: 'return_shipped', return_contact: '仓库' } },
      notice: '退货物流已提交，寄回运费由买家承担',
    });
  });
});

it('tells a refused waybill on the page where the return has moved on, and the form gone', async () => {
  const { page, outside, reads, state } = await open(inReturn('approved'));
  const waybill = createWaybill(page, outside);
  waybill.selectReturnCompany(CARRIER);
  waybill.edit({ trackingNo: 'N1' });
  outside.submitMallTrackedReturnLogistics.mockRejectedValue(
    Object.assign(new ApiError('退货已由客服登记'), { businessCode: 0 }),
  );
  reads(inReturn('return_shipped', { return_tracking_no: 'N2' }));
  await waybill.submitReturnShipping();
  expect(state().notice).toBe('退货已由客服登记');
});

describe('a change of account', () => {
  it('ends an action without an alert or a read for the next account', async () => {
    const { page, outside } = await open(UNPAID);
    outside.cancelMallOrder.mockRejectedValue(LOST);
    page.requestCancelOrder();
    outside.showSystemAlert.mockClear();
    allowAccountSessionAccess();
    await settle();
    expect(outside.showSystemAlert).not.toHaveBeenCalled();
    expect(outside.getMallOrder).not.toHaveBeenCalled();
  });

  it('uploads no further photo', async () => {
    const { page, outside } = await open(PAID);
    outside.pickPicture.mockResolvedValue([{ uri: 'a' }, { uri: 'b' }]);
    outside.uploadUserImage.mockImplementation(async () => allowAccountSessionAccess());
    await createReturnRequest(page, outside).chooseReturnEvidence();
    expect(outside.uploadUserImage).toHaveBeenCalledTimes(1);
  });
});
