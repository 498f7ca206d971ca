export { ExperienceLogScreen as default } from '@/features/me/levels/experience-log-screen';
