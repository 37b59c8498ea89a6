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
  /** Settles when the input of that name has gone. */
  inputLost(label: string): Promise<void>;
}

/** Names of inputs that end like this are no microphones: one carries what the computer plays, one nothing at all. */
export const SYSTEM_INPUT = "system audio";
export const SILENT_INPUT = "no microphone";
/** Stands for whichever microphone the system prefers; the browser has a name for it in each language. */
export const DEFAULT_INPUT = "";

const APPEARING_MS = 5000;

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

  /** The browser notices a lost input late, and the sound server gives the page another one in the meantime. */
  const endWhenLost = (stream: MediaStream): MediaStream => {
    for (const track of stream.getAudioTracks()) {
      const isDefault = track.getSettings().deviceId === "default";
      void rights.inputLost(isDefault ? DEFAULT_INPUT : track.label).then(() => {
        if (track.readyState === "ended") return;
        track.stop();
        track.dispatchEvent(new Event("ended"));
      });
    }
    return stream;
  };

  const isMicrophone = ({ kind, label }: MediaDeviceInfo) =>
    kind === "audioinput" && ![SYSTEM_INPUT, SILENT_INPUT].some((end) => label.endsWith(end));
  /** Where there is no microphone, the system's preference is for something else. */
  const withoutOurs = (devices: MediaDeviceInfo[]): MediaDeviceInfo[] => {
    const hasMicrophone = devices.some((device) => isMicrophone(device) && device.deviceId !== "default");
    return devices.filter(
      (device) => device.kind !== "audioinput" || (hasMicrophone && isMicrophone(device)),
    );
  };

  MediaDevices.prototype.enumerateDevices = async function () {
    return withoutOurs(await enumerateDevices.call(this));
  };
  MediaDevices.prototype.getUserMedia = async function (constraints = {}) {
    const mediaTypes = (["audio", "video"] as const).filter((type) => constraints[type]);
    await demand({ permission: "media", mediaTypes });
    const devices = withoutOurs(await enumerateDevices.call(this));
    if (constraints.audio && !devices.some(({ kind }) => kind === "audioinput")) {
      throw new DOMException("Requested device not found", "NotFoundError");
    }
    return endWhenLost(await getUserMedia.call(this, constraints));
  };

  /** The browser needs a moment to see an input that has just been made. */
  const findInput = async (devices: MediaDevices, name: string): Promise<MediaDeviceInfo> => {
    for (const deadline = performance.now() + APPEARING_MS; performance.now() < deadline; ) {
      const input = (await enumerateDevices.call(devices)).find(({ label }) => label === name);
      if (input) return input;
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    throw refusal();
  };
  MediaDevices.prototype.getDisplayMedia = async function ({ audio = false, video = true } = {}) {
    const name = await rights.captureDisplay({ audio: Boolean(audio), video: Boolean(video) });
    if (name === null) throw refusal();
    const { deviceId } = await findInput(this, name);
    const sound = await getUserMedia.call(this, {
      audio: {
        deviceId: { exact: deviceId },
        echoCancellation: false,
        noiseSuppression: false,
        autoGainControl: false,
      },
    });
    return new MediaStream([...endWhenLost(sound).getTracks(), ...emptyPicture()]);
  };
};
