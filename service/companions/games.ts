export type Game = {
  id: number;
  title: string;
  image: string;
  /** What its companions set prices for. */
  units: string[];
  regions: string[];
  positions: string[];
  labels: string[];
  skills: string[];
  intros: string[];
};

export const games: Game[] = [
  {
    id: 1,
    title: '王者荣耀',
    image: '/pictures/goods/15.svg',
    units: ['局', '小时'],
    regions: ['微信区', 'QQ区'],
    positions: ['打野', '中路', '发育路', '对抗路', '游走'],
    labels: ['上分', '教学', '娱乐局', '五排车队'],
    skills: ['荣耀王者', '王者五十星', '星耀一'],
    intros: ['赢了开心，输了复盘，绝不甩锅。', '辅助会跟人，也会喊加油。', '射手专精，团战站位稳。'],
  },
  {
    id: 2,
    title: '英雄联盟',
    image: '/pictures/goods/7.svg',
    units: ['局', '小时'],
    regions: ['电信一区', '网通一区'],
    positions: ['上单', '打野', '中单', '下路', '辅助'],
    labels: ['上分', '教学', '大乱斗'],
    skills: ['超凡大师', '钻石二'],
    intros: ['耐心教学，一局一总结。', '中单选手，会游走会指挥。'],
  },
  {
    id: 3,
    title: '无畏契约',
    image: '/pictures/goods/12.svg',
    units: ['局', '小时'],
    regions: [],
    positions: ['决斗', '先锋', '控场', '哨卫'],
    labels: ['上分', '枪法指导', '娱乐局'],
    skills: ['超凡先锋', '神话', '钻石'],
    intros: ['急停、预瞄、报点，一样一样来。', '残局不慌，听我指挥。'],
  },
  {
    id: 4,
    title: '和平精英',
    image: '/pictures/goods/10.svg',
    units: ['局', '小时'],
    regions: ['微信区', 'QQ区'],
    positions: [],
    labels: ['吃鸡车队', '刚枪', '娱乐局'],
    skills: ['无敌战神', '超级王牌'],
    intros: ['刚枪选手，落地先清一队。', '苟进决赛圈也是一种实力。'],
  },
  {
    id: 5,
    title: '棋牌桌游',
    image: '/pictures/goods/5.svg',
    units: ['小时', '整晚'],
    regions: [],
    positions: [],
    labels: ['教学', '娱乐局'],
    skills: ['业余五段', ''],
    intros: ['下棋聊天两不误，新手也能赢几盘。'],
  },
  {
    id: 6,
    title: '语音陪伴',
    image: '/pictures/goods/2.svg',
    units: ['小时', '整晚'],
    regions: [],
    positions: [],
    labels: ['聊天', '唱歌', '哄睡'],
    skills: [''],
    intros: ['声音治愈，适合睡前听。', '会讲故事，也会安静地听你说。', '点歌请早，嗓子营业到十一点。'],
  },
  // Nobody plays it for hire yet.
  {
    id: 7,
    title: '永劫无间',
    image: '/pictures/goods/9.svg',
    units: ['局', '小时'],
    regions: [],
    positions: [],
    labels: ['上分'],
    skills: [],
    intros: [],
  },
];
