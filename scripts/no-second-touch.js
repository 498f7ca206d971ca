jest.mock('@/core/second-touch', () => ({ secondTouch: async () => {} }));
