/** Text lengths count UTF-16 units, as `string.length` does. */

export const DESKTOP_MAX_PATH_LENGTH = 2048;
export const DESKTOP_MAX_URL_LENGTH = 4096;
export const DESKTOP_MAX_ADDRESS_LENGTH = 2048;
export const DESKTOP_MAX_LABEL_LENGTH = 256;
export const DESKTOP_MAX_ERROR_MESSAGE_LENGTH = 160;

export const DESKTOP_MINI_MAX_TURNS = 60;
export const DESKTOP_MINI_MAX_TEXT_LENGTH = 1000;
/** Interim lines, and separately translation drafts. */
export const DESKTOP_MINI_MAX_DRAFTS = 8;
export const DESKTOP_MINI_MAX_SPEAKERS = 32;
/** Turn keys, speaker labels and draft ids. */
export const DESKTOP_MINI_MAX_KEY_LENGTH = 64;
export const DESKTOP_MINI_MAX_SOURCES = 2;
