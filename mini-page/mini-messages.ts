import { messages as en } from "@rurove/web/messages/small-window/en.ts";
import { messages as ja } from "@rurove/web/messages/small-window/ja.ts";
import { messages as vi } from "@rurove/web/messages/small-window/vi.ts";

/** Few enough to come with the page, which so has its words with the first frame. */
export const miniMessages = { ja, en, vi };
