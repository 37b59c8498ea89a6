import {
  type getCalendarHolidays,
  type getNewSessionContext,
  type listSessions,
  type listTrash,
  MEETING_CONTEXT_MAX_LENGTH,
  MEETING_TITLE_MAX_LENGTH,
} from "@rurove/api-client/resources/sessions";
import { z } from "zod";
import { keepColleaguesRecording } from "../../example/colleagues";
import { addManyMeetings } from "../../example/many-meetings";
import { seedMeetings } from "../../example/meetings";
import { isAtRest, latestMinutes, listStatus } from "../../rules/meeting-state";
import { moveMeeting } from "../../rules/meetings/move-meeting";
import { retitleMinutes } from "../../rules/minutes-versions";
import { creditsLeft } from "../../rules/people/allowance";
import { holidaysBetween } from "../../rules/people/holidays";
import {
  isRecorderOf,
  ownMeeting,
  visibleFolder,
  visibleFolders,
  visibleMeeting,
  visibleMeetings,
} from "../../rules/rights";
import { stopShare } from "../../rules/sharing/share-state";
import { timeZoneOf } from "../../rules/time-zone";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found, notFound } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { DAY, iso, now } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";

const RESTORE_MS = 30 * DAY;

const day = z.iso.date();

const canDelete = (store: Store, member: Member, meeting: Meeting): boolean =>
  isRecorderOf(store, member, meeting) && isAtRest(meeting);

