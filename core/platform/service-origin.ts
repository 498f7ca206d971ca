/** Where an Android emulator finds the service that runs beside it. */
export const defaultServiceOrigin = 'http://10.0.2.2:8180';
