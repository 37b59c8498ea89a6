import { MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";

/** As the service counts: a line break is one character, whatever system wrote it. */
export const contextLength = (text: string): number => text.replaceAll("\r\n", "\n").length;

export const isContextTooLong = (text: string): boolean => contextLength(text) > MEETING_CONTEXT_MAX_LENGTH;
