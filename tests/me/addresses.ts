export const me = ['/me', '/me/experience-log', '/me/level-rules'];
