/** Answers whether Back or Forward ends with this handler: then nobody after it learns of the step. */
export type PopStateHandler = (event: PopStateEvent) => boolean;

/**
 * Who is asked about a step through the history before the router follows it. A phone screen closes before any
 * guard asks, and a guard asks before the page is gone.
 *
 * Listeners of the window run in the order they were added, whatever phase they name. So the router adds the only
 * listener whose order matters, and everybody else takes a stage here.
 */
const stages = { layers: new Set<PopStateHandler>(), guards: new Set<PopStateHandler>() };

export function onPopState(stage: keyof typeof stages, handler: PopStateHandler): () => void {
  stages[stage].add(handler);
  return () => {
    stages[stage].delete(handler);
  };
}

/** Stops the event when a handler has taken it. */
export function isPopStateTaken(event: PopStateEvent): boolean {
  const taken = [...stages.layers, ...stages.guards].some((handler) => handler(event));
  if (taken) event.stopImmediatePropagation();
  return taken;
}
