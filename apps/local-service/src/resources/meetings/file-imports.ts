import {
  IMPORTED_FILE_MAX_BYTES,
  type importMeetingTranscript,
  MEETING_CONTEXT_MAX_LENGTH,
  MEETING_TITLE_MAX_LENGTH,
  type uploadMeetingAudio,
} from "@rurove/api-client/resources/sessions";
import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { Context } from "hono";
import { readMedia } from "../../documents/read-media";
import { type ReadLine, readTranscript, UnreadableTranscript } from "../../documents/read-transcript";
import { LANGUAGES } from "../../rules/languages";
import { addMeeting } from "../../rules/meetings/add-meeting";
import { newMeeting } from "../../rules/meetings/new-meeting";
import { TRANSCRIPTION_SECONDS } from "../../rules/minutes/review-record";
import { requireSeat } from "../../rules/people/allowance";
import { sayScript } from "../../rules/recording/example-speech";
import { countMinutes, requireMinutes } from "../../rules/recording/transcription-time";
import { visibleFolder, visibleMeeting } from "../../rules/rights";
import { newSegment } from "../../rules/transcript/new-segment";
import { refuseWhilePaused } from "../../server/incidents";
import { conflict, invalid, Refusal } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { MINUTE, now, SECOND } from "../../store/clock";
import type { Meeting, MeetingSource, Segment } from "../../store/records/meetings";

const unreadable = ({ message }: Error) =>
  new Refusal(422, "validation_error", message, [{ type: "file", loc: ["file"] }]);

/** Who speaks without being named goes on from the line before. */
const segmentsOf = (lines: ReadLine[]): Segment[] => {
  const keys = new Map<string, string>();
  let speaker_key = SPEAKER_UNKNOWN;
  let speaker_label: string | undefined;
  return lines.map(({ speaker, text, startMs, endMs, lines: [line_start, line_end] }, index) => {
    if (speaker !== null) {
      speaker_label = speaker;
      speaker_key = keys.get(speaker) ?? String(keys.size + 1);
      keys.set(speaker, speaker_key);
    }
    return newSegment({
      seq: index + 1,
      speaker_key,
      t_start_ms: startMs,
      t_end_ms: endMs,
      text_ja: text,
      source: { line_start, line_end, ...(speaker_label && { speaker_label }) },
    });
  });
};

/** Meetings from a recording or a transcript that somebody already has. */
export function createFileImports(service: Service): Resource {
  const { store, later } = service;

  const readForm = async (c: Context<Env>, source: MeetingSource) => {
    const form = await c.req.formData().catch(() => {
      throw invalid({ type: "form" });
    });
    const text = (name: string) => String(form.get(name) ?? "").trim();
    const file = form.get("file");
    if (!(file instanceof File) || file.size === 0) throw invalid({ type: "missing", loc: ["file"] });
    if (file.size > IMPORTED_FILE_MAX_BYTES) throw new Refusal(413, "too_large", "The file is too large");

    const title = text("title");
    const context = text("context");
    const language = text("language");
    if (!title || title.length > MEETING_TITLE_MAX_LENGTH) throw invalid({ type: "length", loc: ["title"] });
    if (context.length > MEETING_CONTEXT_MAX_LENGTH) throw invalid({ type: "length", loc: ["context"] });
    if (language && !LANGUAGES.some((known) => known === language))
      throw invalid({ type: "enum", loc: ["language"] });
    const { member } = c.var;
    const { id: project_id } = visibleFolder(store, member, text("project_id"));
    const linked = text("linked_session_id");
    if (linked) visibleMeeting(store, member, linked);

    return {
      file,
      bytes: Buffer.from(await file.arrayBuffer()),
      meeting: newMeeting({
        org_id: member.org_id,
        project_id,
        title,
        source,
        created_by: member.user_id,
        context: context || null,
        linked_session_id: linked || null,
        stt_language: language || null,
        // When it was held, the file doesn't tell.
        started_at: null,
        ended_at: now(),
      }),
    };
  };

  const transcribe = (meeting: Meeting, durationMs: number, hasSound: boolean) => {
    if (meeting.status !== "transcribing") return;
    meeting.transcript.segments = hasSound ? sayScript(meeting.stt_language, durationMs) : [];
    meeting.status = hasSound ? "stopped" : "failed";
    meeting.failure_reason = hasSound ? null : "no_speech";
  };

  return {
    start() {
      for (const meeting of store.meetings.where(
        ({ status, source }) => status === "transcribing" && source === "upload_audio",
      )) {
        const { duration_seconds } = meeting;
        // One without a length belongs to the example data and rests until a lever moves it.
        if (duration_seconds !== null)
          later(TRANSCRIPTION_SECONDS * SECOND, () => transcribe(meeting, duration_seconds * SECOND, true));
      }
    },

    routes(api) {
      api.post("/sessions/upload-audio", async (c) => {
        const { member } = c.var;
        requireSeat(member);
        requireMinutes(member);
        refuseWhilePaused(service, "import_audio");
        const { meeting, bytes } = await readForm(c, "upload_audio");
        const media = readMedia(bytes);
        if (!media) throw unreadable(new UnreadableTranscript());

        const minutes_needed = Math.ceil(media.durationMs / MINUTE);
        const minutes_left = Math.floor(member.usage.stt_quota - member.usage.stt_used);
        if (minutes_needed > minutes_left)
          throw conflict("stt_minutes.insufficient", { minutes_left, minutes_needed });

        countMinutes(member, media.durationMs);
        meeting.status = "transcribing";
        meeting.duration_seconds = Math.round(media.durationMs / SECOND);
        const added = addMeeting(store, member, meeting);
        later(TRANSCRIPTION_SECONDS * SECOND, () => transcribe(added, media.durationMs, media.hasSound));
        return c.json<AnswerTo<typeof uploadMeetingAudio>>({ id: added.id, status: added.status });
      });

      api.post("/sessions/import-transcript", async (c) => {
        requireSeat(c.var.member);
        refuseWhilePaused(service, "import_transcript");
        const { meeting, file, bytes } = await readForm(c, "import_transcript");
        const lines = await readTranscript(file.name, bytes).catch((error) => {
          throw error instanceof UnreadableTranscript ? unreadable(error) : error;
        });
        meeting.transcript.segments = segmentsOf(lines);
        // Whoever interrupts may have finished first.
        const lengthMs = Math.max(...lines.map(({ endMs }) => endMs ?? 0));
        meeting.status = "stopped";
        meeting.duration_seconds = lengthMs ? Math.round(lengthMs / SECOND) : null;
        addMeeting(store, c.var.member, meeting);
        return c.json<AnswerTo<typeof importMeetingTranscript>>({ id: meeting.id, status: meeting.status });
      });
    },
  };
}
