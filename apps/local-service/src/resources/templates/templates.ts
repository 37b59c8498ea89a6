import { createHash } from "node:crypto";
import { isDeepStrictEqual } from "node:util";
import {
  type createMyTemplate,
  type draftTemplateFromNotes,
  type getDraftFromNotesCapability,
  type listMinutesTemplates,
  type listMyTemplates,
  type setFolderDefaultTemplate,
  type setMyDefaultTemplate,
  type setTemplateFavorite,
  TEMPLATE_NAME_MAX_LENGTH,
  TEMPLATE_NOTES_MAX_BYTES,
  type updateMyTemplate,
  WRITING_GUIDANCE_MAX_LENGTH,
} from "@rurove/api-client/resources/templates";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { z } from "zod";
import { isNotesFile, readNotes, UnreadableNotes } from "../../documents/read-notes";
import { seedTemplates } from "../../example/templates";
import { payCredits, requireCredits, requireSeat, TEMPLATE_CREDITS } from "../../rules/people/allowance";
import { visibleFolder } from "../../rules/rights";
import { PRESET_OUTLINES } from "../../rules/templates/preset-outlines";
import { previewOf } from "../../rules/templates/preset-previews";
import { isUsableTemplate } from "../../rules/templates/template-content";
import { templateFromNotes } from "../../rules/templates/template-from-notes";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, forbidden, found, invalid, Refusal, unprocessable } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Folder } from "../../store/records/folders";
import type { Member } from "../../store/records/people";
import { type MinutesTemplate, PRESETS, type Preset, type TemplateKey } from "../../store/records/templates";

const name = z.string().trim().min(1).max(TEMPLATE_NAME_MAX_LENGTH);
const writing_guidance = z
  .string()
  .max(WRITING_GUIDANCE_MAX_LENGTH)
  .nullish()
  .transform((text) => text?.trim() || null);
const preset = z.enum(PRESETS);
const templateKey = z.union([z.object({ personal_template_id: z.string() }), z.object({ preset })]);

/** Changes whenever a new build brings another text. */
const revisionOf = (content: string): string =>
  createHash("sha256").update(content).digest("hex").slice(0, 12);

const isSame = (a: TemplateKey, b: TemplateKey): boolean =>
  "preset" in a
    ? "preset" in b && a.preset === b.preset
    : "personal_template_id" in b && a.personal_template_id === b.personal_template_id;

