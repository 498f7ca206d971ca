export const me = ['/me', '/me/edit', '/me/outfit', '/me/feedback', '/me/experience-log', '/me/level-rules'];
