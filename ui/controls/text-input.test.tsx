import { fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentRef, createRef } from 'react';
import type { TextInput } from 'react-native';

import { AppTextInput as PhoneTextInput } from './text-input';
import { AppTextInput } from './text-input.web';

it.each([
  ['Enter', {}, true],
  ['another key', { key: 'a' }, false],
  ['Shift+Enter', { shiftKey: true }, false],
  ['the Enter that ends a composition', { isComposing: true }, false],
  ['the same where the browser calls it ended', { keyCode: 229 }, false],
])('in a browser %s sends a field of several lines: %s', async (_, key, sends) => {
  const onSubmitEditing = jest.fn();
  await render(<AppTextInput multiline testID="field" onSubmitEditing={onSubmitEditing} />);
  await fireEvent(screen.getByTestId('field'), 'keyPress', {
    nativeEvent: { key: 'Enter', target: { value: '你好' }, ...key },
    preventDefault: jest.fn(),
  });
  expect(onSubmitEditing.mock.calls.map(([event]) => event.nativeEvent.text)).toEqual(sends ? ['你好'] : []);
});

it.each([PhoneTextInput, AppTextInput])('hands its field to a caller who wants to focus it', async (Field) => {
  const field = createRef<ComponentRef<typeof TextInput>>();
  await render(<Field ref={field} />);
  expect(field.current).toHaveProperty('focus');
});
