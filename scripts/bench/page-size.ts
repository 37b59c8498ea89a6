import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";

/**
 * Of all that lives in the page, and of the words on it, in MB, with the number of its elements. Sound on its way to the service comes and goes, and what
 * the browser compiles of the page's code grows with how often it runs, not with what is said.
 */
export const measurePageSize = async (page: Page) => {
  const { transcriptTitle } = commonMessagesJa.live;
  const letters = await page.getByRole("region", { name: transcriptTitle }).textContent();
  const elements = await page.locator("*").count();
  const devtools = await page.context().newCDPSession(page);
  const pieces: string[] = [];
  devtools.on("HeapProfiler.addHeapSnapshotChunk", ({ chunk }) => pieces.push(chunk));
  // Counted one by one: the sum that the browser gives has megabytes in it that are only waiting to be thrown away.
  await devtools.send("HeapProfiler.takeHeapSnapshot", { reportProgress: false });
  await devtools.detach();
  const { snapshot, nodes, strings } = JSON.parse(pieces.join(""));
  const fields: string[] = snapshot.meta.node_fields;
  const type = fields.indexOf("type");
  const [name, size] = [fields.indexOf("name"), fields.indexOf("self_size")];
  const code = snapshot.meta.node_types[type].indexOf("code");
  const sound = strings.indexOf("system / JSArrayBufferData");
  let bytes = 0;
  for (let at = 0; at < nodes.length; at += fields.length)
    if (nodes[at + type] !== code && nodes[at + name] !== sound) bytes += nodes[at + size];
  return { page: bytes / 1024 ** 2, text: ((letters?.length ?? 0) * 2) / 1024 ** 2, elements };
};
