import type { KeptOwner, KeptRecorder } from "../../kept-here/kept-database";
import { readRows } from "../../kept-here/read-kept";
import { writeKept } from "../../kept-here/write-kept";

export type Recorder = Pick<KeptRecorder, "sessionId" | "recorderId">;

/** Those of this page that still record. */
const ownRecorders = new Set<string>();

export const isRecording = ({ recorderId }: Recorder): boolean => ownRecorders.has(recorderId);

/** Notes it on this computer, in case the page is killed. */
export function holdRecorder({ sessionId, recorderId }: Recorder, owner: KeptOwner | undefined): void {
  if (!owner || ownRecorders.has(recorderId)) return;
  ownRecorders.add(recorderId);
  const { userId, orgId } = owner;
  const note = { sessionId, recorderId, userId, orgId, keptAt: Date.now() };
  void writeKept((stores) => [stores.objectStore("recorders").put(note)]);
}

/** Nobody records with it any more, and the service may not know that yet. */
export const loseRecorder = ({ recorderId }: Recorder): void => void ownRecorders.delete(recorderId);

/** The service has it back. */
export function forgetRecorder({ sessionId, recorderId }: Recorder): void {
  ownRecorders.delete(recorderId);
  void writeKept((stores) => [stores.objectStore("recorders").delete([sessionId, recorderId])]);
}

/** Those that the service still waits for, though nobody records with them: most are of killed pages. */
export async function findLostRecorders({ userId, orgId }: KeptOwner): Promise<Recorder[]> {
  const recorders = (await readRows("recorders")) ?? [];
  return recorders.filter((kept) => kept.userId === userId && kept.orgId === orgId && !isRecording(kept));
}
