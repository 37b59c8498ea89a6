import { expect, test } from "vitest";
import { createPageTree } from "./page-tree";

const page = (id: string, parent_id: string | null) => ({ id, label: id, parent_id });

test("pages whose parent isn't shared stand at the top, and a circle of pages ends", () => {
  const tree = createPageTree([
    page("lone", "hidden"),
    page("child", "lone"),
    page("a", "b"),
    page("b", "a"),
  ]);
  expect(tree.childrenOf(null).map(({ id }) => id)).toEqual(["lone"]);
  expect(tree.wayTo("child").map(({ id }) => id)).toEqual(["lone", "child"]);
  expect(tree.wayTo("a").map(({ id }) => id)).toEqual(["b", "a"]);
});
