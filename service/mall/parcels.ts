type Trace = { time: number; description: string };

export type Parcel = {
  company: string;
  trackingNo: string;
  /** `off`: the carrier is not one that the shop can ask. */
  tracking: 'on' | 'failed' | 'off';
  /** The oldest first. */
  traces: Trace[];
  signedAt?: number;
};

export const carriers = [
  { code: 'XF', name: '迅风速运' },
  { code: 'QN', name: '青鸟快递' },
  { code: 'YF', name: '远帆物流' },
  { code: 'XC', name: '星驰快递' },
  { code: 'HY', name: '鸿雁速递' },
  { code: 'QL', name: '千里马快运' },
  { code: 'LJ', name: '蓝鲸物流' },
  { code: 'CX', name: '晨曦快递' },
  { code: 'FY', name: '飞羽速运' },
  { code: 'SH', name: '山海快运' },
  { code: 'ZG', name: '追光同城急送' },
  { code: 'HD', name: '华东大件家居物流配送（含上门取件）' },
];

/** A parcel that the carrier has just taken. */
export const handedOver = (company: string, trackingNo: string, time: number): Parcel => ({
  company,
  trackingNo,
  tracking: 'on',
  traces: [{ time, description: `${company}已揽收，包裹正发往转运中心` }],
});

export function signFor(parcel: Parcel, time: number) {
  if (parcel.signedAt) return;
  parcel.signedAt = time;
  if (parcel.tracking === 'on') parcel.traces.push({ time, description: '包裹已签收，感谢使用，期待再次为您服务' });
}
