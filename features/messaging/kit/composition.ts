/** On a phone the keyboard itself keeps the letters of a word until it is whole. */
export const watchComposition = () => async () => {};
