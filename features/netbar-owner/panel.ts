/** The route of the hub. */
export const OWNER_HUB = '/me/netbar';

/** No owner's call names a venue: these keep loads and stored records apart, and check the replies. */
export type OwnerPanelProps = { venueId: number; accountKey: string };
