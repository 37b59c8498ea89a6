import type { KeptOwner, KeptRecorder } from "../../kept-here/kept-database";
import { readRows } from "../../kept-here/read-kept";
import { writeKept } from "../../kept-here/write-kept";

/** Without an owner nothing of it is kept on this computer. */
export type Recorder = Pick<KeptRecorder, "sessionId" | "recorderId"> & Partial<KeptOwner>;

const isKept = (recorder: Recorder): recorder is Recorder & KeptOwner => recorder.userId !== undefined;

/** Those of this page that still record. */
const ownRecorders = new Set<string>();

export const isRecording = ({ recorderId }: Recorder): boolean => ownRecorders.has(recorderId);

/** Notes it on this computer, in case the page is killed. */
export function holdRecorder(recorder: Recorder): void {
  if (!isKept(recorder) || isRecording(recorder)) return;
  const { sessionId, recorderId, userId, orgId } = recorder;
  ownRecorders.add(recorderId);
  const note = { sessionId, recorderId, userId, orgId, keptAt: Date.now() };
  void writeKept((stores) => [stores.objectStore("recorders").put(note)]);
}

/** Nobody records with it any more, and the service may not know that yet. */
export const loseRecorder = ({ recorderId }: Recorder): void => void ownRecorders.delete(recorderId);

/** The service has it back. */
export function forgetRecorder(recorder: Recorder): void {
  if (!isKept(recorder)) return;
  const { sessionId, recorderId } = recorder;
  ownRecorders.delete(recorderId);
  void writeKept((stores) => [stores.objectStore("recorders").delete([sessionId, recorderId])]);
}

/** Those that the service still waits for, though nobody records with them: most are of killed pages. */
export async function findLostRecorders({ userId, orgId }: KeptOwner): Promise<Recorder[]> {
  const recorders = (await readRows("recorders")) ?? [];
  return recorders.filter((kept) => kept.userId === userId && kept.orgId === orgId && !isRecording(kept));
}
