import { type Asked, page } from '../frame/calls.ts';
import {
  CERTAIN,
  DRAW_COST,
  type Draw,
  PRIZE_VALID_DAYS,
  type Pool,
  type Prize,
  chanceOf,
  pauseReasonOf,
  statusOf,
  versionOf,
} from './lottery.ts';
import type { Venue } from './venues.ts';

/** One page of a list, as the netbar calls name its parts. */
export function itemsOf<T>(rows: T[], asked: Asked) {
  const { data, current_page, per_page, total } = page(rows, asked);
  return { items: data, page: current_page, page_size: per_page, total };
}

export const venueStatus = ({ isOpen }: Venue) => (isOpen ? 'active' : 'disabled');

export function addressOf({ region, street }: Pick<Venue, 'region' | 'street'>) {
  const names = new Set([region.province_name, region.city_name, region.district_name]);
  return [...names, street].join('');
}

export const venueRecord = (venue: Venue) => ({
  id: venue.id,
  venue_no: venue.no,
  venue_name: venue.name,
  status: venueStatus(venue),
  rating: venue.rating,
  business_hours: venue.hours,
  address: addressOf(venue),
  distance: '',
  intro: venue.intro,
  tags: venue.tags,
  avatar: venue.avatar,
  cover_image: venue.cover,
  album: venue.album,
  contact_phone: venue.phone,
  phone: venue.phone,
});

export const prizeRecord = ({ id, name, image, content, conditions }: Prize) => ({
  id,
  name,
  image,
  content,
  conditions,
});

export function poolRecord(venue: Venue, pool: Pool) {
  const pause_reason = pauseReasonOf(venue, pool);
  return {
    venue_status: venueStatus(venue),
    paused: pause_reason !== '',
    pause_reason,
    draw_cost: DRAW_COST,
    prize_validity_days: PRIZE_VALID_DAYS,
    thanks_bp: pool.prizes.reduce((rest, prize) => rest - chanceOf(prize), CERTAIN),
    expected_version: versionOf(pool),
    prizes: pool.prizes.map((prize) => ({
      ...prizeRecord(prize),
      available: prize.stock > 0,
      effective_probability_bp: chanceOf(prize),
    })),
  };
}

/** Without the codes, which only the winner gets to see. */
export const drawRecord = (draw: Draw, now: number) => ({
  draw_id: draw.id,
  draw_no: draw.no,
  venue_id: draw.venue.id,
  venue_no: draw.venue.no,
  outcome: draw.prize ? 'won' : 'thanks',
  status: statusOf(draw, now),
  prize: draw.prize && prizeRecord(draw.prize),
  cost: draw.cost,
  created_at: draw.at,
  expires_at: draw.expiresAt,
  redeemed_at: draw.redeemedAt,
});
