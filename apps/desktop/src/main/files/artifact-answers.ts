import type { LocalApiResponse } from "@rurove/desktop-contract/local-api";
import { ownData, type PlainRecord } from "@rurove/desktop-contract/record";
import { mediaType } from "../responses";
import { isStorageUrl } from "../service/media/storage-url";
import { ARTIFACT_FORMATS, type ArtifactFormat } from "./artifact-formats";
import { safeDownloadName } from "./safe-download-name";

const MAX_DISPOSITION_LENGTH = 1024;
const DISPOSITION =
  /^([A-Za-z]+) *; *filename="([\w.-]{1,200})"(?: *; *filename\*=UTF-8''((?:[\w.~-]|%[0-9A-F]{2}){1,768}))?$/;

/** The value of a header that must stand there exactly once. */
const onlyValue = ({ headers }: LocalApiResponse, name: string): string => {
  const values = headers.flatMap(([key, value]) => (key === name ? [value] : []));
  return values.length === 1 ? (values[0] ?? "") : "";
};

const decoded = (text: string): string => {
  try {
    return decodeURIComponent(text);
  } catch {
    return "";
  }
};

const isFileHeader = (header: string, format: ArtifactFormat): boolean => {
  const { disposition, extension } = ARTIFACT_FORMATS[format];
  const [, type = "", name = "", international] = DISPOSITION.exec(header) ?? [];
  const names = international === undefined ? [name] : [name, decoded(international)];
  return (
    header.length <= MAX_DISPOSITION_LENGTH &&
    type.toLowerCase() === disposition &&
    !name.includes("..") &&
    // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
    names.every((each) => each.toLowerCase().endsWith(`.${extension}`) && !/[\u0000-\u001f/\\]/.test(each))
  );
};

const isType = (contentType: string, format: ArtifactFormat): boolean => {
  const [, ...parameters] = contentType.split(";");
  return (
    mediaType(contentType) === ARTIFACT_FORMATS[format].mime &&
    parameters.every((parameter) => parameter.trim().toLowerCase() === "charset=utf-8")
  );
};

/** The length of a file that is what the page has asked for, complete and correctly labelled; otherwise 0. */
export const artifactLength = (response: LocalApiResponse, format: ArtifactFormat): number =>
  response.status === 200 &&
  isType(onlyValue(response, "content-type"), format) &&
  isFileHeader(onlyValue(response, "content-disposition"), format)
    ? (response.body?.byteLength ?? 0)
    : 0;

/** The service's permission to fetch a recording from the storage; null when anything about it is wrong. */
export const recordingGrant = (
  response: LocalApiResponse,
): (PlainRecord & { readonly url: string }) | null => {
  if (mediaType(onlyValue(response, "content-type")) !== "application/json") return null;
  try {
    const grant = ownData(JSON.parse(new TextDecoder().decode(response.body ?? undefined)));
    const { url, filename, expires_at } = grant ?? {};
    const isSound =
      isStorageUrl(url) &&
      typeof filename === "string" &&
      safeDownloadName(filename, "audio/ogg", "audio") === filename &&
      typeof expires_at === "string" &&
      !Number.isNaN(Date.parse(expires_at));
    return isSound ? { ...grant, url } : null;
  } catch {
    return null;
  }
};
