export { CouponWalletScreen as default } from '@/features/wallet/coupons/coupon-wallet-screen';
