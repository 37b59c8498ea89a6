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
} as const;
