import type { ShareSettings } from "@rurove/api-client/resources/shares";

export type Audience = ShareSettings["audience"];

/** From the nearest to everybody */
export const AUDIENCES: readonly Audience[] = ["tenant", "folder", "named", "guest", "public"];

/** Reaches people outside the organisation. */
export const isOutside = (audience: Audience): boolean => audience === "guest" || audience === "public";
