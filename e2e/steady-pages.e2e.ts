import { expect, test } from "vitest";
import { openPage } from "../workbench/application/open-page";
import { movedButtons } from "./moved-buttons/moved-buttons";
import { useApplication } from "./use-application";

const app = useApplication();

test.each(["items", "items/saved", "folders", "meetings/new", "meetings/new?source=upload-audio"])(
  "whoever opens %s can press at once what they see, although answers are late",
  async (path) => {
    expect(await movedButtons(app, () => openPage(app.page, path), 300)).toEqual([]);
  },
);
