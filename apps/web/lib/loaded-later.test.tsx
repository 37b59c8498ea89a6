import { act, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { loadedLater, readLaterScripts } from "./loaded-later";

const script = { default: ({ text }: { text: string }) => <p>{text}</p> };

test("what has been read before is there at once", async () => {
  const Search = loadedLater(async () => script);
  readLaterScripts();
  await act(async () => {});
  render(<Search text="search" />);
  screen.getByText("search");
});

test("a script that couldn't be read is read again the next time", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const load = vi.fn(async () => script).mockRejectedValueOnce(new Error("An update replaces it."));
  const Search = loadedLater(load);
  render(<Search text="search" />);
  await expect(act(async () => {})).rejects.toThrow("An update replaces it.");
  render(<Search text="search" />);
  await screen.findByText("search");
});
