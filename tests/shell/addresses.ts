export const shell = ['/', '/login', '/login/test-account', '/policy-detail?id=27&type=pages'];
