/** Event from the shell: a file is on the user's disk, or will not come there. */
export const DOWNLOAD_SETTLED_CHANNEL = "rurove.desktop.downloads.settled";

/** Call with an answer: shows a saved file. */
export const DOWNLOAD_ACT_CHANNEL = "rurove.desktop.downloads.act";
