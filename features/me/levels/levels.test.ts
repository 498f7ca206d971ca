import { getUserLevelRequiredExperience } from './levels';

test.each([
  [1, 0],
  [2.9, 50],
  ['7', 450],
  [100, 53460],
  [101, 0],
  [-3, 0],
  ['abc', 0],
])('level %p is reached at %p experience', (level, experience) => {
  expect(getUserLevelRequiredExperience(level)).toBe(experience);
});
