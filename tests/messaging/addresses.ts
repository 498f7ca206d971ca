export const messaging = ['/messages/chat?toid=10002', '/messages/chat?toid=1&toname=官方客服&service=1'];
