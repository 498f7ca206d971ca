import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';

import { UserAppearance, UserAvatar } from './avatar-frame';

const user = {
  avatar: 'https://files.test/me.png',
  appearance: { avatar_frame: 'https://files.test/frame.png', pendant: 'https://files.test/pendant.png' },
};

/** The styles of the views around the pictures drawn, by the pictures' file names. */
function pictures() {
  const drawn = screen.container.queryAll((node) => Array.isArray(node.props.source));
  return Object.fromEntries(
    drawn.map(({ props, parent }) => [props.source[0].uri.split('/').pop(), StyleSheet.flatten(parent!.props.style)]),
  );
}

it.each([
  [40, 47, -3.5, 49, -21],
  [96, 113, -8.5, 117, -49],
  [0, 47, -3.5, 49, -21],
])(
  'lays frame and pendant around an avatar of %d, out of the way of a press',
  async (size, frame, frameLeft, pendant, pendantTop) => {
    await render(<UserAppearance user={user} size={size} showPendant />);
    expect(pictures()).toMatchObject({
      'me.png': {},
      'frame.png': { width: frame, left: frameLeft, top: frameLeft, pointerEvents: 'none' },
      'pendant.png': { width: pendant, top: pendantTop, right: pendantTop, pointerEvents: 'none' },
    });
  },
);

it('wears the given frame, and no pendant unasked', async () => {
  await render(<UserAppearance user={user} avatarFrame={{ url: 'https://files.test/other.png' }} />);
  expect(Object.keys(pictures())).toEqual(['me.png', 'other.png']);
});

it('shows the fallback for an avatar that the caller emptied', async () => {
  await render(<UserAppearance user={user} avatar="" fallback={<Text>无</Text>} />);
  screen.getByText('无');
  expect(Object.keys(pictures())).toEqual(['frame.png']);
});

it('shows the fallback where the service sent null for every picture', async () => {
  await render(<UserAvatar avatar={null} avatarFrame={null} pendant={null} showPendant fallback={<Text>无</Text>} />);
  screen.getByText('无');
});

it('opens the picture only where that was asked for', async () => {
  await render(<UserAvatar avatar={user.avatar} />);
  expect(screen.queryByLabelText('查看头像大图')).toBeNull();
  await screen.rerender(<UserAvatar avatar={user.avatar} previewable />);
  screen.getByLabelText('查看头像大图');
});
