import { expect, test } from "vitest";
import { SESSION_COOKIE, writesCookie } from "./cookie-write";

const HOST = "https://service.example";

test.each([
  [true, `${HOST}/api/v1/auth/login`, "meeting_session=a; Path=/; HttpOnly"],
  [false, `${HOST}/api/v1/auth/login`, "meeting_session=a; Path=/api"],
  [false, `${HOST}/api/v1/auth/login`, "meeting_session=a"],
  [true, `${HOST}/login`, "meeting_session=a"],
  [false, `${HOST}/`, "meeting_session=a; Path=/; Domain=service.example"],
  [true, "http://localhost:4130/", "meeting_session=a; Path=/; Domain=.LOCALHOST"],
  [false, `${HOST}/`, "other_session=a; Path=/"],
  [false, `${HOST}/`, "other=a; Path=/, meeting_session"],
  [true, `${HOST}/`, "other=a; Path=/api, meeting_session=b; Path=/"],
  [true, `${HOST}/`, "other=a; Expires=Wed, 01 Jan 2031 00:00:00 GMT, meeting_session=b; Path=/"],
  [true, `${HOST}/`, "meeting_session=a; Path=/\r\nx; Path=/api"],
] as const)("%s: %s sets %s", (writes, url, cookie) => {
  expect(writesCookie(url, { "SET-Cookie": ["x=1; Path=/", cookie] }, SESSION_COOKIE)).toBe(writes);
});
