/** Marks the tick of an entry, which whoever goes through the list by keyboard presses next. */
export const tickOf = (id: string) => ({ "data-tick": id });

/** Before a row goes: to the next tick, or to the one before where it was the last. */
export function focusNeighbour(id: string): void {
  const ticks = [...document.querySelectorAll<HTMLElement>("[data-tick]")];
  const index = ticks.findIndex(({ dataset }) => dataset.tick === id);
  (ticks[index + 1] ?? ticks[index - 1])?.focus();
}
