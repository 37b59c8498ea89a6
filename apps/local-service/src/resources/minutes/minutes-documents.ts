import type {
  createMinutesDocument,
  getMinutesDocument,
  retryMinutesDocument,
} from "@rurove/api-client/resources/minutes-documents";
import type { Context } from "hono";
import { z } from "zod";
import { pdfDocument } from "../../documents/pdf-document";
import { wordDocument } from "../../documents/word-document";
import { plainMinutes } from "../../drafting/plain-minutes";
import { minutesVersion } from "../../rules/minutes-versions";
import { visibleMeeting } from "../../rules/rights";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, forbidden, found } from "../../server/refusal";
import { sendFile } from "../../server/send-file";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { SECOND } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Minutes } from "../../store/records/minutes";

const PREPARING_MS = SECOND;

interface PreparedDocument {
  id: string;
  minutes_id: string;
  revision: number;
  status: "preparing" | "ready" | "failed";
}

/** Word, Markdown and preview of a version; they are made ready before anybody presses a button. */
export function createMinutesDocuments({ store, later }: Service): Resource {
  const documents = new Map<string, PreparedDocument>();
  /** By meeting, set by a lever. */
  const troubles = new Map<string, { fail: number; seconds?: number }>();

  const version = (c: Context<Env>): Minutes => {
    const meeting = visibleMeeting(store, c.var.member, c.req.param("id") ?? "");
    return minutesVersion(store, meeting, Number(c.req.param("version")));
  };
  const document = (c: Context<Env>): PreparedDocument => {
    const prepared = found(documents.get(c.req.param("document") ?? ""));
    return found(prepared.minutes_id === version(c).id ? prepared : null);
  };
  const view = ({ id, status }: PreparedDocument) => ({ id, status });

  const prepare = (prepared: PreparedDocument, sessionId: string): void => {
    const trouble = troubles.get(sessionId);
    const fails = trouble !== undefined && trouble.fail > 0;
    if (fails) trouble.fail -= 1;
    prepared.status = "preparing";
    later(trouble?.seconds === undefined ? PREPARING_MS : trouble.seconds * SECOND, () => {
      prepared.status = fails ? "failed" : "ready";
    });
  };

  return {
    start() {
      documents.clear();
      troubles.clear();
    },

    routes(api) {
      const base = "/minutes/:id/versions/:version/document";

      api.post(base, (c) => {
        const { id, revision, session_id } = version(c);
        const known = [...documents.values()].find(
          (prepared) => prepared.minutes_id === id && prepared.revision === revision,
        );
        if (known) return c.json<AnswerTo<typeof createMinutesDocument>>(view(known));
        const prepared: PreparedDocument = { id: newId(), minutes_id: id, revision, status: "preparing" };
        documents.set(prepared.id, prepared);
        prepare(prepared, session_id);
        return c.json<AnswerTo<typeof createMinutesDocument>>(view(prepared));
      });

      api.get(`${base}/:document`, (c) => c.json<AnswerTo<typeof getMinutesDocument>>(view(document(c))));

      api.post(`${base}/:document/retry`, (c) => {
        const prepared = document(c);
        if (prepared.status === "failed") prepare(prepared, version(c).session_id);
        return c.json<AnswerTo<typeof retryMinutesDocument>>(view(prepared));
      });

      api.get(`${base}/:document/file`, async (c) => {
        const { fmt } = readQuery(c, z.object({ fmt: z.enum(["docx", "md", "preview", "copy"]) }));
        const minutes = version(c);
        if (document(c).status !== "ready") throw conflict();
        if (fmt !== "copy" && minutes.status !== "approved") throw forbidden();

        const text = plainMinutes(minutes.body_markdown, minutes.language);
        const name = `minutes-v${minutes.version}`;
        if (fmt === "docx") return sendFile(c, name, "docx", await wordDocument(minutes.title, text));
        if (fmt === "preview") return sendFile(c, name, "pdf", await pdfDocument(minutes.title, text));
        return sendFile(c, name, "md", text);
      });
    },

    levers(control) {
      control.post("/document", async (c) => {
        const { id, ...trouble } = await readBody(
          c,
          z.object({
            id: z.string(),
            fail: z.number().int().min(0).default(0),
            seconds: z.number().nonnegative().optional(),
          }),
        );
        troubles.set(found(store.meetings.get(id)).id, trouble);
        return c.json({});
      });
    },
  };
}
