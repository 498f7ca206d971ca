export { LevelRulesScreen as default } from '@/features/me/levels/level-rules-screen';
