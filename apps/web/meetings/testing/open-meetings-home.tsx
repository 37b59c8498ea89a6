import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import type { MeetingListRow, TrashRow } from "@rurove/api-client/resources/sessions";
import { vi } from "vitest";
import { exampleList } from "../../meeting-actions/testing/example-meetings";
import { registerApiClient } from "../../service/registry";
import { renderKit } from "../../ui/testing/render-kit";
import { MeetingsHomePage } from "../meetings-home-page";

const ANSWER_MS = 20;

const FOLDERS = [
  { id: "mine", name: "Mine", kind: "personal" },
  { id: "sales", name: "Sales", kind: "shared" },
];

/** Meetings home in a wide window, on a service that keeps its meetings in memory and refuses what the test wants. */
export function openMeetingsHome(meetings: MeetingListRow[], answers: Record<string, unknown> = {}) {
  vi.stubGlobal("matchMedia", (query: string) => ({
    matches: query.includes("min-width"),
    addEventListener() {},
    removeEventListener() {},
  }));
  const service = {
    meetings,
    trash: [] as TrashRow[],
    isAway: false,
    /** "DELETE 2": the code of each refusal, by what it refuses; "unsent" doesn't reach it, "unanswered" is carried out */
    refusals: new Map<string, string>(),
    /** What was asked to be changed, in order */
    changes: [] as string[],
  };
  const known: Record<string, unknown> = {
    projects: { projects: FOLDERS },
    "sessions/new-context": { import_audio: true, capabilities: { import_transcript: true } },
    "sessions/bots/policy": { enabled: true, live_enabled: true, runtime_available: true },
    "members/me/quota": { has_seat: true, stt_used: 0, stt_quota: 600, credit_used: 0, credit_quota: 100 },
    "items/saved/summary": { overdue: 0, due_today: 0 },
    "sessions/calendar-holidays": { holidays: [] },
  };
  const get = async (path: string) => {
    const [resource = ""] = path.replace("/api/v1/", "").split("?");
    if (resource === "sessions" && service.isAway) throw new Error("offline");
    if (resource === "sessions") return exampleList(...service.meetings);
    if (resource === "sessions/trash") return { sessions: service.trash };
    const [, id] = /^sessions\/(.+)\/recording$/.exec(resource) ?? [];
    const row = service.meetings.find((meeting) => meeting.id === id);
    if (id && !row) throw new ApiClientError(404, "not_found", "");
    if (row) return { ...row, state: row.recording_state ?? "unknown" };
    const answer = answers[resource] ?? known[resource];
    if (answer instanceof Error) throw answer;
    return answer;
  };
  const change = (method: string) => async (path: string) => {
    const id = path.split("/")[4] ?? "";
    service.changes.push(`${method} ${id}`);
    await new Promise((resolve) => setTimeout(resolve, ANSWER_MS));
    const refusal = service.refusals.get(`${method} ${id}`);
    if (refusal === "unsent") throw new TypeError("offline");
    if (refusal && refusal !== "unanswered")
      throw new ApiClientError(refusal === "not_found" ? 404 : 409, refusal, "");
    if (method === "DELETE") service.meetings = service.meetings.filter((meeting) => meeting.id !== id);
    if (path.endsWith("/restore")) service.trash = service.trash.filter((meeting) => meeting.id !== id);
    if (refusal) throw new TypeError("offline");
    return {};
  };
  registerApiClient({
    get,
    post: change("POST"),
    patch: change("PATCH"),
    delete: change("DELETE"),
  } as unknown as ApiClient);
  return { service, ...renderKit(<MeetingsHomePage />) };
}
