import { readText } from '@/core/api/envelope';
import { Refusal } from '@/core/errors';
import { NETBAR_COVER_RATIO } from '@/features/home-netbar/cover-image';

/** A tag counts in code points, the introduction in UTF-16 units. */
export const NETBAR_PROFILE_LIMITS = Object.freeze({ tagCount: 8, tagLength: 20, introLength: 1000 });

export const NETBAR_TAG_SUGGESTIONS = Object.freeze([
  '舒适环境',
  '电竞氛围',
  '独立包间',
  '停车便利',
  '组队开黑',
  '赛事合作',
]);

export const NETBAR_PUBLIC_IMAGES = Object.freeze([
  {
    key: 'cover_image',
    title: '横版封面',
    purpose: '建议16:9，详情按原图比例完整展示，高度自动适应',
    aspectRatio: NETBAR_COVER_RATIO,
  },
  { key: 'avatar', title: '门店方图', purpose: '用于网吧列表，按 1:1 居中裁切展示', aspectRatio: 1 },
] as const);

/** Trimmed, and each once. A bad tag is told before there being too many. */
export function normalizeNetbarTags(tags: unknown = []): string[] {
  if (!Array.isArray(tags)) throw new Refusal('门店标签格式不正确');
  const kept = new Set<string>();
  for (const tag of tags) {
    if (typeof tag !== 'string') throw new Refusal('门店标签格式不正确');
    const { length } = Array.from(tag.trim());
    if (length < 1 || length > NETBAR_PROFILE_LIMITS.tagLength) throw new Refusal('每个标签须为1至20字');
    kept.add(tag.trim());
  }
  if (kept.size > NETBAR_PROFILE_LIMITS.tagCount) throw new Refusal('门店标签最多8个');
  return [...kept];
}

/** An application's papers lie under these; none of them may end up in a public profile. */
const PRIVATE_PATH = /netbar\/material|netbar-private/;

export function isNetbarPublicImageUrl(value: unknown): boolean {
  const address = readText(value);
  if (Array.from(address).some((character) => character <= ' ')) return false;
  try {
    const { protocol, hostname, username, password, pathname } = new URL(address);
    return /^https?:$/.test(protocol) && hostname !== '' && !username && !password && !PRIVATE_PATH.test(pathname);
  } catch {
    return false;
  }
}
