import type { AdministrativeRegion } from '@/core/api/regions';

export type NetbarApplicationForm = AdministrativeRegion & {
  subjectName: string;
  creditCode: string;
  name: string;
  /** In full, as the service wrote it for the last application; never edited or sent. */
  address?: string;
  address_detail: string;
  phone: string;
  description: string;
  cover_image?: string;
  avatar?: string;
  tags?: string[];
  licenseAssetId: number | string | null;
  authorizationAssetId: number | string | null;
};

/** What the service is sent of that form. */
export type NetbarEnrollmentApplication = AdministrativeRegion &
  Record<
    | 'entity_name'
    | 'credit_code'
    | 'venue_name'
    | 'address_detail'
    | 'contact_phone'
    | 'intro'
    | 'cover_image'
    | 'avatar',
    string
  > &
  Record<'license_asset_id' | 'authorization_asset_id', number | string | null> & { tags: string[] };

/** Kept in the store from before it is sent until its outcome is known. */
export type NetbarRestockPending = { prize_id: number; quantity: number; request_id: string };

export type NetbarPrizeDraft = {
  /** 0 for a new prize, which alone brings a stock. */
  id: number;
  name: string;
  image: string;
  content: string;
  conditions: string;
  probability_bp: number;
  initial_stock?: number;
};
