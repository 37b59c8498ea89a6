import type { ShareOption } from "@rurove/api-client/resources/shares";
import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { Locale } from "@rurove/desktop-contract/paths";
import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import type { TemplateKey } from "./templates";

export type Role = "admin" | "member";

export interface Organisation {
  id: string;
  name: string;
  locale: Locale;
  time_zone: string;
  default_template: TemplateKey;
  sharing: SharingRules;
}

/** What its members may share, and with whom. */
export interface SharingRules {
  /** Grows with every change, so that nobody shares by rules that they haven't seen. */
  version: number;
  allowed: Record<ShareOption, boolean>;
}

export interface User {
  id: string;
  email: string;
  display_name: string;
  /** Salted hash; null for people who only come through Google or Microsoft. */
  password: string | null;
  sign_in_providers: SignInProvider[];
  is_redado_admin: boolean;
  last_org_id: string | null;
  wrong_passwords: number;
  locked_until: string | null;
}

/** One person in one organisation, with all that this person has chosen there. */
export interface Member {
  id: string;
  user_id: string;
  org_id: string;
  role: Role;
  state: "active" | "suspended" | "removed";
  has_seat: boolean;
  can_create_folders: boolean;
  minutes_language: string | null;
  admin_welcome_due: boolean;
  /** No tour starts by itself. */
  app_tour_held: boolean;
  usage: Usage;
  /** Set while the member records on although the month's minutes are used up. */
  grace_ends_at: string | null;
  saves_audio: boolean;
  audio_locked_by: "org_off" | "member_off" | null;
  suggestions: Suggestions;
  favourite_templates: TemplateKey[];
  default_template: TemplateKey | null;
  /** By folder. */
  last_template: Record<string, TemplateKey>;
}

/** Minutes of speech, AI credits and minutes of the meeting bot in the current month. */
export interface Usage {
  stt_used: number;
  stt_quota: number;
  credit_used: number;
  credit_quota: number;
  bot_used: number;
  bot_quota: number;
}

export interface SuggestionSlot {
  kind: "preset" | "custom";
  id: string;
  pinned: boolean;
}

export interface Suggestions {
  layout: { live: SuggestionSlot[]; review: SuggestionSlot[] };
  custom: { id: string; label: string; question: string }[];
}

/** A signed-in session. Its id is the digest of the ticket in the cookie, never the ticket itself. */
export interface SignIn {
  id: string;
  user_id: string;
  org_id: string | null;
  expires_at: string;
  /** Set by a lever: the next answer replaces the cookie with one of this person. */
  rotates_to: string | null;
}

/** A sign-in or the connecting of an account, begun in the application and approved in the browser. */
export interface BrowserFlow {
  id: string;
  code_challenge: string;
  locale: Locale;
  return_path: string;
  purpose:
    | { kind: "sign-in" }
    | {
        kind: "connector";
        provider: ConnectorProvider;
        address: string;
        label: string | null;
        member_id: string;
      };
  state: "pending" | "approved" | "refused" | "failed" | "connected";
  approved_by: string | null;
  expires_at: string;
}
