import { admit, beginLeaving, changeAccount, mayMount, stage } from './stage';

const routes = ['policy-detail', 'index', 'login/index', '(tabs)', 'mall'].map((name) => ({ name }));
const mounted = () => routes.filter((route) => mayMount(route, stage.get().is, true)).map(({ name }) => name);

it('mounts what the guard has let pass, and through a change of account only its form', () => {
  const steps = [
    () => changeAccount(),
    () => admit(1, true),
    () => beginLeaving(),
    () => admit(1, false),
    () => changeAccount(),
    // Judged before the account changed.
    () => admit(1, false),
    () => admit(2, true),
    () => admit(2, false),
  ];
  const states = steps.map((step) => {
    step();
    return [stage.get().is, mounted().length];
  });
  expect(states).toEqual([
    ['waiting', 2],
    ['admitted', 5],
    ['leaving', 5],
    ['leaving', 5],
    ['signing in', 3],
    ['signing in', 3],
    ['signing in', 3],
    ['admitted', 5],
  ]);
});

it.each(['waiting', 'admitted'] as const)('mounts the start only once the user has answered (%s)', (is) => {
  expect(routes.slice(0, 2).map((route) => mayMount(route, is, false))).toEqual([true, false]);
});
