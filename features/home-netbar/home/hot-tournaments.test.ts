/*
 * Runs one controller through a shared first load and two overlapping forced ones, against a
 * mocked fetch that succeeds once and then fails.
 */
import { createHomeHotTournamentController } from './hot-tournaments';

const rows = [{ comp_id: 1 }];
const failure = new Error('lost');

it('tells only of the newest failure, and keeps the list through it', async () => {
  const fetchTournamentList = jest.fn().mockResolvedValueOnce({ rows }).mockRejectedValue(failure);
  const { getHomeHotTournamentSnapshot: snapshot, prefetchHomeHotTournaments: prefetch } =
    createHomeHotTournamentController({ fetchTournamentList });
  expect(snapshot().data).toEqual([]);

  expect(await Promise.all([prefetch(), prefetch()])).toEqual([rows, rows]);
  // Two prefetches at once made one request.
  expect(fetchTournamentList.mock.calls).toEqual([[{ is_hot: 1, page: 1, limit: 10 }]]);

  // The second forced call overtakes the first, whose failure then turns into the stored rows.
  expect(await Promise.allSettled([prefetch({ force: true }), prefetch({ force: true })])).toEqual([
    { status: 'fulfilled', value: rows },
    { status: 'rejected', reason: failure },
  ]);
  expect(snapshot()).toEqual({ status: 'error', data: rows, error: failure, promise: null });
});
