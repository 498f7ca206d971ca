// Runs in the page that the local service serves, before the client, and is in no build.
// In a browser Expo looks for native modules under this name.
globalThis.ExpoDomWebView = {
  expoModulesProxy: {
    WechatNative: {
      registerApp: async () => true,
      isWXAppInstalled: async () => true,
      sendAuthRequest: async () => ({ code: 'local' }),

      async pay({ prepayId }) {
        const ask = async (call) => {
          const reply = await fetch(`/local-wechat/${call}`, { method: 'POST', body: JSON.stringify({ prepayId }) });
          const { code, msg, data } = await reply.json();
          if (code !== 1) throw new Error(msg);
          return data;
        };
        try {
          const { title, yuan } = await ask('payment');
          if (!globalThis.confirm(`本地模拟支付，不会扣款\n\n${title}\n¥${yuan.toFixed(2)}`)) return { errCode: -2 };
          await ask('pay');
          return { errCode: 0 };
        } catch (error) {
          // The connection broke off, so it may have been paid.
          if (error instanceof TypeError) throw new Error('本地模拟支付没有回应');
          // Never the service's own words: with "取消" in them the client would take this for the user's no.
          return { errCode: -1, errStr: '本地模拟支付未能完成' };
        }
      },
    },
  },
};
