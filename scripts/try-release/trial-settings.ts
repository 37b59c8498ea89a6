/** This machine under another of its addresses, where the port for https is free. */
export const ADDRESS = "127.0.73.1";

/** Names that only the bare system knows. */
const [SERVICE, SITE, SPEECH, STORAGE] = ["app", "www", "speech", "storage"].map(
  (name) => `${name}.rurove.test`,
);

export const HOSTS = [SERVICE, SITE, SPEECH, `rurove-recordings.s3.ap-northeast-1.${STORAGE}`] as string[];

export const TRIAL_SETTINGS = {
  RUROVE_SERVICE: `https://${SERVICE}`,
  RUROVE_PRODUCT_SITE: `https://${SITE}`,
  RUROVE_SPEECH: `wss://${SPEECH}`,
  RUROVE_STORAGE: STORAGE,
  RUROVE_CHANNEL: "stable",
};
