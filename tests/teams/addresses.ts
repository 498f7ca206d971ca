export const teams = [
  '/teams',
  '/teams?view=mine',
  '/teams?teamId=3101',
  '/teams?teamId=3101&tab=channel',
  '/teams/honors?teamId=3101',
  '/events/team-create?tournamentId=304',
  '/events/my/team-edit?teamId=1',
  '/events/my/team-edit?teamId=3',
];
