/** The lilac look of the entertainment tab. */
export const ENTERTAINMENT_COLORS = Object.freeze({
  background: '#F5F3FF',
  backgroundEnd: '#FCFCFF',
  surface: '#FFFFFF',
  text: '#17182D',
  secondary: '#8383A7',
  primary: '#7936FF',
  primaryStart: '#A367FF',
  primaryEnd: '#6428F6',
  border: '#E7E1FF',
  /** Rooms are dark cards on the light page. */
  roomSurface: '#1A1E32',
  roomText: '#F8F7FF',
  roomSecondary: '#C2C0D3',
  online: '#32E89C',
  offline: '#D8DBE5',
});

export const ENTERTAINMENT_LAYOUT = Object.freeze({
  maxWidth: 760,
  inset: 14,
  gap: 8,
  radius: 9,
  bannerAspectRatio: 3.3,
  /** The least width of a chip: five share the page. */
  categoryWidth: 52,
  categoryGap: 8,
  categoryHeight: 74,
  coverAspectRatio: 2.05,
  companionCoverAspectRatio: 2.25,
  /** Narrower windows use the compact chip texts. */
  compactWidth: 350,
  /** In screens left to the end of the list. */
  endReachedThreshold: 0.35,
});

/** The first one opens by default. */
export const ENTERTAINMENT_TABS = Object.freeze([
  {
    key: 'rooms',
    title: '语聊厅',
    icon: 'waveform',
    section: '推荐房间',
    subtitle: '好声音 · 好朋友 · 在这里相遇',
    banner: require('@/assets/images/voice-banner.jpg'),
  },
  {
    key: 'companions',
    title: '电竞师',
    icon: 'controller',
    section: '推荐电竞师',
    subtitle: '技术过硬 · 颜值在线 · 带你轻松上分',
    banner: require('@/assets/images/companion-banner.jpg'),
  },
] as const);

/** These games come first, in this order. */
export const ENTERTAINMENT_FEATURED_GAMES = Object.freeze(['王者荣耀', '英雄联盟', '无畏契约', '和平精英']);

/** Shown until the service has told its own room types. */
export const ENTERTAINMENT_DEFAULT_ROOM_TYPES = Object.freeze([
  { id: 'room-game', title: '游戏开黑' },
  { id: 'room-friends', title: '交友扩列' },
  { id: 'room-music', title: '音乐电台' },
  { id: 'room-party', title: '娱乐派对' },
] as const);

export const ENTERTAINMENT_ICONS = Object.freeze({
  fire: require('@/assets/images/category-fire.png'),
  controller: require('@/assets/images/category-controller.png'),
  heart: require('@/assets/images/category-heart.png'),
  music: require('@/assets/images/category-music.png'),
  party: require('@/assets/images/category-party.png'),
  king: require('@/assets/images/category-king.png'),
  league: require('@/assets/images/category-league.png'),
  valorant: require('@/assets/images/category-valorant.png'),
  peace: require('@/assets/images/category-peace.png'),
});

/** A category takes the first row with a keyword that occurs in its title. */
export const ENTERTAINMENT_CATEGORY_VISUALS = Object.freeze([
  {
    keywords: ['热门', '全部'],
    image: ENTERTAINMENT_ICONS.fire,
    icon: 'fire',
    color: '#FF685D',
    background: '#FFF0F6',
    subtitle: '人气推荐',
  },
  {
    keywords: ['王者'],
    image: ENTERTAINMENT_ICONS.king,
    icon: 'crown',
    color: '#D9A04F',
    background: '#FFF7EF',
    subtitle: '上分大神',
  },
  {
    keywords: ['联盟'],
    image: ENTERTAINMENT_ICONS.league,
    icon: 'shield-sword',
    color: '#359BCE',
    background: '#EDF7FF',
    subtitle: '峡谷之巅',
  },
  {
    keywords: ['契约'],
    image: ENTERTAINMENT_ICONS.valorant,
    icon: 'sword-cross',
    color: '#FF528A',
    background: '#FFF0FC',
    subtitle: '战术指导',
  },
  {
    keywords: ['和平'],
    image: ENTERTAINMENT_ICONS.peace,
    icon: 'racing-helmet',
    color: '#9562EE',
    background: '#F4EFFF',
    subtitle: '王牌陪练',
  },
  {
    keywords: ['开黑', '游戏'],
    image: ENTERTAINMENT_ICONS.controller,
    icon: 'controller',
    color: '#7450FF',
    background: '#F0EEFF',
    subtitle: '一起上分',
  },
  {
    keywords: ['交友', '扩列'],
    image: ENTERTAINMENT_ICONS.heart,
    icon: 'heart',
    color: '#F257B7',
    background: '#FFF0FC',
    subtitle: '遇见心动',
  },
  {
    keywords: ['音乐', '电台'],
    image: ENTERTAINMENT_ICONS.music,
    icon: 'music-note',
    color: '#50ACED',
    background: '#EBF7FF',
    subtitle: '治愈你的耳朵',
  },
  {
    keywords: ['派对', '娱乐'],
    image: ENTERTAINMENT_ICONS.party,
    icon: 'party-popper',
    color: '#8D43F3',
    background: '#F3EBFF',
    subtitle: '欢乐不停',
  },
] as const);
