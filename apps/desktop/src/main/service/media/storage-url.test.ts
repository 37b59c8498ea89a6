import { expect, test } from "vitest";
import { isStorageUrl } from "./storage-url";

test.each([
  ["https://rurove-recordings.s3.ap-northeast-1.amazonaws.com/key?signature=a%2Fb", true],
  ["https://a.b.s3-eu-west-1.amazonaws.com/key", true],
  ["https://recordings.s3.amazonaws.com/", true],
  ["http://recordings.s3.amazonaws.com/key", false],
  ["https://recordings.s3.amazonaws.com:8443/key", false],
  ["https://user@recordings.s3.amazonaws.com/key", false],
  ["https://recordings.s3.amazonaws.com/key#", false],
  ["https://s3.amazonaws.com/recordings/key", false],
  ["https://recordings.s3.amazonaws.com.example.com/key", false],
  ["https://recordings.ec2.amazonaws.com/key", false],
  [null, false],
])("%s: %s", (url, expected) => expect(isStorageUrl(url)).toBe(expected));
