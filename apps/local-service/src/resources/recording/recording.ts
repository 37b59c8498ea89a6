import type { getRecordingState, postRecordingAction } from "@rurove/api-client/resources/recording";
import {
  type createSession,
  MEETING_CONTEXT_MAX_LENGTH,
  MEETING_TITLE_MAX_LENGTH,
} from "@rurove/api-client/resources/sessions";
import { type postTranscriptSegments, SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import { z } from "zod";
import { EXAMPLE_RECORDER } from "../../example/colleagues";
import { addMeeting } from "../../rules/meetings/add-meeting";
import { newMeeting, newRecorder } from "../../rules/meetings/new-meeting";
import { requireSeat } from "../../rules/people/allowance";
import { memberByEmail } from "../../rules/people/find-member";
import {
  endRecording,
  isHeld,
  isLeaseActive,
  LEASE_MS,
  refuseOthers,
} from "../../rules/recording/recorder-lease";
import {
  countMinutes,
  graceTime,
  requireGrace,
  requireMinutes,
} from "../../rules/recording/transcription-time";
import { isRecorderOf, recordedMeeting, visibleFolder, visibleMeeting } from "../../rules/rights";
import { newSegment } from "../../rules/transcript/new-segment";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody } from "../../server/read-body";
import { conflict, found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { fromNow, HOUR, iso, MINUTE, now, SECOND, since } from "../../store/clock";
import type { Meeting, RecorderState } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import { partEndMs } from "../../store/records/recordings";

/** A recording that nobody has been heard of for so long is over. */
const ABANDONED_MS = HOUR;
const SWEEP_MS = 10 * SECOND;

const newSession = z.object({
  recorder_id: z.string().min(1),
  project_id: z.string(),
  title: z.string().trim().min(1).max(MEETING_TITLE_MAX_LENGTH),
  title_auto: z.boolean().default(false),
  context: z.string().max(MEETING_CONTEXT_MAX_LENGTH).nullable().default(null),
  linked_session_id: z.string().nullable().default(null),
  stt_language: z.string().nullable().default(null),
});

const recorderAction = z.object({
  recorder_id: z.string().min(1),
  action: z.enum(["claim", "recording", "pause", "interrupt", "saving", "heartbeat", "stop"]),
  incomplete: z.boolean().default(false),
  expected_epoch: z.number().int().optional(),
});
type RecorderAction = z.infer<typeof recorderAction>;

/** Never refused for what they say: the recorder would send the batch again for ever, and all later ones behind it. */
const lenient = <T extends z.ZodType>(schema: T) => schema.nullable().catch(null);
const segmentBatch = z.object({
  session_id: z.string(),
  recorder_id: z.string().optional(),
  segments: z.array(
    z.object({
      seq: lenient(z.number().int()),
      speaker_key: z.string().catch(SPEAKER_UNKNOWN),
      t_start_ms: lenient(z.number()),
      t_end_ms: lenient(z.number()),
      text_ja: z.string().catch(""),
      text_translated: lenient(z.string()),
      source_language_durations: lenient(z.record(z.string(), z.number())),
    }),
  ),
});
type PostedSegment = z.infer<typeof segmentBatch>["segments"][number];

const STATE_AFTER: Partial<Record<RecorderAction["action"], RecorderState>> = {
  claim: "starting",
  recording: "recording",
  pause: "paused",
  interrupt: "interrupted",
  saving: "saving",
};

/** Starting a meeting, keeping it recorded by one page at a time and storing what is said. */
export function createRecording(service: Service): Resource {
  const { store } = service;

  /** The later end of stored speech and stored audio: where a continued recording goes on. */
  const timeOffset = (meeting: Meeting): number => {
    const speech = meeting.transcript.segments.map(({ t_end_ms }) => t_end_ms ?? 0);
    const audio = store.recordings
      .where(({ session_id }) => session_id === meeting.id)
      .flatMap(({ parts }) => parts.map(partEndMs));
    return Math.ceil([...speech, ...audio].reduce((latest, end) => Math.max(latest, end), 0));
  };

  const lease = (meeting: Meeting, member: Member) => ({
    epoch: meeting.recorder.epoch,
    next_seq: (meeting.transcript.segments.at(-1)?.seq ?? -1) + 1,
    time_offset_ms: timeOffset(meeting),
    transcript_incomplete: meeting.recorder.incomplete,
    ...graceTime(member, meeting),
  });

  const act = (meeting: Meeting, member: Member, request: RecorderAction): void => {
    const { recorder } = meeting;
    const { action, recorder_id } = request;
    const ended = meeting.status !== "recording";
    // Whoever recorded last may still put things in order after the service has ended the recording itself.
    if (ended && action !== "saving" && action !== "stop") throw conflict();

    if (action === "claim") {
      if (recorder.holder !== recorder_id && isHeld(meeting)) throw conflict();
      requireGrace(member);
      if (recorder.holder !== recorder_id) recorder.knows_grace = false;
      recorder.holder = recorder_id;
      recorder.epoch += 1;
    } else {
      refuseOthers(meeting, recorder_id);
    }
    if (action === "recording") {
      if (request.expected_epoch !== recorder.epoch) throw conflict();
      requireGrace(member);
    }

    if (recorder.state === "recording" && recorder.seen_at) {
      countMinutes(member, Math.min(since(recorder.seen_at), LEASE_MS));
    }
    recorder.seen_at = now();
    recorder.incomplete ||= request.incomplete;
    if (ended) return;
    if (action === "stop") recorder.state = "stopped";
    else recorder.state = STATE_AFTER[action] ?? recorder.state;
  };

  const storeSegment = ({ transcript }: Meeting, { seq, ...posted }: PostedSegment): void => {
    if (seq === null) return;
    const { segments } = transcript;
    const last = segments.at(-1)?.seq ?? -1;
    const known = seq <= last ? segments.find((segment) => segment.seq === seq) : undefined;
    if (!known) {
      segments.push(newSegment({ seq, ...posted }));
      if (seq < last) segments.sort((a, b) => a.seq - b.seq);
    } else if (known.original) {
      // Somebody has corrected the sentence meanwhile; the recorder only knows what was recognised.
      known.original = { text_ja: posted.text_ja, text_translated: posted.text_translated };
    } else {
      Object.assign(known, posted);
    }
  };

  const endAbandoned = () => {
    for (const meeting of store.meetings.where(
      ({ status, source }) => status === "recording" && source === "live",
    )) {
      const { state, seen_at } = meeting.recorder;
      if (state !== null && seen_at !== null && since(seen_at) >= ABANDONED_MS)
        endRecording(meeting, "abandoned");
    }
  };

  return {
    start() {
      service.every(SWEEP_MS, endAbandoned);
    },

    routes(api) {
      api.post("/sessions", async (c) => {
        const { member } = c.var;
        const { recorder_id, ...wish } = await readBody(c, newSession);
        refuseWhilePaused(service, "recording");
        requireSeat(member);
        requireMinutes(member);
        visibleFolder(store, member, wish.project_id);
        if (wish.linked_session_id) visibleMeeting(store, member, wish.linked_session_id);

        const running = store.meetings.where(
          (meeting) =>
            meeting.org_id === member.org_id &&
            isRecorderOf(store, member, meeting) &&
            meeting.source === "live" &&
            meeting.status === "recording",
        );
        const opened = running.find(
          ({ recorder }) => recorder.opened_by === recorder_id && recorder.epoch === 0,
        );
        if (opened) return c.json<AnswerTo<typeof createSession>>({ id: Object.assign(opened, wish).id });
        if (running.some(isLeaseActive)) throw conflict();

        const meeting = newMeeting({
          ...wish,
          org_id: member.org_id,
          source: "live",
          created_by: member.user_id,
          recorder: newRecorder({ state: "starting", opened_by: recorder_id, seen_at: now() }),
        });
        return c.json<AnswerTo<typeof createSession>>({ id: addMeeting(store, member, meeting).id });
      });

      api.post("/sessions/:id/cancel-start", (c) => {
        const id = c.req.param("id");
        if (!store.meetings.get(id)) return c.json({});
        const meeting = recordedMeeting(store, c.var.member, id);
        // Only what is just starting may go: an import has no sentences at first either.
        if (meeting.source !== "live" || meeting.status !== "recording") return c.json({});
        if (meeting.transcript.segments.length > 0) endRecording(meeting);
        else store.meetings.remove(meeting.id);
        return c.json({});
      });

      api.get("/sessions/:id/recording", (c) => {
        const meeting = recordedMeeting(store, c.var.member, c.req.param("id"), visibleMeeting);
        const { recorder, transcript, status } = meeting;
        const isRecorded = status === "recording" && meeting.source === "live";
        return c.json<AnswerTo<typeof getRecordingState>>({
          session_id: meeting.id,
          project_id: meeting.project_id,
          title: meeting.title,
          context: meeting.context,
          time_offset_ms: timeOffset(meeting),
          transcript_incomplete: recorder.incomplete,
          transcript_count: transcript.segments.length,
          state: isRecorded ? (recorder.state ?? "unknown") : "stopped",
          stop_reason: meeting.stop_reason,
          session_status: status === "stopped" ? "recording" : status,
          can_control: isRecorderOf(store, c.var.member, meeting),
          recorder_seen_at: recorder.seen_at,
          lease_active: isLeaseActive(meeting),
        });
      });

      api.post("/sessions/:id/recording", async (c) => {
        const meeting = recordedMeeting(store, c.var.member, c.req.param("id"));
        act(meeting, c.var.member, await readBody(c, recorderAction));
        return c.json<AnswerTo<typeof postRecordingAction>>(lease(meeting, c.var.member));
      });

      api.post("/transcript/segments", async (c) => {
        const { session_id, recorder_id, segments } = await readBody(c, segmentBatch);
        const meeting = recordedMeeting(store, c.var.member, session_id);
        if (recorder_id) refuseOthers(meeting, recorder_id);
        for (const segment of segments) storeSegment(meeting, segment);
        const posted = new Set(segments.map(({ seq }) => seq));
        service.live.tell(meeting.id, {
          segments: meeting.transcript.segments.filter(({ seq }) => posted.has(seq)),
        });
        return c.json<AnswerTo<typeof postTranscriptSegments>>(
          meeting.translation_denied ? { translation_refused: true } : {},
        );
      });
    },

    levers(control) {
      control.post("/recorder", async (c) => {
        const body = await readBody(
          c,
          z.object({ id: z.string(), do: z.enum(["take", "silence", "abandon"]) }),
        );
        const { recorder } = found(store.meetings.get(body.id));
        if (body.do === "take" || recorder.holder === EXAMPLE_RECORDER) recorder.holder = "another-page";
        if (body.do === "take")
          Object.assign(recorder, { epoch: recorder.epoch + 1, state: "recording", seen_at: now() });
        if (body.do === "silence") recorder.seen_at = iso(Date.now() - LEASE_MS - SECOND);
        if (body.do === "abandon") recorder.seen_at = iso(Date.now() - ABANDONED_MS);
        endAbandoned();
        return c.json({});
      });

      control.post("/grace", async (c) => {
        const { email, minutes } = await readBody(
          c,
          z.object({ email: z.string(), minutes: z.number().nonnegative() }),
        );
        const member = memberByEmail(store, email);
        member.usage.stt_used = member.usage.stt_quota;
        member.grace_ends_at = fromNow(minutes * MINUTE);
        return c.json({});
      });
    },
  };
}
