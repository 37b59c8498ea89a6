/** What a page asks of its user, in the platform's words. */
export interface RightRequest {
  readonly permission: "media" | "notifications" | "clipboard-sanitized-write";
  readonly mediaTypes?: readonly ("audio" | "video")[];
}

export interface DisplayRequest {
  readonly audio: boolean;
  readonly video: boolean;
}

/** Who decides, and sees to it that the browser agrees. */
export interface Rights {
  request(request: RightRequest): Promise<boolean>;
  /** The name of the input that carries what the computer plays, or null when it is refused. */
  captureDisplay(request: DisplayRequest): Promise<string | null>;
}

const refusal = () => new DOMException("Permission denied", "NotAllowedError");

/** Pictures are part of every display capture, even if only the sound is wanted. */
const emptyPicture = (): MediaStreamTrack[] => {
  const canvas = document.createElement("canvas");
  canvas.width = 2;
  canvas.height = 2;
  canvas.getContext("2d");
  return canvas.captureStream(1).getTracks();
};

/**
 * The browser tells nobody that a page asks for something; it only looks up what it was told before. So the
 * question is put here, before the browser hears of it.
 */
export const askForRights = (rights: Rights): void => {
  const demand = async (request: RightRequest) => {
    if (!(await rights.request(request))) throw refusal();
  };

  const { writeText, write } = Clipboard.prototype;
  Clipboard.prototype.writeText = async function (text) {
    await demand({ permission: "clipboard-sanitized-write" });
    return writeText.call(this, text);
  };
  Clipboard.prototype.write = async function (items) {
    await demand({ permission: "clipboard-sanitized-write" });
    return write.call(this, items);
  };

  Notification.requestPermission = async () =>
    (await rights.request({ permission: "notifications" })) ? "granted" : "denied";

  const { getUserMedia, enumerateDevices } = MediaDevices.prototype;
  MediaDevices.prototype.getUserMedia = async function (constraints = {}) {
    const mediaTypes = (["audio", "video"] as const).filter((type) => constraints[type]);
    await demand({ permission: "media", mediaTypes });
    return getUserMedia.call(this, constraints);
  };

  let systemAudio: string | null = null;
  MediaDevices.prototype.getDisplayMedia = async function ({ audio = false, video = true } = {}) {
    systemAudio = await rights.captureDisplay({ audio: Boolean(audio), video: Boolean(video) });
    const inputs = await enumerateDevices.call(this);
    const input = inputs.find(({ label }) => label === systemAudio);
    if (!input) throw refusal();
    const sound = await getUserMedia.call(this, {
      audio: {
        deviceId: { exact: input.deviceId },
        echoCancellation: false,
        noiseSuppression: false,
        autoGainControl: false,
      },
    });
    return new MediaStream([...sound.getTracks(), ...emptyPicture()]);
  };
  // It is no microphone that anybody could choose.
  MediaDevices.prototype.enumerateDevices = async function () {
    const devices = await enumerateDevices.call(this);
    return devices.filter(({ label }) => label === "" || label !== systemAudio);
  };
};
