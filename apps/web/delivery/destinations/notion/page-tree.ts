import type { DestinationTarget } from "@rurove/api-client/resources/minutes-destinations";

/** Pages and databases as they stand in each other. One whose page isn't shared stands at the top. */
export function createPageTree(targets: readonly DestinationTarget[]) {
  const byId = new Map(targets.map((target) => [target.id, target]));
  const parentOf = (id: string | null) => byId.get(byId.get(id ?? "")?.parent_id ?? "") ?? null;
  return {
    has: (id: string) => byId.has(id),
    parentOf,
    childrenOf: (id: string | null) => targets.filter((target) => (parentOf(target.id)?.id ?? null) === id),
    /** From the top down to the page itself */
    wayTo(id: string | null): DestinationTarget[] {
      const way: DestinationTarget[] = [];
      // Pages that stand in each other lead round in a circle.
      for (let at = byId.get(id ?? ""); at && !way.includes(at); at = parentOf(at.id) ?? undefined)
        way.unshift(at);
      return way;
    },
  };
}

export const isPage = ({ id }: Pick<DestinationTarget, "id">): boolean => id.startsWith("page:");
