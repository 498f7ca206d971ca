export const PLATFORM_ACTIVITY_ASSETS = Object.freeze({
  wheelCenter: require('@/assets/images/activity/wheel-center.png'),
  wheelRing: require('@/assets/images/activity/wheel-ring.png'),
  wheelGlow: require('@/assets/images/activity/wheel-glow.png'),
  checkinResult: require('@/assets/images/activity/checkin-result.png'),
  prizeResult: require('@/assets/images/activity/prize-result.png'),
  thanksResult: require('@/assets/images/activity/thanks-result.png'),
  errorResult: require('@/assets/images/activity/error-result.png'),
  rewardSkeleton: require('@/assets/images/activity/reward-skeleton.png'),
});
