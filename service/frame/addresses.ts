/** An address begins a text, or follows a comma in a text that lists several. */
const START = `(?<=["',])`;
const OWN_FILE = '(?=/(?:pictures|sounds|uploads)/)';
const bare = new RegExp(`${START}${OWN_FILE}`, 'g');
const full = new RegExp(`${START}https?://[^/"']+${OWN_FILE}`, 'g');

/**
 * The service remembers its files by their path. A phone and a browser reach it under different
 * addresses, and each gets the files under its own. Both work on JSON text.
 */
export const withAddresses = (json: string, origin: string) => json.replace(bare, () => origin);
export const withoutAddresses = (json: string, origin: string) =>
  json.replace(full, (address) => (address === origin ? '' : address));
