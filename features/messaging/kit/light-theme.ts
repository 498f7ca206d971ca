import { createContext, use } from 'react';

/** The kit's styles are written for a dark ground; inside `<ChatLightTheme value>` their colours are exchanged. */
export const ChatLightTheme = createContext(false);

/** Compared as exact texts: spaces and letter case count. */
const LIGHT_COLORS = new Map<unknown, string>([
  ['rgba(255,255,255,0.08)', '#ECEEF5'],
  ['rgba(255,255,255,0.1)', '#E5E7F0'],
  ['rgba(255,255,255,0.12)', '#FFFFFF'],
  ['rgba(255,255,255,0.16)', '#DDE1EE'],
  ['rgba(255,255,255,0.18)', '#E4E7F1'],
  ['rgba(124, 58, 237, 0.42)', '#EDE5FF'],
  ['rgba(201,184,255,0.44)', '#D3C1F2'],
  ['#AFA7C7', '#777A98'],
  ['#C8C0DD', '#777A98'],
  ['#D7D0F2', '#777A98'],
]);
const LIGHT_TEXT = '#292A43';
const LIGHT_RECORDING = { backgroundColor: '#FFF0F0', borderColor: '#F4CDCF' };

type Sheet = Readonly<Record<string, object>>;

function lightValue(property: string, value: unknown) {
  if (property === 'color' && value === '#FFFFFF') return LIGHT_TEXT;
  return (/color/i.test(property) && LIGHT_COLORS.get(value)) || value;
}

function lightStyle(name: string, style: object) {
  const light = Object.entries(style).map(([property, value]) => [property, lightValue(property, value)]);
  return { ...Object.fromEntries(light), ...(name === 'recordButtonActive' && LIGHT_RECORDING) };
}

const lightSheets = new WeakMap<Sheet, Sheet>();

/** All rows of a timeline share one light copy of their sheet. */
export function useChatLightStyles<Styles extends Sheet>(sheet: Styles): Styles {
  if (!use(ChatLightTheme)) return sheet;
  if (!lightSheets.has(sheet)) {
    const styles = Object.entries(sheet).map(([name, style]) => [name, lightStyle(name, style)]);
    lightSheets.set(sheet, Object.fromEntries(styles));
  }
  return lightSheets.get(sheet) as Styles;
}

/** For colours that stand in no sheet, such as a mark's. */
export function useChatLightColor(): (dark: string, light?: string) => string {
  const isLight = use(ChatLightTheme);
  return (dark, light) => (isLight && (light || LIGHT_COLORS.get(dark))) || dark;
}
