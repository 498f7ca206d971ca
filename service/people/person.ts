export type Settings = {
  is_renzheng: 0 | 1;
  is_tuisong: 0 | 1;
  is_see_follow: 0 | 1;
  is_see_fans: 0 | 1;
  is_qsn: 0 | 1;
};

/** Whoever can write a message. */
export type Party = { id: number; nickname: string; avatar: string };

/** The outfits in use, one of each kind. */
export type Worn = Partial<Record<'avatar_frame' | 'pendant' | 'badge', { id: number; title: string; image: string }>>;

/** One change of a wallet, and one of an experience. */
export type Entry = { amount: number; description: string; at: number };
export type Growth = { event: string; experience: number; at: number };

export type Person = Party & {
  mobile: string;
  /** Of the verified name; the sample people have none but their nickname. */
  initial: string;
  password: string;
  /** Switches teen mode off again. */
  teenPassword: string;
  /** 1 male, 2 female, 0 as long as they haven't told. */
  sex: 0 | 1 | 2;
  intro: string;
  city: string;
  /** Like 2000-03-05, or empty. */
  birthday: string;
  height: string;
  weight: string;
  job: string;
  tags: string[];
  /** The picture behind the own page. */
  cover: string;
  voice: { url: string; seconds: number };
  badges: string[];
  /** Played when they come into a voice room. */
  entranceEffect: { name: string; url: string } | null;
  worn: Worn;
  vip: number;
  likes: number;
  /** Nobody signs in as most of the people here; some of them seem to be online all the same. */
  isAround: boolean;
  /** What was given away and received in gifts, in diamonds. */
  wealth: number;
  charm: number;
  experience: number;
  growth: Growth[];
  /** Diamonds. */
  money: number;
  entries: Entry[];
  /** Has signed in, or is expected to; the service plays all the others. */
  decides: boolean;
  /** The venue that an owner runs. */
  netbarNo: string;
  settings: Settings;
  /** Whom this person follows, and whom they don't want to hear of, each with the time it began. */
  follows: Map<number, number>;
  blocked: Map<number, number>;
};
