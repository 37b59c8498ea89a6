import { apiPath, withQuery } from "../api-path";
import type { ApiClient, AskingClient } from "../create-client";
import type { AudioRecording } from "./audio-recordings";
import type { MinutesContent } from "./minutes";
import type { ShareKind } from "./shares";
import type { TranscriptSearchMatch, TranscriptState } from "./transcript";

/** The one part of the API that a share link opens. */
export const SHARED_MEETINGS_PATH = "/api/v1/shared-meetings/";

const LIMITS = { timeoutMs: 15_000 };

export type ShareGate =
  | { auth_required: "login" | "passcode" }
  | {
      kind: ShareKind;
      /** Changes whenever what is shared does. */
      grant_version: string;
      expires_at: string | null;
      content: { minutes: boolean; transcript: boolean; audio: boolean };
      search_enabled: boolean;
      speech_enabled: boolean;
    };

export interface SharedContent
  extends Pick<TranscriptState, "speakers" | "speaker_order" | "speaker_overrides"> {
  title: string;
  started_at: string | null;
  expires_at: string | null;
  timezone: string;
  grant_version: string;
  minutes: (MinutesContent & { id: string; version: number }) | null;
  audio:
    | (Pick<AudioRecording, "state" | "expires_at" | "duration_ms" | "spans" | "gaps"> & {
        recording_id: string;
        unavailable_reason: string | null;
        skip_ranges_ms: [number, number][];
      })
    | null;
}

export interface SharedTranscriptPage {
  segments: TranscriptSearchMatch[];
  next_cursor: string | null;
  has_more: boolean;
  snapshot_complete: boolean;
  grant_version: string;
}

interface PageOptions {
  cursor?: string;
  limit?: number;
}

export const getShareGate = (client: AskingClient, shareId: string) =>
  client.get<ShareGate>(apiPath`shared-meetings/${shareId}/gate`, LIMITS);

export const startGuestSession = (client: ApiClient, shareId: string, passcode: string) =>
  client.post(apiPath`shared-meetings/${shareId}/guest-session`, { passcode }, LIMITS);

export const getSharedContent = (client: AskingClient, shareId: string) =>
  client.get<SharedContent>(apiPath`shared-meetings/${shareId}/content`, LIMITS);

export const getSharedTranscript = (client: AskingClient, shareId: string, options: PageOptions = {}) =>
  client.get<SharedTranscriptPage>(
    withQuery(apiPath`shared-meetings/${shareId}/transcript`, { ...options }),
    LIMITS,
  );

export const searchSharedTranscript = (
  client: AskingClient,
  shareId: string,
  options: PageOptions & { q: string },
) =>
  client.get<{ matches: TranscriptSearchMatch[]; next_cursor: string | null }>(
    withQuery(apiPath`shared-meetings/${shareId}/transcript/search`, { ...options }),
    LIMITS,
  );

/** Audio of a stored segment, named by its number, or of a text. */
export const getSharedSpeech = (
  client: AskingClient,
  shareId: string,
  speech: number | { text: string; seq?: number },
) =>
  client.askBlob(
    apiPath`shared-meetings/${shareId}/speech`,
    typeof speech === "number" ? { seq: speech } : speech,
    LIMITS,
  );

export const getSharedAudioPlayback = (client: ApiClient, shareId: string, recordingId: string) =>
  client.post<{ url: string; expires_at: string }>(
    apiPath`shared-meetings/${shareId}/audio/${recordingId}/playback`,
    {},
    LIMITS,
  );
