import { MIC_ERROR_CODES } from "./capture-errors";
import type { MicOptions } from "./capture-session";

const DEFAULT_DEVICE = "default";

/**
 * The device behind the system's default. Sound that was opened as "default" goes on when its microphone is pulled
 * out, only with whatever the system puts in its place, the speakers included; a device of its own ends.
 */
async function defaultDeviceId(): Promise<string | null> {
  const devices = await navigator.mediaDevices.enumerateDevices().catch(() => []);
  const inputs = devices.filter(({ kind, deviceId }) => kind === "audioinput" && deviceId !== "");
  const standIn = inputs.find(({ deviceId }) => deviceId === DEFAULT_DEVICE);
  const real = inputs.filter(({ deviceId }) => deviceId !== DEFAULT_DEVICE && deviceId !== "communications");
  const twins = real.filter(({ groupId }) => groupId === standIn?.groupId);
  const [only, ...others] = twins.length > 0 ? twins : real;
  return standIn && only && others.length === 0 ? only.deviceId : null;
}

const micConstraints = (
  deviceId: string | null,
  { micProcessing }: MicOptions,
): true | MediaTrackConstraints =>
  deviceId || micProcessing ? { ...(deviceId && { deviceId: { exact: deviceId } }), ...micProcessing } : true;

const request = async (deviceId: string | null, options: MicOptions): Promise<MediaStream> => {
  try {
    return await navigator.mediaDevices.getUserMedia({ audio: micConstraints(deviceId, options) });
  } catch (error) {
    const code = MIC_ERROR_CODES[(error as DOMException)?.name];
    throw code ? new Error(code) : error;
  }
};

const isMissing = (error: unknown): boolean => (error as Error)?.message === "mic_device_missing";

async function requestDefault(options: MicOptions): Promise<MediaStream> {
  const deviceId = await defaultDeviceId();
  try {
    return await request(deviceId, options);
  } catch (error) {
    // It went between the question and the request.
    if (deviceId && isMissing(error)) return request(null, options);
    throw error;
  }
}

/** Falls back to the default microphone when the chosen one is gone, and remembers that in `missing`. */
export async function acquireMicrophone(options: MicOptions, missing: Set<string>): Promise<MediaStream> {
  const { micDeviceId } = options;
  if (!micDeviceId || missing.has(micDeviceId)) return requestDefault(options);
  try {
    return await request(micDeviceId, options);
  } catch (error) {
    if (!isMissing(error)) throw error;
    missing.add(micDeviceId);
    const stream = await requestDefault(options);
    options.onMicDeviceMissing?.();
    return stream;
  }
}
