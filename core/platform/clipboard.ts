import * as Clipboard from 'expo-clipboard';

/** Whether it worked: a browser may say no, or throw. */
export async function copyText(text: string): Promise<boolean> {
  try {
    return await Clipboard.setStringAsync(text);
  } catch {
    return false;
  }
}
