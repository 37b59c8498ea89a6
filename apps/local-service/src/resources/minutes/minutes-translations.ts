import { setTimeout as sleep } from "node:timers/promises";
import type {
  createMinutesTranslation,
  getMinutesTranslation,
  listMinutesTranslations,
} from "@rurove/api-client/resources/minutes-translations";
import { z } from "zod";
import { translateMinutes } from "../../drafting/translate-minutes";
import { vocabularyOf } from "../../drafting/vocabulary";
import { LANGUAGES } from "../../rules/languages";
import { withSaved } from "../../rules/minutes/saved-items";
import { minutesVersion } from "../../rules/minutes-versions";
import { payCredits, requireCredits, requireSeat } from "../../rules/people/allowance";
import { visibleMeeting } from "../../rules/rights";
import { spokenLines } from "../../rules/transcript/spoken-lines";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody, readQuery } from "../../server/read-body";
import { found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { SECOND } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes, Translation } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";

const TRANSLATING_MS = 2 * SECOND;
const CREDITS = 2;

const versionQuery = z.object({ minutes_version: z.coerce.number().int().min(1) });

/** Machine translations of minutes, each for the member who asked for it. */
export function createMinutesTranslations(service: Service): Resource {
  const { store } = service;

  const isCurrent = (translation: Translation, { version, revision }: Minutes): boolean =>
    translation.minutes_version === version && translation.revision === revision;

  /** The newest into each language, whatever version it was made from. */
  const own = (member: Member, meeting: Meeting): Translation[] =>
    store.translations.where(
      ({ member_id, session_id }) => member_id === member.id && session_id === meeting.id,
    );

  const view = (member: Member, translation: Translation, minutes: Minutes) => ({
    language: translation.language,
    minutes_version: translation.minutes_version,
    current: isCurrent(translation, minutes),
    body_markdown: translation.body_markdown,
    structured_content: translation.structured_content,
    items: withSaved(store, member, translation.items),
  });

  return {
    routes(api) {
      const base = "/sessions/:id/minutes-translations";

      api.get(base, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const minutes = minutesVersion(store, meeting, readQuery(c, versionQuery).minutes_version);
        const translations = own(c.var.member, meeting).map((translation) => ({
          language: translation.language,
          minutes_version: translation.minutes_version,
          current: isCurrent(translation, minutes),
        }));
        return c.json<AnswerTo<typeof listMinutesTranslations>>({ translations });
      });

      api.get(`${base}/:language`, (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        const minutes = minutesVersion(store, meeting, readQuery(c, versionQuery).minutes_version);
        const stored = own(c.var.member, meeting).find(
          ({ language }) => language === c.req.param("language"),
        );
        return c.json<AnswerTo<typeof getMinutesTranslation>>(view(c.var.member, found(stored), minutes));
      });

      api.post(base, async (c) => {
        const { member } = c.var;
        const meeting = visibleMeeting(store, member, c.req.param("id"));
        const { language, minutes_version } = await readBody(
          c,
          z.object({ language: z.enum(LANGUAGES), minutes_version: z.number().int() }),
        );
        const minutes = minutesVersion(store, meeting, minutes_version);
        const { revision } = minutes;

        const translate = async () => {
          refuseWhilePaused(service, "minutes");
          requireSeat(member);
          requireCredits(member);
          const lines = spokenLines(minutes.transcript, vocabularyOf(language));
          const content = translateMinutes(minutes, language, lines);
          // Goes on when the caller has given up waiting: the next look finds it finished.
          await sleep(TRANSLATING_MS);
          payCredits(member, CREDITS);
          const made = store.translations.put({
            id: `${member.id}.${meeting.id}.${language}`,
            member_id: member.id,
            session_id: meeting.id,
            language,
            minutes_version,
            revision,
            ...content,
          });
          return view(member, made, minutes);
        };
        const scope = `translations.${member.id}.${meeting.id}`;
        return c.json<AnswerTo<typeof createMinutesTranslation>>(
          await service.answerOnce({ scope, key: language, body: [minutes.id, revision] }, translate),
        );
      });
    },
  };
}
