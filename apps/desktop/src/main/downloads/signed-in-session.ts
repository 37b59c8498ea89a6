/** What was handed out to the page ends with the member. */
export interface SignedInSession {
  epoch(): string;
  /** The same, after asking the service. */
  verifyEpoch(): Promise<string>;
  /** Another text whenever the ticket or the member has changed. */
  authLifetime(): string;
}