/** What the minutes look like: the service's presets, the organisation's templates and the member's own. */
export function createTemplates(service: Service): Resource {
  const { store } = service;

  const view = ({ id, name, preset, content, writing_guidance, updated_at }: MinutesTemplate) => ({
    id,
    name,
    preset,
    content,
    writing_guidance,
    updated_at,
  });

  const own = (member: Member): MinutesTemplate[] =>
    store.templates
      .where(({ member_id }) => member_id === member.id)
      .sort((a, b) => b.updated_at.localeCompare(a.updated_at));
  const ofOrganisation = ({ org_id }: Member): MinutesTemplate[] =>
    store.templates.where((template) => template.org_id === org_id && template.member_id === null);
  const ownTemplate = (member: Member, id: string): MinutesTemplate =>
    found(own(member).find((template) => template.id === id));

  /** Refuses keys of templates that the member can't use. */
  const usable = (member: Member, key: TemplateKey): TemplateKey => {
    if ("personal_template_id" in key) {
      found([...own(member), ...ofOrganisation(member)].find(({ id }) => id === key.personal_template_id));
    }
    return key;
  };

  const presetOf = (key: TemplateKey): Preset =>
    "preset" in key ? key.preset : (store.templates.get(key.personal_template_id)?.preset ?? "standard");
  const templateIdOf = (key: TemplateKey | null | undefined): string | null =>
    key && "personal_template_id" in key ? key.personal_template_id : null;

  const catalog = (member: Member, folder: Folder | null, locale: Locale = "ja") => {
    const organisation = found(store.organisations.get(member.org_id)).default_template;
    const choices = [
      ["user", member.default_template],
      ["folder", folder?.default_template],
      ["org", organisation],
    ] as const;
    const [effective_source, effective] = choices.find(([, key]) => key) ?? choices[2];
    const personal = member.default_template;
    return {
      presets: PRESETS.map((key) => ({
        key,
        revision: revisionOf(PRESET_OUTLINES[key]),
        content: previewOf(key, locale),
      })),
      defaults: {
        user: {
          personal_template_id: templateIdOf(personal),
          preset: personal && "preset" in personal ? personal.preset : null,
        },
        org: presetOf(organisation),
        org_template_id: templateIdOf(organisation),
        ...(folder && {
          folder: folder.default_template && presetOf(folder.default_template),
          folder_template_id: templateIdOf(folder.default_template),
        }),
        effective: presetOf(effective ?? organisation),
        effective_source,
        effective_personal_template_id: templateIdOf(effective),
      },
      org_templates: ofOrganisation(member).map(view),
      favorites: member.favourite_templates,
      last_used: (folder && member.last_template[folder.id]) ?? null,
      permissions: folder ? { can_manage_folder: folder.owner_id === member.user_id } : {},
    };
  };

  const checked = (content: string, of: Preset): string => {
    if (!isUsableTemplate(content, of)) throw unprocessable(undefined, { type: "content" });
    return content;
  };

  return {
    seed: () => seedTemplates(service),

    routes(api) {
      const base = "/templates/minutes";

      api.get(base, (c) => {
        const { project_id, preview_locale } = readQuery(
          c,
          z.object({ project_id: z.string().optional(), preview_locale: z.enum(LOCALES).optional() }),
        );
        return c.json<AnswerTo<typeof listMinutesTemplates>>(
          catalog(
            c.var.member,
            project_id ? visibleFolder(store, c.var.member, project_id) : null,
            preview_locale,
          ),
        );
      });

      api.get(`${base}/me`, (c) => c.json<AnswerTo<typeof listMyTemplates>>(own(c.var.member).map(view)));

      api.post(`${base}/me`, async (c) => {
        const { member } = c.var;
        const template = await readBody(
          c,
          z.object({
            name,
            preset,
            content: z.string(),
            writing_guidance,
            request_id: z.string().min(1).optional(),
          }),
        );
        checked(template.content, template.preset);
        const { request_id } = template;
        const known = request_id && own(member).find((other) => other.request_id === request_id);
        if (known) {
          if (!isDeepStrictEqual({ ...known, ...template }, { ...known })) throw conflict();
          return c.json<AnswerTo<typeof createMyTemplate>>(view(known));
        }
        const { id: member_id, org_id } = member;
        return c.json<AnswerTo<typeof createMyTemplate>>(
          view(store.templates.put({ id: newId(), member_id, org_id, ...template, updated_at: now() })),
        );
      });

      api.patch(`${base}/me/default`, async (c) => {
        const { member } = c.var;
        const body = await readBody(
          c,
          z.object({ preset: preset.optional(), personal_template_id: z.string().optional() }),
        );
        const { personal_template_id } = body;
        if (personal_template_id) member.default_template = usable(member, { personal_template_id });
        else member.default_template = body.preset ? { preset: body.preset } : null;
        return c.json<AnswerTo<typeof setMyDefaultTemplate>>(catalog(member, null));
      });

      api.put(`${base}/me/:id`, async (c) => {
        const template = ownTemplate(c.var.member, c.req.param("id"));
        const change = await readBody(c, z.object({ name, content: z.string(), writing_guidance }));
        checked(change.content, template.preset);
        return c.json<AnswerTo<typeof updateMyTemplate>>(
          view(Object.assign(template, change, { updated_at: now() })),
        );
      });

      api.delete(`${base}/me/:id`, (c) => {
        const { member } = c.var;
        const { id } = ownTemplate(member, c.req.param("id"));
        const key = { personal_template_id: id };
        store.templates.remove(id);
        member.favourite_templates = member.favourite_templates.filter((other) => !isSame(other, key));
        member.last_template = Object.fromEntries(
          Object.entries(member.last_template).filter(([, other]) => !isSame(other, key)),
        );
        if (templateIdOf(member.default_template) === id) member.default_template = null;
        return c.json({});
      });

      api.put(`${base}/favorites`, async (c) => {
        const { member } = c.var;
        const { favorite, ...key } = await readBody(
          c,
          z.intersection(templateKey, z.object({ favorite: z.boolean() })),
        );
        const others = member.favourite_templates.filter((other) => !isSame(other, key));
        member.favourite_templates = favorite ? [...others, usable(member, key)] : others;
        return c.json<AnswerTo<typeof setTemplateFavorite>>({ favorites: member.favourite_templates });
      });

      api.patch(`${base}/folders/:id/default`, async (c) => {
        const { member } = c.var;
        const folder = visibleFolder(store, member, c.req.param("id"));
        if (folder.owner_id !== member.user_id) throw forbidden();
        const body = await readBody(
          c,
          z.object({ preset: preset.nullable(), template_id: z.string().nullish() }),
        );
        if (body.preset) folder.default_template = { preset: body.preset };
        else if (!body.template_id) folder.default_template = null;
        else {
          // Everybody in the folder uses it, so it can't be one member's own.
          const shared = ofOrganisation(member).find(({ id }) => id === body.template_id);
          folder.default_template = { personal_template_id: found(shared).id };
        }
        // It is for the next meetings, so what was used in earlier ones no longer comes before it.
        for (const { last_template } of store.members.where(({ org_id }) => org_id === member.org_id))
          delete last_template[folder.id];
        return c.json<AnswerTo<typeof setFolderDefaultTemplate>>(catalog(member, folder));
      });

      api.get(`${base}/from-notes-capability`, (c) =>
        c.json<AnswerTo<typeof getDraftFromNotesCapability>>({
          enabled: true,
          reason: service.incidents.has("template_from_notes") ? "incident" : null,
        }),
      );

      api.post(`${base}/me/standard/draft-from-notes`, async (c) => {
        requireSeat(c.var.member);
        requireCredits(c.var.member);
        refuseWhilePaused(service, "template_from_notes");
        const form = await c.req.formData().catch(() => {
          throw invalid({ type: "form" });
        });
        const file = form.get("file");
        if (!(file instanceof File)) throw invalid({ type: "missing", loc: ["file"] });
        if (file.size > TEMPLATE_NOTES_MAX_BYTES)
          throw new Refusal(413, "too_large", "The file is too large");
        if (!isNotesFile(file.name)) throw new Refusal(415, "unsupported_type", "Unknown kind of file");
        if (form.get("expected_revision") !== revisionOf(PRESET_OUTLINES.standard)) throw conflict();

        const bytes = new Uint8Array(await file.arrayBuffer());
        const digest = createHash("sha256").update(bytes).digest("hex");
        const request = {
          scope: c.var.member.id,
          key: String(form.get("request_id")),
          body: [file.name, digest],
        };
        const answer = await service.answerOnce(request, async () => {
          const lines = await readNotes(file.name, bytes).catch((error) => {
            throw error instanceof UnreadableNotes ? invalid({ type: "unreadable", loc: ["file"] }) : error;
          });
          payCredits(c.var.member, TEMPLATE_CREDITS);
          return { content: templateFromNotes(lines) };
        });
        return c.json<AnswerTo<typeof draftTemplateFromNotes>>(answer);
      });
    },
  };
}
