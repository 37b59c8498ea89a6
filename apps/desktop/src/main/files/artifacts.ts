import type { LocalApiFeature, RequestPart } from "../service/requests/feature";
import { LocalTransportError } from "../service/requests/transport";
import { artifactLength, recordingGrant } from "./artifact-answers";
import type { ArtifactFormat } from "./artifact-formats";
import type { ArtifactProducer } from "./artifact-producer";
import { requestedArtifact } from "./artifact-requests";

/** Tells the producer of downloads which files have really come from the service, and when they were asked for. */
export const localArtifactHook = ({ beginArtifact, beginRecording }: ArtifactProducer): LocalApiFeature => {
  /** The page gets the answer as it is; whether it may save the file shows when it tries. */
  const followFile = (format: ArtifactFormat): RequestPart | null => {
    let arrived = beginArtifact(format);
    return {
      redirected() {
        arrived = null;
      },
      complete(response) {
        const bytes = artifactLength(response, format);
        if (bytes > 0) arrived?.(bytes);
        return response;
      },
    };
  };

  /** The shell saves the recording itself, so the page gets the permission without the address. */
  const followRecording = (): RequestPart => {
    let download = beginRecording();
    if (!download) throw new LocalTransportError("unsafe_target");
    return {
      redirected() {
        download = null;
      },
      complete(response) {
        if (response.status !== 200) return response;
        const grant = recordingGrant(response);
        if (!grant || !download?.(grant.url)) throw new LocalTransportError("unsafe_target");
        return { ...response, body: new TextEncoder().encode(JSON.stringify({ ...grant, url: "" })) };
      },
    };
  };

  return {
    begin(request) {
      const artifact = requestedArtifact(request);
      if (artifact === "recording") return followRecording();
      return artifact && followFile(artifact);
    },
    dispose() {},
  };
};
