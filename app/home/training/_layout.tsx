export { TrainingLayout as default } from '@/features/companions/training-layout';