/** The list of meetings and what its menus do. */
export function createMeetings(service: Service): Resource {
  const { store, incidents } = service;

  const list = (member: Member, meetings: Meeting[]) => {
    const latest = latestMinutes(store);
    const failedPushes = new Set(
      store.deliveries.where(({ state }) => state === "failed").map((d) => d.session_id),
    );
    const colleagues = new Set(
      store.members
        .where(({ org_id, state }) => org_id === member.org_id && state === "active")
        .map((m) => m.user_id),
    );
    const rows = meetings
      .sort((a, b) => b.created_at.localeCompare(a.created_at))
      .map((meeting) => {
        const folder = store.folders.get(meeting.project_id);
        return {
          id: meeting.id,
          title: meeting.title,
          source: meeting.source,
          ...listStatus(meeting),
          minutes_status: latest.get(meeting.id)?.status ?? null,
          recorder_seen_at: meeting.recorder.seen_at,
          started_at: meeting.started_at,
          created_at: meeting.created_at,
          ended_at: meeting.ended_at,
          duration_seconds: meeting.duration_seconds,
          bot_live:
            meeting.source === "meeting_bot" && meeting.status === "recording" && meeting.ended_at === null,
          project_id: meeting.project_id,
          project_name: folder?.name ?? null,
          project_color: folder?.color ?? null,
          created_by: meeting.created_by,
          created_by_name: store.users.get(meeting.created_by)?.display_name ?? null,
          created_by_left: !colleagues.has(meeting.created_by),
          is_favorite: meeting.favourite_of.includes(member.user_id),
          has_failed_push: failedPushes.has(meeting.id),
          can_manage: isRecorderOf(store, member, meeting),
          can_delete: canDelete(store, member, meeting),
        };
      });
    const count = (matches: (row: (typeof rows)[number]) => boolean) => rows.filter(matches).length;
    const pending = {
      draft_minutes: count((row) => row.minutes_status === "draft"),
      failed_pushes: count((row) => row.has_failed_push),
      failed_sessions: count((row) => row.session_status === "failed" && row.minutes_status === null),
    };
    const unique = (entries: [string, string | null][]) =>
      [...new Map(entries)].map(([id, name]) => ({ id, name: name ?? "" }));
    return {
      filters: {
        projects: unique(rows.map((row) => [row.project_id, row.project_name])),
        creators: unique(rows.map((row) => [row.created_by, row.created_by_name])),
      },
      pending: { ...pending, total: pending.draft_minutes + pending.failed_pushes + pending.failed_sessions },
      sessions: rows,
    };
  };

  /** Meetings that a new one can continue. */
  const linkable = (member: Member) => {
    const latest = latestMinutes(store);
    return visibleMeetings(store, member)
      .filter((meeting) => isRecorderOf(store, member, meeting) && isAtRest(meeting))
      .sort((a, b) => b.created_at.localeCompare(a.created_at))
      .map(({ id, project_id, title, context }) => ({
        id,
        project_id,
        title,
        minutes_status: latest.get(id)?.status ?? null,
        inherited_context: context,
      }));
  };

  /** Members are told that their choice is the default for the next meeting. */
  const usualLanguage = ({ user_id, org_id }: Member): string | null => {
    const own = store.meetings.where(
      (meeting) =>
        meeting.created_by === user_id && meeting.org_id === org_id && meeting.stt_language !== null,
    );
    const newest = own.sort((a, b) => b.created_at.localeCompare(a.created_at))[0];
    return newest?.stt_language ?? store.organisations.get(org_id)?.locale ?? null;
  };

  return {
    seed: () => seedMeetings(service),
    start: () => keepColleaguesRecording(service),

    routes(api) {
      api.get("/sessions", (c) => {
        const { project_id } = readQuery(c, z.object({ project_id: z.string().optional() }));
        const meetings = visibleMeetings(store, c.var.member);
        return c.json<AnswerTo<typeof listSessions>>(
          list(
            c.var.member,
            project_id ? meetings.filter((meeting) => meeting.project_id === project_id) : meetings,
          ),
        );
      });

      api.get("/sessions/new-context", (c) => {
        const { member } = c.var;
        const whileFine = (feature: Parameters<typeof incidents.has>[0]) =>
          incidents.has(feature) ? "incident" : null;
        return c.json<AnswerTo<typeof getNewSessionContext>>({
          stt_language_default: usualLanguage(member),
          capabilities: {
            translation: !incidents.has("translation"),
            save_recording: true,
            auto_title: true,
            import_transcript: true,
          },
          translation_reason: whileFine("translation"),
          project_default_contexts: Object.fromEntries(
            visibleFolders(store, member).flatMap(({ id, default_context }) =>
              default_context ? [[id, default_context]] : [],
            ),
          ),
          linkable: linkable(member),
          has_seat: member.has_seat,
          credits_left: creditsLeft(member),
          meeting_bot_reason: whileFine("meeting_bot"),
          import_audio: !incidents.has("import_audio"),
          import_audio_reason: whileFine("import_audio"),
        });
      });

      api.get("/sessions/calendar-holidays", (c) => {
        const { from, to } = readQuery(c, z.object({ from: day, to: day }));
        return c.json<AnswerTo<typeof getCalendarHolidays>>({
          holidays: holidaysBetween(timeZoneOf(store, c.var.member), from, to),
        });
      });

      api.get("/sessions/trash", (c) => {
        const { user_id, org_id } = c.var.member;
        const sessions = store.meetings
          .where((meeting) => meeting.org_id === org_id && meeting.deleted?.by === user_id)
          .flatMap(({ id, title, project_id, deleted }) => {
            const restoreUntil = Date.parse(deleted?.at ?? "") + RESTORE_MS;
            if (!deleted || restoreUntil <= Date.now()) return [];
            const project_name = store.folders.get(project_id)?.name ?? null;
            return [
              {
                id,
                title,
                project_id,
                project_name,
                deleted_at: deleted.at,
                restore_until: iso(restoreUntil),
              },
            ];
          })
          .sort((a, b) => b.deleted_at.localeCompare(a.deleted_at));
        return c.json<AnswerTo<typeof listTrash>>({ sessions });
      });

      api.patch("/sessions/:id", async (c) => {
        const meeting = ownMeeting(store, c.var.member, c.req.param("id"));
        const { title } = await readBody(
          c,
          z.object({ title: z.string().trim().min(1).max(MEETING_TITLE_MAX_LENGTH) }),
        );
        if (meeting.status === "generating") throw conflict();
        meeting.title = title;
        meeting.title_auto = false;
        for (const minutes of store.minutes.where(({ session_id }) => session_id === meeting.id)) {
          if (minutes.status !== "approved") retitleMinutes(minutes, title);
        }
        return c.json({});
      });

      api.patch("/sessions/:id/context", async (c) => {
        const meeting = ownMeeting(store, c.var.member, c.req.param("id"));
        const context = z
          .string()
          .transform((text) => text.replaceAll("\r\n", "\n").trim())
          .pipe(z.string().max(MEETING_CONTEXT_MAX_LENGTH))
          .nullable();
        meeting.context = (await readBody(c, z.object({ context }))).context || null;
        return c.json({});
      });

      api.patch("/sessions/:id/favorite", async (c) => {
        const { user_id } = c.var.member;
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const { favorite } = await readBody(c, z.object({ favorite: z.boolean() }));
        const others = meeting.favourite_of.filter((id) => id !== user_id);
        meeting.favourite_of = favorite ? [...others, user_id] : others;
        return c.json({});
      });

      api.post("/sessions/:id/move", async (c) => {
        const meeting = ownMeeting(store, c.var.member, c.req.param("id"));
        const { project_id } = await readBody(c, z.object({ project_id: z.string() }));
        const folder = visibleFolder(store, c.var.member, project_id);
        if (folder.id === meeting.project_id) return c.json({});
        if (["recording", "stopped", "generating"].includes(meeting.status)) throw conflict();
        meeting.project_id = folder.id;
        folder.has_held_meetings = true;
        return c.json({});
      });

      api.delete("/sessions/:id", (c) => {
        const { member } = c.var;
        const meeting = ownMeeting(store, member, c.req.param("id"));
        if (!canDelete(store, member, meeting)) throw conflict();
        meeting.deleted = { by: member.user_id, at: now(), audio_going: false };
        for (const share of store.shares.where(
          ({ session_id, token }) => session_id === meeting.id && !!token,
        ))
          stopShare(share);
        return c.json({});
      });

      api.post("/sessions/:id/restore", (c) => {
        const meeting = store.meetings.get(c.req.param("id"));
        const deleted = found(meeting?.deleted);
        if (deleted.by !== c.var.member.user_id || Date.parse(deleted.at) + RESTORE_MS <= Date.now())
          throw notFound();
        if (deleted.audio_going) throw conflict();
        found(meeting).deleted = null;
        return c.json({});
      });
    },

    levers(control) {
      control.post("/meetings", async (c) => {
        const { count } = await readBody(c, z.object({ count: z.number().int().min(1).max(10_000) }));
        addManyMeetings(service, count);
        return c.json({});
      });

      control.post("/meeting", async (c) => {
        const { id, ...move } = await readBody(
          c,
          z.object({
            id: z.string(),
            session_status: z
              .enum(["recording", "stopped", "transcribing", "generating", "ready", "failed"])
              .optional(),
            minutes_status: z.enum(["draft", "approved"]).optional(),
          }),
        );
        moveMeeting(store, found(store.meetings.get(id)), move);
        return c.json({});
      });
    },
  };
}
