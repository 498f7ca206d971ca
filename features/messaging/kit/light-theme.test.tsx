import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { ChatLightTheme, useChatLightColor, useChatLightStyles } from './light-theme';

const sheet = {
  bubble: { color: '#FFFFFF', backgroundColor: '#FFFFFF', borderTopColor: 'rgba(255,255,255,0.1)', flex: 0 },
  spaced: { borderColor: 'rgba(255, 255, 255, 0.16)' },
  recordButtonActive: { backgroundColor: 'red' },
};

async function draw(isLight: boolean) {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ChatLightTheme value={isLight}>{children}</ChatLightTheme>
  );
  const useBoth = () => ({ styles: useChatLightStyles(sheet), color: useChatLightColor() });
  return (await renderHook(useBoth, { wrapper })).result.current;
}

it('makes one light copy of a sheet', async () => {
  const { styles, color } = await draw(true);
  expect(styles).toEqual({
    bubble: { color: '#292A43', backgroundColor: '#FFFFFF', borderTopColor: '#E5E7F0', flex: 0 },
    spaced: sheet.spaced,
    recordButtonActive: { backgroundColor: '#FFF0F0', borderColor: '#F4CDCF' },
  });
  expect((await draw(true)).styles).toBe(styles);
  expect([color('#FFFFFF', '#555875'), color('#AFA7C7'), color('#7C3AED')]).toEqual(['#555875', '#777A98', '#7C3AED']);
});

it('changes nothing where it is off', async () => {
  const { styles, color } = await draw(false);
  expect(styles).toBe(sheet);
  expect(color('#AFA7C7', '#000000')).toBe('#AFA7C7');
});
