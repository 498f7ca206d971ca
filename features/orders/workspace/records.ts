import { type Fields, asId, asNumberOrNull, asText, listOf, recordOf } from '@/core/api/readers';

const readShown = recordOf({
  id: asId,
  game_id: asId,
  game_title: asText,
  game_image: asText,
  /** 1 approved, 0 under review. */
  status: asNumberOrNull,
  /** 1 paused, 0 taking orders. */
  zanting: asNumberOrNull,
});

/** `sent` is the record as it came: an edit hands all its fields back. */
const readService = (sent: Fields) => ({ ...readShown(sent), sent });
export type PeipeiService = ReturnType<typeof readService>;

export const readPeipeiCenter = recordOf({
  info: recordOf({ id: asId, gift_money: asText, money_total: asText }),
  game: listOf(readService),
});
export type PeipeiCenterData = ReturnType<typeof readPeipeiCenter>;
