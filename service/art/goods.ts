const WARES = [
  'mouse',
  'keyboard',
  'headset',
  'controller',
  'jersey',
  'mug',
  'microphone',
  'hoodie',
  'cap',
  'backpack',
  'plush',
  'medal',
  'trophy',
  'chair',
  'lamp',
] as const;
export type Ware = (typeof WARES)[number];

/** Three views of a ware in one of the moods' colours. */
export const goodsPictures = (ware: Ware, colour: number) =>
  [0, 1, 2].map((view) => `/pictures/goods/${(WARES.indexOf(ware) + 1) * 100 + view * 10 + colour}.svg`);
