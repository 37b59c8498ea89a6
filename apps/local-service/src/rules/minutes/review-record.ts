import { found } from "../../server/refusal";
import type { Service } from "../../service";
import type { Meeting, TranscriptContent } from "../../store/records/meetings";
import type { Generation, Minutes } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";
import { minutesOf } from "../meeting-state";
import { MINUTES_CREDITS } from "../people/allowance";
import { isRecorderOf } from "../rights";
import { speakerLabels } from "../transcript/speakers";
import { inTimeOrder, segmentView, transcriptLock, transcriptState } from "../transcript/transcript-view";
import { withSaved } from "./saved-items";

const AI_RUNS = 5;
export const TRANSCRIPTION_SECONDS = 8;

export const generationOf = (store: Store, sessionId: string): Generation =>
  store.generations.get(sessionId) ??
  store.generations.put({
    id: sessionId,
    state: "idle",
    started_at: null,
    runs: 0,
    limit: AI_RUNS,
    settings: null,
    failure_reason: null,
    next: null,
  });

/** How many sentences and speakers read differently today. */
const changesSince = (then: TranscriptContent, today: TranscriptContent): number => {
  const known = new Map(then.segments.map((segment) => [segment.id, segment]));
  const names = { before: speakerLabels(then), today: speakerLabels(today) };
  const speakers = new Set<string>();
  let sentences = 0;
  for (const segment of today.segments) {
    const before = known.get(segment.id);
    if (!before || before.text_ja !== segment.text_ja || before.cut !== segment.cut) sentences += 1;
    else if (
      names.before(before).name !== names.today(segment).name ||
      names.before(before).key !== names.today(segment).key
    ) {
      speakers.add(segment.speaker_key);
    }
  }
  return sentences + speakers.size;
};

const minutesView = (store: Store, member: Member, minutes: Minutes, { transcript }: Meeting) => {
  const cut = new Set(transcript.segments.filter((segment) => segment.cut).map(({ id }) => id));
  const evidence = new Set(minutes.items.flatMap((item) => item.evidence_segment_ids));
  return {
    id: minutes.id,
    version: minutes.version,
    status: minutes.status,
    source: minutes.source,
    revision: minutes.revision,
    language: minutes.language,
    body_markdown: minutes.body_markdown,
    structured_content: minutes.structured_content,
    items: withSaved(store, member, minutes.items),
    stale_edits: minutes.status === "approved" ? 0 : changesSince(minutes.transcript, transcript),
    cut_evidence: [...evidence].filter((id) => cut.has(id)).length,
    fallback: minutes.fallback,
  };
};

/** Everything that the review page shows of a meeting; without a version, the latest minutes if there are any. */
export function reviewRecord({ store }: Service, member: Member, meeting: Meeting, version?: number) {
  const all = minutesOf(store, meeting);
  const listed = all.filter((minutes, index) => index === 0 || minutes.status === "approved");
  const shown =
    version === undefined ? listed[0] : found(listed.find((minutes) => minutes.version === version));
  const generation = generationOf(store, meeting.id);
  const lock = transcriptLock(store, member, meeting);

  return {
    session: {
      id: meeting.id,
      title: meeting.title,
      status: meeting.status,
      source: meeting.source,
      project_id: meeting.project_id,
      context: meeting.context,
      folder_context: store.folders.get(meeting.project_id)?.default_context ?? null,
      inherited_title:
        (meeting.linked_session_id && store.meetings.get(meeting.linked_session_id)?.title) || null,
      started_at: meeting.started_at,
      ended_at: meeting.ended_at,
      can_decide: isRecorderOf(store, member, meeting),
      estimate_seconds: meeting.status === "transcribing" ? TRANSCRIPTION_SECONDS : null,
    },
    minutes: shown ? minutesView(store, member, shown, meeting) : null,
    versions: listed.map((minutes) => {
      const by = minutes.status === "approved" ? minutes.approved_by : minutes.saved_by;
      return {
        version: minutes.version,
        status: minutes.status,
        source: minutes.source,
        at: minutes.approved_at ?? minutes.saved_at,
        by_name: (by && store.users.get(by)?.display_name) || null,
      };
    }),
    hidden_versions: all
      .filter((minutes) => !listed.includes(minutes))
      .map((minutes) => minutes.version)
      .reverse(),
    generation: {
      state: generation.state,
      started_at: generation.started_at,
      remaining: Math.max(0, generation.limit - generation.runs),
      limit: generation.limit,
      credit_estimate: MINUTES_CREDITS,
      settings: generation.settings,
      failure_reason: generation.failure_reason,
    },
    transcript: inTimeOrder(meeting.transcript.segments).map(segmentView),
    transcript_state: transcriptState(meeting.transcript),
    transcript_edit: { enabled: true, naming: true, blocked: lock },
  };
}
