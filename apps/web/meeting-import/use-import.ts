import {
  IMPORTED_FILE_MAX_BYTES,
  importMeetingTranscript,
  uploadMeetingAudio,
} from "@rurove/api-client/resources/sessions";
import { useEffect, useState } from "react";
import { useLocale } from "use-intl";
import { useFolderFinder } from "../folder-choice/use-folder-finder";
import { newMeetingPath, reviewPath } from "../lib/paths";
import { useIsHere } from "../lib/use-is-here";
import { useTranslations } from "../messages";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { changeOf } from "../saving/change-texts";
import { sendChange } from "../saving/send-change";
import { underWay } from "../saving/under-way";
import { getApiClient } from "../service/registry";
import { leadOn } from "../transcribing/lead-on";
import { type ImportRefusal, importRefusal } from "./import-refusal";

export type ImportSource = "upload-audio" | "import-transcript";

const SENDERS = { "upload-audio": uploadMeetingAudio, "import-transcript": importMeetingTranscript };
/** Cut off with its session: the form is there again, and sends it. */
const LEFT_IMPORT = "import";
/** What a meeting is after a good import. */
const ARRIVED = ["transcribing", "stopped", "ready"];

interface ImportDetails {
  file: File;
  folderId: string;
  title: string;
  context: string;
  linkedId: string;
  /** Null: recognised by the service */
  language: string | null;
}

interface ImportOptions {
  /** What a page that is opened again still has to say */
  keptRefusal: ImportRefusal | null;
  onArrived: (file: File) => void;
  /** The form is to be there when the member comes back. Also called when the page has gone meanwhile. */
  onLost: (refusal: ImportRefusal) => void;
}

/** Sends a file and leads to the meeting that it has become. */
export function useImport(source: ImportSource, { keptRefusal, onArrived, onLost }: ImportOptions) {
  const locale = useLocale();
  const t = useTranslations("common.fileImport");
  const minutes = useTranslations("common.sttMinutes");
  const incident = useTranslations("common.incident");
  const seat = useTranslations("orgAdmin.memberSeat");
  const findFolder = useFolderFinder();
  const isHere = useIsHere();
  const [phase, setPhase] = useState<"form" | "sending" | "arrived">("form");
  const [refusal, setRefusal] = useState(keptRefusal?.isSignedOut ? null : keptRefusal);
  useEffect(() => void underWay().takeBack(LEFT_IMPORT), []);
  useLeaveGuard(phase === "sending" ? "busy" : null);

  const fileProblem = (file: File): ImportRefusal | null => {
    if (file.size === 0) return { text: t("invalidFile") };
    return file.size > IMPORTED_FILE_MAX_BYTES ? { text: t("tooLarge") } : null;
  };

  async function send({ file, folderId, ...details }: ImportDetails): Promise<ImportRefusal | null> {
    const folder = await findFolder(getApiClient(), folderId);
    if (typeof folder !== "string") return folder;

    const form = new FormData();
    form.set("file", file);
    form.set("project_id", folder);
    form.set("title", details.title);
    if (details.context) form.set("context", details.context);
    if (details.linkedId) form.set("linked_session_id", details.linkedId);
    if (details.language) form.set("language", details.language);
    const startedAt = Date.now();
    try {
      const { id, status } = await sendChange(
        {
          of: LEFT_IMPORT,
          texts: changeOf(details.title || file.name),
          editor: { kind: LEFT_IMPORT, saving: null },
          send: (client) => SENDERS[source](client, form),
          ifLost: "tell",
        },
        isHere,
      );
      if (!ARRIVED.includes(status)) return { text: t("serviceError") };
      onArrived(file);
      setPhase("arrived");
      leadOn(newMeetingPath(locale), reviewPath(locale, id));
      return null;
    } catch (error) {
      return importRefusal(error, Date.now() - startedAt, { t, minutes, incident, seat });
    }
  }

  return {
    isSending: phase !== "form",
    refusal,
    refuse: setRefusal,
    /** Tells at once what can be told without sending it. */
    check: (file: File) => setRefusal(fileProblem(file)),
    async start(details: ImportDetails): Promise<void> {
      const problem = fileProblem(details.file);
      setRefusal(problem);
      if (problem) return;
      setPhase("sending");
      const outcome = await send(details);
      if (outcome?.mayHaveArrived || outcome?.isSignedOut) onLost(outcome);
      setRefusal(outcome);
      if (outcome) setPhase("form");
    },
  };
}
