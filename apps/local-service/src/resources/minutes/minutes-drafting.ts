import { type endSession, MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { z } from "zod";
import { LANGUAGES } from "../../rules/languages";
import { draftVersion } from "../../rules/minutes/draft-version";
import { generationOf } from "../../rules/minutes/review-record";
import { latestVersion, retitleMinutes } from "../../rules/minutes-versions";
import { MINUTES_CREDITS, payCredits, requireCredits, requireSeat } from "../../rules/people/allowance";
import { recorderOf } from "../../rules/people/find-member";
import { endRecording, isLeaseActive } from "../../rules/recording/recorder-lease";
import { recordedMeeting } from "../../rules/rights";
import { isOwnTemplate, preselectedTemplate, templateKey } from "../../rules/templates/template-choice";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody } from "../../server/read-body";
import { conflict, found, notFound, Refusal, unprocessable } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now, SECOND } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { DraftSettings } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import { PRESETS } from "../../store/records/templates";

const DRAFTING_MS = 6 * SECOND;

const endSchema = z.object({
  stop_reason: z.string().max(64).nullish(),
  /** Only end the recording: the minutes are asked for later. */
  defer_minutes_generation: z.boolean().default(false),
  /** Without a template, the settings of the last run count. */
  preset: z.enum(PRESETS).nullish(),
  personal_template_id: z.string().nullish(),
  minutes_language: z.enum(LANGUAGES).nullish(),
  detail: z.enum(["standard", "detailed"]).default("standard"),
  context: z.string().trim().max(MEETING_CONTEXT_MAX_LENGTH).nullish(),
  /** The draft that is to be written anew. */
  expected_version: z.number().int().optional(),
});
type EndRequest = z.infer<typeof endSchema>;

const hasWords = ({ transcript }: Meeting): boolean => transcript.segments.some(({ cut }) => !cut);

/** Ends meetings and has their minutes drafted, which goes on whether or not anybody waits for it. */
export function createMinutesDrafting(service: Service): Resource {
  const { store, later } = service;

  const finish = (meeting: Meeting) => {
    const generation = generationOf(store, meeting.id);
    const { settings, next } = generation;
    if (generation.state !== "running" || !settings) return;
    generation.next = null;

    if (next?.end === "failed") {
      generation.state = "failed";
      generation.failure_reason = next.reason ?? "generation_failed";
      meeting.status = latestVersion(store, meeting.id) ? "ready" : "failed";
      meeting.failure_reason = generation.failure_reason;
      return;
    }
    const minutes = draftVersion(store, meeting, settings, next?.end === "fallback");
    generation.state = "idle";
    meeting.status = "ready";
    if (!minutes.fallback) {
      generation.runs += 1;
      payCredits(recorderOf(store, meeting), MINUTES_CREDITS);
    }
    const [first] = minutes.items;
    if (meeting.title_auto && first) {
      retitleMinutes(minutes, first.title);
      meeting.title = first.title;
      meeting.title_auto = false;
    }
  };

  const schedule = (meeting: Meeting) => {
    const { next } = generationOf(store, meeting.id);
    later(next?.seconds === undefined ? DRAFTING_MS : next.seconds * SECOND, () => finish(meeting));
  };

  /** Why no minutes can be drafted now, as a refusal. */
  const refuseDrafting = (member: Member, meeting: Meeting, expected?: number): void => {
    refuseWhilePaused(service, "minutes");
    requireSeat(member);
    requireCredits(member);
    if (!hasWords(meeting)) throw unprocessable("minutes.no_transcript");
    const latest = latestVersion(store, meeting.id);
    const { runs, limit } = generationOf(store, meeting.id);
    if (latest?.status === "approved") throw conflict("minutes_approved");
    if (expected !== undefined && latest?.version !== expected) throw conflict("minutes_changed");
    if (runs >= limit) throw conflict("generation_limit_reached");
  };

  const start = (member: Member, meeting: Meeting, settings: DraftSettings): void => {
    Object.assign(generationOf(store, meeting.id), {
      state: "running",
      started_at: now(),
      settings,
      failure_reason: null,
    });
    meeting.status = "generating";
    meeting.failure_reason = null;
    member.last_template[meeting.project_id] = templateKey(settings);
    schedule(meeting);
  };

  const end = (member: Member, meeting: Meeting, request: EndRequest): void => {
    const isElsewhere = meeting.source === "meeting_bot" && meeting.status === "recording";
    if (isLeaseActive(meeting) || isElsewhere) throw conflict();
    if (request.defer_minutes_generation) {
      endRecording(meeting, request.stop_reason);
      return;
    }
    if (meeting.status === "generating" || meeting.status === "transcribing") throw conflict();
    const { preset, personal_template_id } = request;
    const isChosen = Boolean(preset || personal_template_id);
    if (personal_template_id && !isOwnTemplate(store, member, personal_template_id)) throw notFound();
    // Asked to finish a recording in which nothing was said, and perhaps asked again: there is no more to do.
    if (!isChosen && !hasWords(meeting) && (meeting.status === "recording" || meeting.status === "stopped")) {
      endRecording(meeting);
      return;
    }
    try {
      refuseDrafting(member, meeting, request.expected_version);
    } catch (refusal) {
      // A recording that was left open must not stay open for want of minutes.
      if (isChosen || meeting.status !== "recording" || !(refusal instanceof Refusal)) throw refusal;
      endRecording(meeting);
      return;
    }
    endRecording(meeting);
    if (request.context !== undefined) meeting.context = request.context || null;
    const settings: DraftSettings = {
      preset: preset ?? null,
      personal_template_id: personal_template_id ?? null,
      minutes_language: request.minutes_language ?? null,
      detail: request.detail,
    };
    const repeated = generationOf(store, meeting.id).settings;
    start(
      member,
      meeting,
      isChosen ? settings : (repeated ?? { ...settings, ...preselectedTemplate(store, member, meeting) }),
    );
  };

  return {
    start() {
      for (const { id, state } of store.generations.all()) {
        const meeting = store.meetings.get(id);
        if (state === "running" && meeting) schedule(meeting);
      }
    },

    routes(api) {
      api.post("/sessions/:id/end", async (c) => {
        const meeting = recordedMeeting(store, c.var.member, c.req.param("id"));
        end(c.var.member, meeting, await readBody(c, endSchema));
        return c.json<AnswerTo<typeof endSession>>({
          status: meeting.status,
          failure_reason: meeting.failure_reason,
        });
      });
    },

    levers(control) {
      control.post("/run", async (c) => {
        const { id, ...next } = await readBody(
          c,
          z.object({
            id: z.string(),
            end: z.enum(["ready", "failed", "fallback"]).default("ready"),
            reason: z.string().optional(),
            seconds: z.number().nonnegative().optional(),
          }),
        );
        const meeting = found(store.meetings.get(id));
        const generation = generationOf(store, meeting.id);
        generation.next = next;
        if (generation.state === "running") schedule(meeting);
        return c.json({});
      });

      control.post("/runs", async (c) => {
        const { id, remaining } = await readBody(
          c,
          z.object({ id: z.string(), remaining: z.number().int().min(0) }),
        );
        const generation = generationOf(store, found(store.meetings.get(id)).id);
        generation.runs = Math.max(0, generation.limit - remaining);
        return c.json({});
      });
    },
  };
}
