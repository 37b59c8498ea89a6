import { expect, test } from "vitest";
import { createLeftSaves } from "./left-saves";

const texts = { saved: "saved", failed: "failed" };

/** An editor whose saves end when the test says so. */
const createEditor = (name: string) => {
  const ends: ((isSaved: boolean) => void)[] = [];
  const save = () => new Promise<boolean>((resolve) => ends.push(resolve));
  return {
    left: { kind: "template", editor: name, save, texts },
    end: (isSaved: boolean) => ends.pop()?.(isSaved),
  };
};

test("what fails after its editor was closed is told until another try succeeds", async () => {
  const saves = createLeftSaves();
  const { left, end } = createEditor("a");
  const first = saves.leave(left);
  end(false);
  await first;
  expect(saves.getState().failed).toEqual([left]);
  const second = saves.leave(left);
  expect(saves.getState().failed).toEqual([]);
  end(true);
  await second;
  expect(saves.getState()).toEqual({ underWay: [], failed: [], saved: left });
});

test("an editor that is open again tells by itself what comes of its save", async () => {
  const saves = createLeftSaves();
  const [one, other] = [createEditor("a"), createEditor("b")];
  const saving = saves.leave(one.left);
  void saves.leave(other.left);
  expect(saves.takeBack("template", (name) => name === "a")).toBe("a");
  one.end(false);
  await saving;
  expect(saves.getState()).toMatchObject({ underWay: [other.left], failed: [] });
});
