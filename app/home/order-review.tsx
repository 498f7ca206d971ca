export { OrderReviewScreen as default } from '@/features/orders/my-orders/order-review-screen';
