import { createTournamentDict, readDictLabel, eventStatusLabel } from './dictionary';

it('asks for a dictionary once, and again only after a failure', async () => {
  const entries = [
    { value: '', label: '全部' },
    { value: 1, label: '进行中' },
  ];
  const load = jest.fn().mockRejectedValueOnce(new Error('no')).mockResolvedValue({ schedule_status: entries });
  const dict = createTournamentDict(load);
  await expect(dict('schedule_status')).rejects.toThrow('no');
  const [one, two] = await Promise.all([dict('schedule_status'), dict('schedule_status')]);
  expect(load).toHaveBeenCalledTimes(2);
  expect(readDictLabel(one, '1')).toBe('进行中');
  expect([5, '', null].map((value) => readDictLabel(two, value))).toEqual(['', '', '']);
});

it("names a value by its first entry, but a tournament's status by the last that has a label", () => {
  const entries = ['报名中', '火热报名', ''].map((label) => ({ value: '2', label }));
  expect([readDictLabel(entries, 2), eventStatusLabel(entries, 2)]).toEqual(['报名中', '火热报名']);
});
