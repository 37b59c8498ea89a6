import type { ProjectDetail } from "@rurove/api-client/resources/projects";

/** The personal folder can be neither deleted nor handed on. */
export const ownsSharedFolder = ({ kind, my_role }: ProjectDetail): boolean =>
  kind !== "personal" && my_role === "owner";
