export { CreateVoiceRoomScreen as default } from '@/features/voice-rooms/own-room/create-screen';
