import type { LocalApiResponse } from "@rurove/desktop-contract/local-api";
import type { PageDocument } from "../../bridge/page-document";
import type { ValidatedLocalRequest } from "./validate-request";

/** One feature's part in one request. */
export interface RequestPart {
  /** The service has sent the request elsewhere. */
  redirected?(): void;
  /** Answers what the page gets instead; refuses with a `LocalTransportError`. */
  complete(response: LocalApiResponse): LocalApiResponse;
}

/** A part of the local API that takes certain requests further than to the service and back. */
export interface LocalApiFeature {
  /** Asked before each request leaves; null where the feature has no part in it. May refuse like `complete`. */
  begin?(request: ValidatedLocalRequest, owner: PageDocument): RequestPart | null;
  /** Ends what belongs to documents that have gone. */
  releaseStale?(): void;
  /** The session is published anew. */
  sessionChanged?(): void;
  /** Somebody else may be signed in from now on: ends what was handed out. */
  revoke?(): void;
  dispose(): void;
}
