export { EntertainmentScreen as default } from '@/features/voice-rooms/lobby/entertainment-screen';
