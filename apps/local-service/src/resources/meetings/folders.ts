import {
  type addProjectMember,
  type createProject,
  type ensurePersonalProject,
  FOLDER_COLORS,
  FOLDER_CONTEXT_MAX_LENGTH,
  FOLDER_NAME_MAX_LENGTH,
  type getProject,
  type listProjectCandidates,
  type listProjects,
  type ProjectDetail,
  type setProjectDefaultContext,
} from "@rurove/api-client/resources/projects";
import { z } from "zod";
import { seedFolders } from "../../example/folders";
import { newFolder, personalFolder } from "../../rules/meetings/folders";
import { isInFolder, visibleFolder, visibleFolders } from "../../rules/rights";
import { stopSharesOf } from "../../rules/sharing/share-state";
import { timeZoneOf } from "../../rules/time-zone";
import { readBody } from "../../server/read-body";
import { conflict, forbidden, found, notFound } from "../../server/refusal";
import { memberOf } from "../../server/session";
import type { AnswerTo, Resource, Service } from "../../service";
import { dayIn } from "../../store/clock";
import type { Folder } from "../../store/records/folders";
import type { Member } from "../../store/records/people";

export function createFolders(service: Service): Resource {
  const { store } = service;

  const isActive = (org_id: string, user_id: string): boolean =>
    memberOf(store, { org_id, user_id })?.state === "active";

  const user = (user_id: string) => {
    const { display_name, email } = found(store.users.get(user_id));
    return { user_id, display_name, email };
  };
  const folderMember = (folder: Folder, user_id: string) => ({
    ...user(user_id),
    is_owner: user_id === folder.owner_id,
  });

  const meetingsOf = (folder: Folder) =>
    store.meetings.where((meeting) => meeting.project_id === folder.id && !meeting.deleted);

  const summary = (folder: Folder) => {
    const meetings = meetingsOf(folder);
    const last = meetings
      .map(({ created_at }) => created_at)
      .sort()
      .at(-1);
    return {
      id: folder.id,
      name: folder.name,
      kind: folder.kind,
      member_count: folder.member_ids.length,
      session_count: meetings.length,
      last_session_on: last ? dayIn(timeZoneOf(store, folder), last) : null,
    };
  };

  const detail = (folder: Folder, member: Member): ProjectDetail => ({
    id: folder.id,
    name: folder.name,
    kind: folder.kind,
    color: folder.color,
    default_context: folder.default_context,
    members: folder.member_ids.map((id) => folderMember(folder, id)),
    my_role: folder.owner_id === member.user_id ? "owner" : "member",
    session_count: meetingsOf(folder).length,
    created_on: dayIn(timeZoneOf(store, folder), folder.created_at),
    created_by_name: store.users.get(folder.created_by)?.display_name ?? null,
    created_by_left: !isActive(folder.org_id, folder.created_by),
  });

  const ownFolder = (member: Member, id: string): Folder => {
    const folder = visibleFolder(store, member, id);
    if (folder.owner_id !== member.user_id) throw forbidden();
    return folder;
  };

  return {
    seed: () => seedFolders(service),

    routes(api) {
      api.get("/projects", (c) => {
        const { member } = c.var;
        const folders = visibleFolders(store, member);
        folders.sort(
          (a, b) =>
            Number(b.kind === "personal") - Number(a.kind === "personal") ||
            a.name.localeCompare(b.name, "ja"),
        );
        return c.json<AnswerTo<typeof listProjects>>({
          projects: folders.map(summary),
          can_create: member.can_create_folders,
          preference_scope: `${member.org_id}.${member.user_id}`,
        });
      });

      api.post("/projects", async (c) => {
        if (!c.var.member.can_create_folders) throw forbidden();
        const body = await readBody(
          c,
          z.object({ name: z.string().trim().min(1).max(FOLDER_NAME_MAX_LENGTH) }),
        );
        return c.json<AnswerTo<typeof createProject>>(
          summary(store.folders.put(newFolder(c.var.member, body))),
        );
      });

      api.post("/projects/personal", (c) =>
        c.json<AnswerTo<typeof ensurePersonalProject>>(summary(personalFolder(store, c.var.member))),
      );

      api.get("/projects/:id", (c) =>
        c.json<AnswerTo<typeof getProject>>(
          detail(visibleFolder(store, c.var.member, c.req.param("id")), c.var.member),
        ),
      );

      api.delete("/projects/:id", (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        if (folder.kind === "personal") throw forbidden();
        if (folder.has_held_meetings) throw conflict();
        store.folders.remove(folder.id);
        return c.json({});
      });

      api.put("/projects/:id/color", async (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        folder.color = (await readBody(c, z.object({ color: z.enum(FOLDER_COLORS).nullable() }))).color;
        return c.json({});
      });

      api.put("/projects/:id/default-context", async (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        const { context } = await readBody(
          c,
          z.object({ context: z.string().trim().max(FOLDER_CONTEXT_MAX_LENGTH).nullable() }),
        );
        folder.default_context = context || null;
        return c.json<AnswerTo<typeof setProjectDefaultContext>>({ context: folder.default_context });
      });

      api.get("/projects/:id/candidates", (c) => {
        const folder = visibleFolder(store, c.var.member, c.req.param("id"));
        const candidates = store.members
          .where(
            (member) =>
              member.org_id === folder.org_id && member.state === "active" && !isInFolder(folder, member),
          )
          .map(({ user_id }) => user(user_id));
        return c.json<AnswerTo<typeof listProjectCandidates>>({ candidates });
      });

      api.post("/projects/:id/members", async (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        if (folder.kind === "personal") throw forbidden();
        const { user_id } = await readBody(c, z.object({ user_id: z.string() }));
        if (!isActive(folder.org_id, user_id)) throw notFound();
        if (!folder.member_ids.includes(user_id)) folder.member_ids.push(user_id);
        return c.json<AnswerTo<typeof addProjectMember>>(folderMember(folder, user_id));
      });

      api.delete("/projects/:id/members/:user", (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        const user_id = found(folder.member_ids.find((id) => id === c.req.param("user")));
        if (user_id === folder.owner_id) throw conflict();
        folder.member_ids = folder.member_ids.filter((id) => id !== user_id);
        stopSharesOf(store, { user_id, org_id: folder.org_id }, folder);
        return c.json({});
      });

      api.put("/projects/:id/owner", async (c) => {
        const folder = ownFolder(c.var.member, c.req.param("id"));
        if (folder.kind === "personal") throw forbidden();
        const { user_id } = await readBody(c, z.object({ user_id: z.string() }));
        if (!isActive(folder.org_id, user_id)) throw conflict("folder_owner.not_active");
        if (!folder.member_ids.includes(user_id)) folder.member_ids.push(user_id);
        folder.owner_id = user_id;
        return c.json({});
      });
    },
  };
}
