import { expect, test } from "vitest";
import {
  type FolderOption,
  PERSONAL_FOLDER_ID,
  pickFolderId,
  withPersonalFolderFirst,
} from "./folder-choice";

const team: FolderOption = { id: "team", name: "Team", kind: "shared" };
const own: FolderOption = { id: "own", name: "", kind: "personal" };

test.each([
  [[team, own], "team", null, "team"],
  [[team, own], "deleted", "team", "team"],
  [[team, own], "deleted", "deleted", "own"],
  [[team, own], PERSONAL_FOLDER_ID, "team", "own"],
  [[], null, null, PERSONAL_FOLDER_ID],
])("%# a meeting always has a folder", (folders, wanted, preferred, chosen) => {
  expect(pickFolderId(withPersonalFolderFirst(folders, "Mine"), wanted, preferred)).toBe(chosen);
});
