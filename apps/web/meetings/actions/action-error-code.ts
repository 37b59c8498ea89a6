import { ApiClientError } from "@rurove/api-client/create-client";

/** What the member can tell support: the service's own code, or that it was not reached. */
export const actionErrorCode = (error: unknown): string =>
  error instanceof ApiClientError ? error.code : "network_error";
