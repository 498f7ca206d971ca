export { GameRecordScreen as default } from '@/features/registration/mine/game-record/game-record-screen';
