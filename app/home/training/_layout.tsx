export { TrainingLayout as default } from '@/features/companions/layouts/training-layout';
