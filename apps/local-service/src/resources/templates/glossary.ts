import {
  type addMyGlossaryTerm,
  type getMyGlossary,
  type getOrgGlossary,
  type getProjectGlossary,
  type getSessionGlossary,
  TERM_MAX_LENGTHS,
  type updateGlossaryTerm,
} from "@rurove/api-client/resources/glossary";
import type { Context } from "hono";
import { z } from "zod";
import { seedGlossary } from "../../example/glossary";
import { LANGUAGES } from "../../rules/languages";
import { visibleFolder, visibleMeeting } from "../../rules/rights";
import { readBody } from "../../server/read-body";
import { conflict, forbidden, found, notFound } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { newId } from "../../store/ids";
import type { GlossaryTerm } from "../../store/records/glossary";
import type { Member } from "../../store/records/people";

const text = (length: number) =>
  z
    .string()
    .trim()
    .max(length)
    .nullish()
    .transform((value) => value || null);

const termSchema = z
  .object({
    term: z.string().trim().min(1).max(TERM_MAX_LENGTHS.term),
    reading: text(TERM_MAX_LENGTHS.reading),
    translation: text(TERM_MAX_LENGTHS.translation),
    translation_language: z.enum(LANGUAGES).nullish(),
    description: text(TERM_MAX_LENGTHS.description),
  })
  .transform(({ translation_language, ...term }) => ({
    ...term,
    translation_language: (term.translation && translation_language) || null,
  }));

type Place = Pick<GlossaryTerm, "scope" | "owner_id">;

/** Names and words that the recognition should know, of a member, a folder, an organisation or one meeting. */
export function createGlossary(service: Service): Resource {
  const { store } = service;

  const termsOf = ({ scope, owner_id }: Place): GlossaryTerm[] =>
    store.terms.where((term) => term.scope === scope && term.owner_id === owner_id);

  const view = ({ id, scope, org_id: _, owner_id: __, ...term }: GlossaryTerm) => ({
    id,
    ...term,
    source: scope,
    // A meeting's own copies came from its recorder.
    scope: scope === "session" ? "user" : scope,
  });

  const mine = ({ id }: Member): Place => ({ scope: "user", owner_id: id });
  const organisation = ({ org_id }: Member): Place => ({ scope: "org", owner_id: org_id });
  const folder = (c: Context<Env>): Place => ({
    scope: "project",
    owner_id: visibleFolder(store, c.var.member, c.req.param("folder") ?? "").id,
  });

  const add = async (c: Context<Env>, place: Place) => {
    const term = await readBody(c, termSchema);
    if (termsOf(place).some((known) => known.term === term.term)) throw conflict();
    return c.json<AnswerTo<typeof addMyGlossaryTerm>>(
      view(store.terms.put({ id: newId(), org_id: c.var.member.org_id, ...place, ...term })),
    );
  };

  /** The term, if the member may change it. */
  const ownTerm = (c: Context<Env>): GlossaryTerm => {
    const { member } = c.var;
    const term = found(store.terms.get(c.req.param("id") ?? ""));
    if (term.scope === "project") {
      visibleFolder(store, member, term.owner_id);
    } else if (term.scope === "org") {
      if (term.org_id !== member.org_id) throw notFound();
      if (member.role !== "admin") throw forbidden();
    } else if (term.owner_id !== member.id) {
      throw notFound();
    }
    return term;
  };

  return {
    seed: () => seedGlossary(service),

    routes(api) {
      api.get("/glossary/me", (c) => {
        const { member } = c.var;
        return c.json<AnswerTo<typeof getMyGlossary>>({
          terms: [...termsOf(mine(member)), ...termsOf(organisation(member))].map(view),
        });
      });
      api.post("/glossary/me", (c) => add(c, mine(c.var.member)));

      api.get("/glossary/projects/:folder", (c) =>
        c.json<AnswerTo<typeof getProjectGlossary>>({
          terms: [...termsOf(folder(c)), ...termsOf(organisation(c.var.member))].map(view),
        }),
      );
      api.post("/glossary/projects/:folder", (c) => add(c, folder(c)));

      api.get("/glossary/org", (c) =>
        c.json<AnswerTo<typeof getOrgGlossary>>({ terms: termsOf(organisation(c.var.member)).map(view) }),
      );
      api.post("/glossary/org", (c) => {
        if (c.var.member.role !== "admin") throw forbidden();
        return add(c, organisation(c.var.member));
      });

      /** What serves one meeting: the nearer scope wins where two know the same term. */
      api.get("/glossary/sessions/:id", (c) => {
        const { id, project_id } = visibleMeeting(store, c.var.member, c.req.param("id"));
        const places: Place[] = [
          { scope: "session", owner_id: id },
          { scope: "project", owner_id: project_id },
          organisation(c.var.member),
        ];
        const byTerm = new Map<string, GlossaryTerm>();
        for (const term of places.flatMap(termsOf)) if (!byTerm.has(term.term)) byTerm.set(term.term, term);
        return c.json<AnswerTo<typeof getSessionGlossary>>({ terms: [...byTerm.values()].map(view) });
      });

      api.patch("/glossary/:id", async (c) => {
        const term = ownTerm(c);
        const change = await readBody(c, termSchema);
        if (termsOf(term).some((known) => known.id !== term.id && known.term === change.term))
          throw conflict();
        return c.json<AnswerTo<typeof updateGlossaryTerm>>(view(Object.assign(term, change)));
      });

      api.delete("/glossary/:id", (c) => {
        store.terms.remove(ownTerm(c).id);
        return c.json({});
      });
    },
  };
}
