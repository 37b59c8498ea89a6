import { render } from "@testing-library/react";
import { expect, test } from "vitest";
import { CutName } from "./cut-name";

test.each([
  ["Website Relaunch — 2027-01-02", "2027-01-02"],
  ["Website Relaunch — 2027-01-02 10:30", "2027-01-02 10:30"],
  ["Website Relaunch — Jan 2, 2027", "2027"],
  ["製造ライン改善 第14回", "第14回"],
  ["取引先ヒアリング（第2回・現地）", "（第2回・現地）"],
  ["展示会のふりかえりと、来場者への連絡の分担", null],
])("of %s the end stays that tells it apart", (name, end) => {
  const { container } = render(<CutName>{name}</CutName>);
  expect(container.querySelector(".flex-none")?.textContent ?? null).toBe(end);
  expect(container.textContent).toBe(name);
});
