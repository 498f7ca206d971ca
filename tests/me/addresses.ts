export const me = ['/me', '/me/edit', '/me/outfit', '/me/experience-log', '/me/level-rules'];
