import { withQuery } from "@rurove/api-client/api-path";

/** For links that open in a new window. */
export const EXTERNAL_LINK_ATTRS = { target: "_blank", rel: "noopener noreferrer" } as const;

export const helpArticlePath = (locale: string, slug: string, anchor?: string): string =>
  `/${locale}/help/${slug}${anchor ? `#${anchor}` : ""}`;

export const onlineMeetingHelpPath = (locale: string): string =>
  helpArticlePath(locale, "record-online-meeting", "desktop-app");

export const startGuidePath = (locale: string, variant?: string): string =>
  `/${locale}/help/start-guide${variant ? `/${variant}` : ""}`;

/** Where a new meeting starts: by a recording unless another source is named, and in a folder if there is one. */
export function newMeetingPath(
  locale: string,
  { source, folderId }: { source?: string; folderId?: string | null } = {},
): string {
  const query = new URLSearchParams({ ...(source && { source }), ...(folderId && { project: folderId }) });
  return `/${locale}/meetings/new${query.size > 0 ? `?${query}` : ""}`;
}

/** Where an interrupted recording can be continued; `atOnce` by whoever has already said that it shall. */
export const resumeRecordingPath = (locale: string, sessionId: string, { atOnce = false } = {}): string =>
  `/${locale}/meetings/new?resume=${encodeURIComponent(sessionId)}${atOnce ? "&at-once=1" : ""}`;

/** A meeting's minutes beside what was said. A link may point at an item or a sentence of them. */
export const reviewPath = (
  locale: string,
  sessionId: string,
  place: { version?: number; item?: string; segment?: string } = {},
): string => withQuery(`/${locale}/meetings/${sessionId}/review`, place);

/** Sends another bot to the meeting that one was kept out of. */
export const inviteAgainPath = (locale: string, sessionId: string): string =>
  `${newMeetingPath(locale, { source: "meeting-bot" })}&again=${encodeURIComponent(sessionId)}`;

/** A bot in its meeting. */
export const botPath = (locale: string, sessionId: string): string => `/${locale}/meetings/${sessionId}/bot`;

export const foldersPath = (locale: string): string => `/${locale}/folders`;

export const folderPath = (locale: string, folderId: string): string =>
  `/${locale}/folders/${encodeURIComponent(folderId)}`;

/** All meetings of a folder. */
export const folderMeetingsPath = (locale: string, folderId: string): string =>
  `/${locale}/meetings?${new URLSearchParams({ project: folderId })}`;
