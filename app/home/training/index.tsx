export { TrainingScreen as default } from '@/features/companions/lists/training-screen';
