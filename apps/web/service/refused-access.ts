const listeners = new Set<() => void>();

/** The service has refused something that the member may not do: perhaps they may do nothing here any more. */
export function noteRefusedAccess(): void {
  for (const listener of [...listeners]) listener();
}

export function onRefusedAccess(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
