import type {
  addAssistantSuggestion,
  deleteAssistantSuggestion,
  listAssistantSuggestions,
  setAssistantSuggestionLayout,
  updateAssistantSuggestion,
} from "@rurove/api-client/resources/assistant-suggestions";
import {
  FEEDBACK_MAX_LENGTH,
  FEEDBACK_MAX_PICTURES,
  FEEDBACK_PICTURE_MAX_BYTES,
} from "@rurove/api-client/resources/feedback";
import type {
  getMyQuota,
  getRecordingPreference,
  setRecordingPreference,
} from "@rurove/api-client/resources/member";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { z } from "zod";
import { creditsLeft, MINUTES_CREDITS } from "../../rules/people/allowance";
import { memberByEmail } from "../../rules/people/find-member";
import { addSuggestion, SUGGESTION_LIMITS, SUGGESTION_PRESETS } from "../../rules/people/suggestions";
import { savesAudio } from "../../rules/rights";
import { stopSharesOf } from "../../rules/sharing/share-state";
import { timeZoneOf } from "../../rules/time-zone";
import { readBody } from "../../server/read-body";
import { conflict, found, invalid, unprocessable } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { addDays, dayIn, instantIn } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Member } from "../../store/records/people";

const PLAN_NAMES: Record<Locale, string> = { ja: "ビジネス", en: "Business", vi: "Business" };
const PLAN_DESCRIPTIONS: Record<Locale, string> = {
  ja: "会議の録音と議事録づくりに必要な機能がそろったプランです。",
  en: "Everything you need to record meetings and write their minutes.",
  vi: "Có đủ tính năng để ghi âm cuộc họp và viết biên bản.",
};

/** In the order in which the application sends them */
const feedbackSchema = z.object({
  request_id: z.string().min(1).optional(),
  body: z.string().max(FEEDBACK_MAX_LENGTH),
  category: z.enum(["bug", "improvement", "other"]).optional(),
  page_path: z.string().startsWith("/"),
  locale: z.enum(LOCALES),
  viewport_width: z.coerce.number().int().positive(),
  viewport_height: z.coerce.number().int().positive(),
});

/** By how such a file begins: what it calls itself proves nothing. */
async function isPicture(part: File | string): Promise<boolean> {
  if (!(part instanceof File) || part.size > FEEDBACK_PICTURE_MAX_BYTES) return false;
  const start = Buffer.from(await part.slice(0, 12).arrayBuffer()).toString("latin1");
  return part.type === "image/webp" ? /^RIFF.{4}WEBP$/s.test(start) : start.startsWith("\xff\xd8\xff");
}

const text = (length: number) => z.string().trim().min(1).max(length);
const suggestionText = {
  label: text(SUGGESTION_LIMITS.label_max_length),
  question: text(SUGGESTION_LIMITS.question_max_length),
};
const surfaces = z.enum(["live", "review"]);
const slots = z.array(z.object({ kind: z.enum(["preset", "custom"]), id: z.string(), pinned: z.boolean() }));

const recordingPreference = (member: Member) => ({
  enabled: member.saves_audio,
  visible: true,
  effective: savesAudio(member),
  locked_by: member.audio_locked_by,
});

