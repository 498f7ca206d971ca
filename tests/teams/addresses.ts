export const teams = ['/teams', '/teams?view=mine', '/teams?teamId=3101', '/teams?teamId=3101&tab=channel'];
