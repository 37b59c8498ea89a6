const PREFIX = "rurove.local-api.v1.";

/** Calls with an answer, unless noted. */
export const LOCAL_API_CHANNELS = {
  request: `${PREFIX}request`,
  /** One-way. */
  cancel: `${PREFIX}cancel`,
  session: `${PREFIX}session`,
  refresh: `${PREFIX}refresh`,
  login: `${PREFIX}login`,
  selectOrg: `${PREFIX}select-org`,
  logout: `${PREFIX}logout`,
  /** Event from the shell. */
  sessionChanged: `${PREFIX}session-changed`,
  streamOpen: `${PREFIX}bot-stream-open`,
  /** One-way. */
  streamClose: `${PREFIX}bot-stream-close`,
  /** One-way. */
  streamAck: `${PREFIX}bot-stream-ack`,
  /** Event from the shell. */
  streamEvent: `${PREFIX}bot-stream-event`,
} as const;
