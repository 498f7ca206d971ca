import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { allowAccountSessionAccess, blockAccountSessionAccess } from '@/core/account/guard';

import {
  addSquareGoodsComment,
  editSquareGoodsComment,
  getSquareGoodsCommentList,
  getSquareGoodsDetail,
  getSquareGoodsRedPacketClaimList,
  likeSquareComment,
  voteSquareGoods,
} from '../api';
import { squareChanges } from '../changes';
import { formatSquareDate } from '../formats';
import { readComment, readDetail } from '../records';
import { SquareDetailScreen } from './detail-screen';

let mockId = '7';
jest.mock('expo-router', () => ({
  useLocalSearchParams: () => ({ id: mockId }),
  useIsFocused: () => true,
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
  useNavigation: () => ({ isFocused: () => true }),
  useRouter: jest.fn(),
}));
jest.mock('react-native-safe-area-context', () => ({ useSafeAreaInsets: () => ({ top: 0, bottom: 0 }) }));
jest.mock('@/ui/page/open-route', () => ({}));
jest.mock('@/core/account/session', () => ({
  readSession: async () => ({ loginToken: 't' }),
  getSessionToken: async () => 't',
}));
jest.mock('../api');
// The post and every comment write a time whenever they are drawn.
jest.mock('../formats', () => ({ ...jest.requireActual('../formats'), formatSquareDate: jest.fn() }));

const never = () => new Promise<never>(() => {});
const page = (length: number) => ({
  msg: '',
  data: { data: Array.from({ length }, (_, index) => readComment({ id: index + 1, content: `评论${index}` })) },
});

async function openPost(fields = {}, shown = '正文') {
  allowAccountSessionAccess();
  mockId = '7';
  jest.mocked(getSquareGoodsDetail).mockResolvedValue({ data: readDetail({ id: 7, content: '正文', ...fields }) });
  await render(<SquareDetailScreen />);
  await screen.findByText(shown);
}

beforeEach(() => jest.mocked(getSquareGoodsCommentList).mockResolvedValue(page(300)));

test('typing under 300 comments draws neither the post nor a comment', async () => {
  await openPost();
  await screen.findByText('评论0');
  await act(() => new Promise((settled) => setTimeout(settled, 200)));
  jest.mocked(formatSquareDate).mockClear();
  for (const text of ['好', '好文', '好文章'])
    await fireEvent.changeText(screen.getByPlaceholderText('说点啥吧'), text);
  expect(formatSquareDate).not.toHaveBeenCalled();
});

test('a comment sent before any page has come loads the first', async () => {
  jest.mocked(getSquareGoodsCommentList).mockImplementationOnce(never);
  jest.mocked(addSquareGoodsComment).mockResolvedValue({ msg: '', data: page(1).data.data });
  await openPost();
  await fireEvent.changeText(screen.getByPlaceholderText('说点啥吧'), '评论0');
  await fireEvent.press(screen.getByLabelText('发送评论'));
  await screen.findByText('评论1');
});

test('whom the user has turned to while a comment was on its way is answered next', async () => {
  let answer!: (reply: never) => void;
  const send = jest.mocked(addSquareGoodsComment).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  jest.mocked(getSquareGoodsCommentList).mockResolvedValue(page(2));
  await openPost();
  const field = screen.getByPlaceholderText('说点啥吧');
  const write = async (text: string) => {
    await fireEvent.changeText(field, text);
    await fireEvent.press(screen.getByLabelText('发送评论'));
  };
  await write('沙发');
  await fireEvent.press(await screen.findByText('评论1'));
  await act(async () => answer({ msg: '', data: [] } as never));
  await act(() => new Promise((settled) => setTimeout(settled, 500)));
  await write('同意');
  expect(send).toHaveBeenLastCalledWith(expect.objectContaining({ content: '同意', pid: '2' }));
});

test('that nobody has claimed of a red packet is said only once the service has told it', async () => {
  let answer!: (reply: never) => void;
  jest.mocked(getSquareGoodsRedPacketClaimList).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await openPost({ hongbaobody: 10 });
  expect(screen.queryByText('暂无领取记录')).toBeNull();
  await act(async () => answer({ data: { ling_list: [], ling_total: null } } as never));
  expect(screen.getByText('暂无领取记录')).toBeOnTheScreen();
});

test('a post does not stand under the id of another', async () => {
  await openPost();
  jest.mocked(getSquareGoodsDetail).mockImplementation(never);
  mockId = '8';
  await screen.rerender(<SquareDetailScreen />);
  expect(screen.queryByText('正文')).toBeNull();
});

test('a post that is paid for on another screen opens on this one too', async () => {
  await openPost({ price: 5, is_buy: 0 }, '购买');
  jest.mocked(getSquareGoodsDetail).mockResolvedValue({ data: readDetail({ id: 7, content: '正文', is_buy: 1 }) });
  await act(() => squareChanges.emit('changed', { id: '7', fields: { is_buy: 1 } }));
  await screen.findByText('正文');
});

test('two likes of a comment reach the service in turn, so that the last answer is the true one', async () => {
  const answers: ((reply: never) => void)[] = [];
  jest.mocked(likeSquareComment).mockImplementation(() => new Promise((answer) => answers.push(answer)));
  jest.mocked(getSquareGoodsCommentList).mockResolvedValue(page(1));
  await openPost();
  const like = await screen.findByLabelText('点赞评论');
  await userEvent.press(like);
  await userEvent.press(like);
  expect(answers).toHaveLength(1);
  await act(async () => answers[0]!({ msg: '点赞成功' } as never));
  expect(answers).toHaveLength(2);
  await act(async () => answers[1]!({ msg: '' } as never));
});

test('a comment that goes takes its replies out of the count, and the question about it away', async () => {
  const comment = readComment({ id: 1, user_id: 5, ziji_id: 5, content: '评论0', child: [{ id: 2 }, { id: 3 }] });
  jest.mocked(getSquareGoodsCommentList).mockResolvedValue({ msg: '', data: { data: [comment] } });
  await openPost({ ping_num: 3 });
  await userEvent.press(await screen.findByLabelText('删除评论'));
  screen.getByText('确定要删除该条评论吗？');
  jest.mocked(getSquareGoodsDetail).mockResolvedValue({ data: readDetail({ id: 7, content: '正文', ping_num: 0 }) });
  jest.mocked(editSquareGoodsComment).mockResolvedValue({ msg: '', data: null });
  await userEvent.press(screen.getByText('确定'));
  await screen.findByText('最新评论(0)');
  expect(screen.queryByText('确定要删除该条评论吗？')).toBeNull();
});

test('a vote that is answered after its account has gone posts no comment', async () => {
  jest.mocked(addSquareGoodsComment).mockClear();
  jest.mocked(voteSquareGoods).mockImplementation(async () => {
    blockAccountSessionAccess();
    return { msg: '', data: null };
  });
  await openPost({ talvobody: '谁会赢', talvolist: [{ body: '蓝方' }] });
  await fireEvent.press(screen.getByLabelText('投票给蓝方'));
  expect(voteSquareGoods).toHaveBeenCalled();
  expect(addSquareGoodsComment).not.toHaveBeenCalled();
});
