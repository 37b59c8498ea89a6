import { requestGate } from "./request-gate";

/** The file is read as soon as the member has said where it goes. */
const ADDRESS_LIVES_MS = 10 * 60_000;
/** The shell hears of a file a moment after the page has given it away. */
const TAKEN_WITHIN_MS = 500;

/**
 * Within the press that asked for it: the application saves nothing that nobody asked for. Like a request, a file waits
 * while the shell takes nothing from the page.
 */
export function saveFile(name: string, file: Blob): void {
  void requestGate.pass(async () => {
    const link = document.createElement("a");
    link.href = URL.createObjectURL(file);
    link.download = name;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), ADDRESS_LIVES_MS);
    await new Promise((resolve) => setTimeout(resolve, TAKEN_WITHIN_MS));
  });
}
