/** What the page may tell about the saving of the meeting's sound. */
export interface AudioPersistenceStatus {
  state: "recording" | "uploading" | "saved" | "error" | "unavailable";
  /** Held here until the service has confirmed them. */
  pendingBytes: number;
  /** So much is held that it deserves to be told. */
  isLate?: true;
  /** Lost: neither the memory nor the disk had room for them. */
  missingSamples: number;
  /** While the last parts are sent; once committed, the service needs this computer no more. */
  delivery?: { total: number; remaining: number; committed: boolean };
  /** Why the sound is not saved at all. */
  reason?: "recording_unavailable" | "disabled";
}
