export const me = [
  '/me',
  '/me/follows',
  '/me/follows?type=fans',
  '/me/settings',
  '/me/blacklist',
  '/me/verification',
  '/me/edit',
  '/me/outfit',
  '/me/feedback',
  '/me/experience-log',
  '/me/level-rules',
];
