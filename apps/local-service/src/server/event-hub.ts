/** Tells listeners of one thing what happens to it. */
export function createEventHub<Event>() {
  const listeners = new Map<string, Set<(event: Event) => void>>();
  return {
    listen(id: string, listener: (event: Event) => void): () => void {
      const others = listeners.get(id) ?? new Set();
      listeners.set(id, others.add(listener));
      return () => others.delete(listener);
    },
    tell(id: string, event: Event): void {
      for (const listener of listeners.get(id) ?? []) listener(event);
    },
    count: (id: string): number => listeners.get(id)?.size ?? 0,
  };
}
export type EventHub<Event> = ReturnType<typeof createEventHub<Event>>;
