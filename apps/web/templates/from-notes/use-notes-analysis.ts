import { getMyQuota } from "@rurove/api-client/resources/member";
import { draftTemplateFromNotes, listMinutesTemplates } from "@rurove/api-client/resources/templates";
import { useEffect, useRef, useState } from "react";
import { newRequestId } from "../../lib/request-id";
import { mayHaveArrived } from "../../saving/send-once";
import { changed } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { analysisProblem } from "./notes-file";

/** When the second and the third message tell what the AI does, in ms */
const STEPS = [4000, 12_000];

async function readNotes(file: File, requestId: string): Promise<string> {
  const client = getApiClient();
  const { presets } = await listMinutesTemplates(client);
  const standard = presets.find(({ key }) => key === "standard");
  if (!standard) throw new Error("There is no standard template");
  const { content } = await draftTemplateFromNotes(client, {
    owner: "me",
    file,
    expectedRevision: standard.revision,
    requestId,
  });
  return content;
}

/** Has the AI read a file. An answer that comes after the dialog has gone is dropped. */
export function useNotesAnalysis(onRead: (content: string, file: File) => void) {
  const [step, setStep] = useState<number | null>(null);
  const [problem, setProblem] = useState<ReturnType<typeof analysisProblem> | null>(null);
  const isGone = useRef(false);
  /** Nobody knows whether the AI has read it: asked for once more as the same wish, it costs nothing again. */
  const unanswered = useRef<{ file: File; requestId: string }>(null);
  const isReading = step !== null;
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);
  useEffect(() => {
    if (!isReading) return;
    const timers = STEPS.map((delay, index) => setTimeout(() => setStep(index + 1), delay));
    return () => timers.forEach(clearTimeout);
  }, [isReading]);

  return {
    /** 0 to 2 while the AI reads */
    step,
    isReading,
    problem,
    setProblem,
    async read(file: File) {
      if (isReading) return;
      setStep(0);
      setProblem(null);
      const wish =
        unanswered.current?.file === file ? unanswered.current : { file, requestId: newRequestId() };
      unanswered.current = null;
      try {
        const content = await readNotes(file, wish.requestId);
        if (!isGone.current) onRead(content, file);
      } catch (error) {
        if (mayHaveArrived(error)) unanswered.current = wish;
        if (!isGone.current) setProblem(analysisProblem(error));
      }
      // Even one that came to nothing may have cost something.
      changed(getMyQuota);
      if (!isGone.current) setStep(null);
    },
  };
}
