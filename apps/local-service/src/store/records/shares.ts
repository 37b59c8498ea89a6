/** One for each meeting and kind, there before anything is shared. */
export interface Share {
  id: string;
  session_id: string;
  kind: "meeting" | "live";
  version: number;
  /** Part of the link behind the `#`. */
  token: string | null;
  settings: ShareSettings;
  /** Salted hash; nobody ever sees it again. */
  passcode: string | null;
  expires_at: string | null;
}

export interface ShareSettings {
  audience: "tenant" | "folder" | "named" | "guest" | "public";
  recipient_user_ids: string[];
  approved_minute_id: string | null;
  transcript: boolean;
  audio: boolean;
  expiry_days: number;
}
