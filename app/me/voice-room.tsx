export { VoiceRoomManageScreen as default } from '@/features/voice-rooms/own-room/manage-screen';