/** What the member may use, has used and prefers. */
export function createMember({ store }: Service): Resource {
  /** For whoever wants to know what arrived */
  const feedback: { request_id: string | undefined; from: string; images: object[] }[] = [];

  const quota = (member: Member) => {
    const { usage } = member;
    const timezone = timeZoneOf(store, member);
    const firstDay = `${dayIn(timezone).slice(0, 7)}-01`;
    const nextMonth = `${addDays(firstDay, 31).slice(0, 7)}-01`;
    return {
      user_id: member.user_id,
      has_seat: member.has_seat,
      // Amounts that are counted in parts of a unit come as texts, whole ones as numbers.
      stt_used: usage.stt_used.toFixed(1),
      stt_quota: usage.stt_quota,
      credit_used: usage.credit_used,
      credit_quota: usage.credit_quota,
      credits_left: creditsLeft(member),
      meeting_credit_estimate: MINUTES_CREDITS,
      bot_used: usage.bot_used.toFixed(1),
      bot_quota: String(usage.bot_quota),
      period_start: instantIn(timezone, firstDay, "00:00"),
      period_end: instantIn(timezone, nextMonth, "00:00"),
      timezone,
      plan_names: PLAN_NAMES,
      plan_descriptions: PLAN_DESCRIPTIONS,
    };
  };

  const suggestions = ({ suggestions: { layout, custom } }: Member) => ({
    enabled: true,
    limits: SUGGESTION_LIMITS,
    layout,
    custom,
  });

  return {
    routes(api) {
      api.get("/members/me/quota", (c) => c.json<AnswerTo<typeof getMyQuota>>(quota(c.var.member)));

      api.get("/me/recording-preference", (c) =>
        c.json<AnswerTo<typeof getRecordingPreference>>(recordingPreference(c.var.member)),
      );
      api.patch("/me/recording-preference", async (c) => {
        c.var.member.saves_audio = (await readBody(c, z.object({ enabled: z.boolean() }))).enabled;
        return c.json<AnswerTo<typeof setRecordingPreference>>(recordingPreference(c.var.member));
      });

      const base = "/members/me/assistant-suggestions";
      api.get(base, (c) => c.json<AnswerTo<typeof listAssistantSuggestions>>(suggestions(c.var.member)));

      api.post(base, async (c) => {
        const { pin_on, ...entry } = await readBody(c, z.object({ ...suggestionText, pin_on: surfaces }));
        const own = c.var.member.suggestions;
        if (own.custom.length >= SUGGESTION_LIMITS.custom_max) throw conflict();
        addSuggestion(own, { id: newId(), ...entry }, pin_on);
        return c.json<AnswerTo<typeof addAssistantSuggestion>>(suggestions(c.var.member));
      });

      api.put(`${base}/layout/:surface`, async (c) => {
        const surface = found(surfaces.safeParse(c.req.param("surface")).data);
        const { items } = await readBody(c, z.object({ items: slots }));
        const own = c.var.member.suggestions;
        const known = [...SUGGESTION_PRESETS[surface], ...own.custom.map(({ id }) => id)].sort();
        const listed = items.map(({ id }) => id).sort();
        const tooManyPinned = items.filter(({ pinned }) => pinned).length > SUGGESTION_LIMITS.pinned_max;
        if (known.join() !== listed.join() || tooManyPinned)
          throw invalid({ type: "layout", loc: ["items"] });
        own.layout[surface] = items;
        return c.json<AnswerTo<typeof setAssistantSuggestionLayout>>(suggestions(c.var.member));
      });

      api.patch(`${base}/:id`, async (c) => {
        const entry = c.var.member.suggestions.custom.find(({ id }) => id === c.req.param("id"));
        Object.assign(found(entry), await readBody(c, z.object(suggestionText)));
        return c.json<AnswerTo<typeof updateAssistantSuggestion>>(suggestions(c.var.member));
      });

      api.delete(`${base}/:id`, (c) => {
        const own = c.var.member.suggestions;
        const { id } = found(own.custom.find((entry) => entry.id === c.req.param("id")));
        own.custom = own.custom.filter((entry) => entry.id !== id);
        for (const surface of surfaces.options) {
          own.layout[surface] = own.layout[surface].filter((slot) => slot.id !== id);
        }
        return c.json<AnswerTo<typeof deleteAssistantSuggestion>>(suggestions(c.var.member));
      });

      api.get("/orgs/feedback/availability", (c) => c.json({ enabled: true }));
      api.post("/orgs/feedback", async (c) => {
        const form = await c.req.formData().catch(() => {
          throw invalid({ type: "form" });
        });
        const images = form.getAll("images");
        const { data: words, error } = feedbackSchema.safeParse(Object.fromEntries(form));
        if (!words)
          throw invalid(...error.issues.map(({ code, path }) => ({ type: code, loc: path.map(String) })));
        if (!words.body.trim() && images.length === 0) throw invalid({ type: "blank", loc: ["body"] });
        const arePictures = (await Promise.all(images.map(isPicture))).every(Boolean);
        if (images.length > FEEDBACK_MAX_PICTURES || !arePictures)
          throw unprocessable("feedback.invalid_upload");
        const { request_id, ...said } = words;
        const from = c.var.member.user_id;
        const isKnown = request_id !== undefined && feedback.some((one) => one.request_id === request_id);
        const pictures = images.map((image) => ({ type: (image as File).type, size: (image as File).size }));
        if (!isKnown) feedback.push({ ...said, request_id, from, images: pictures });
        return c.json({});
      });
    },

    levers(control) {
      control.get("/feedback", (c) => c.json(feedback));
      control.post("/member", async (c) => {
        const amounts = z.number().nonnegative().optional();
        const change = await readBody(
          c,
          z.object({
            email: z.string(),
            seat: z.boolean().optional(),
            membership: z.enum(["active", "suspended", "removed"]).optional(),
            role: z.enum(["admin", "member"]).optional(),
            quota: z
              .object({
                stt_used: amounts,
                stt_quota: amounts,
                credit_used: amounts,
                credit_quota: amounts,
                bot_used: amounts,
                bot_quota: amounts,
              })
              .optional(),
          }),
        );
        const member = memberByEmail(store, change.email);
        member.has_seat = change.seat ?? member.has_seat;
        member.state = change.membership ?? member.state;
        if (member.state !== "active") stopSharesOf(store, member);
        member.role = change.role ?? member.role;
        Object.assign(member.usage, change.quota);
        return c.json({});
      });
    },
  };
}
