export { EventLiveScheduleScreen as default } from '@/features/tournaments/live/live-schedule-screen';
