import { getMyQuota } from "@rurove/api-client/resources/member";
import { draftTemplateFromNotes, listMinutesTemplates } from "@rurove/api-client/resources/templates";
import { useEffect, useRef, useState } from "react";
import { newRequestId } from "../../lib/request-id";
import { changed } from "../../service/changed";
import { getApiClient } from "../../service/registry";
import { analysisProblem } from "./notes-file";

/** When the second and the third message tell what the AI does, in ms */
const STEPS = [4000, 12_000];

async function readNotes(file: File): Promise<string> {
  const client = getApiClient();
  const { presets } = await listMinutesTemplates(client);
  const standard = presets.find(({ key }) => key === "standard");
  if (!standard) throw new Error("There is no standard template");
  const { content } = await draftTemplateFromNotes(client, {
    owner: "me",
    file,
    expectedRevision: standard.revision,
    requestId: newRequestId(),
  });
  return content;
}

/** Has the AI read a file. An answer that comes after the dialog has gone is dropped. */
export function useNotesAnalysis(onRead: (content: string, file: File) => void) {
  const [step, setStep] = useState<number | null>(null);
  const [problem, setProblem] = useState<ReturnType<typeof analysisProblem> | null>(null);
  const isGone = useRef(false);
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
      try {
        const content = await readNotes(file);
        if (!isGone.current) onRead(content, file);
      } catch (error) {
        if (!isGone.current) setProblem(analysisProblem(error));
      }
      // Even one that came to nothing may have cost something.
      changed(getMyQuota);
      if (!isGone.current) setStep(null);
    },
  };
}
