import { prizeImageSource } from './lottery-rules';

/** The service may send a number as a text, and a picture's path as its whole address. */
const written = (value: unknown) => prizeImageSource(String(value));

/** Whether a record of the service says all that was sent, or those fields of it that are named. */
export const holds = (record: object, sent: object, fields = Object.keys(sent)): boolean =>
  fields.every((name) => written(Reflect.get(record, name)) === written(Reflect.get(sent, name)));
