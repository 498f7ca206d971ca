jest.mock('@/core/second-touch', () => ({
  ...jest.requireActual('@/core/second-touch'),
  secondTouch: jest.fn(async () => {}),
}));
