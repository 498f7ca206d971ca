export const square = [
  '/square',
  '/circle/details?id=501',
  '/circle/details?id=506',
  '/circle/details?id=509',
  '/circle/details?id=514',
  '/circle/details?id=515',
  '/circle/details?id=517',
  '/circle/tags?id=1',
  '/publish',
];
