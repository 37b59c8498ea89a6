/** So many are shown on the folder's page. */
const SHOWN = 5;

export const newestMeetings = <Row extends { created_at: string }>(meetings: readonly Row[]): Row[] =>
  [...meetings]
    .sort((one, other) => Date.parse(other.created_at) - Date.parse(one.created_at))
    .slice(0, SHOWN);
