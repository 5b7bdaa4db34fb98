/** Put in front of the address of a map's squares, this lets `loadTile` fetch them. */
export const STEADY = 'steady';
