type RecordChange<Stored> =
  /** An earlier request of this page had arrived after all: only its answer was lost. */
  | { by: "us"; stored: Stored }
  | { by: "others"; stored: Stored }
  /** What the service has now could not be read. */
  | { by: "unknown"; error: unknown };

/**
 * For whoever saves and is refused because the service has something newer. What is stored is read anew: nobody should
 * be in conflict with oneself.
 */
export async function whoChangedIt<Stored>(
  read: () => Promise<Stored>,
  isOurs: (stored: Stored) => boolean,
): Promise<RecordChange<Stored>> {
  try {
    const stored = await read();
    return { by: isOurs(stored) ? "us" : "others", stored };
  } catch (error) {
    return { by: "unknown", error };
  }
}
