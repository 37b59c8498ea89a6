import { expect, test } from "vitest";
import { findSubject } from "./subject-marker";

const NOTE = `<script type="application/json" id="rurove-desktop-subject">{"a":1}</script>`;

test.each([
  ["plain", NOTE],
  [
    "in a whole page",
    `<!DOCTYPE html><html lang=ja><head><title>a < b</title></head><body><br/>${NOTE}</body></html>`,
  ],
  ["after an image", `<svg viewBox="0 0 1 1"><g><path d="M0"/></g><title>x</title></svg>${NOTE}`],
  ["after a choice", `<select><option>a</option></select>${NOTE}`],
  ["after a comment", `<!-- > --><!-->${NOTE}`],
])("finds the note %s", (_, html) => {
  expect(findSubject(html)).toBe('{"a":1}');
});

test("a page without the note has none", () => {
  expect(findSubject("<p id=other>rurove-desktop-subject</p>")).toBeNull();
});

test.each([
  ["two notes", NOTE + NOTE],
  ["a note in a template", `<template>${NOTE}</template>`],
  ["a note in an image", `<svg>${NOTE}</svg>`],
  ["a note with another attribute", NOTE.replace(" id", " async id")],
  ["a note with two ids", NOTE.replace(" id", ' ID="x" id')],
  ["its id in disguise", `${NOTE}<p id="rurove&#45;desktop-subject"></p>`],
  ["its id in a comment", `<!-- rurove-desktop-subject -->${NOTE}`],
  ["its id in another script", `<script>"rurove-desktop-subject"</script>${NOTE}`],
  ["markup in the note", NOTE.replace("1", '"<b>"')],
  ["a script that a comment may swallow", `<script><!-- </script>${NOTE}`],
  ["a comment without an end", `${NOTE}<!-- `],
  ["an attribute without its quote", `<p title="x>${NOTE}`],
  ["an element that is never closed", `${NOTE}<template>`],
  ["elements closed in the wrong order", `<svg><g></svg></g>${NOTE}`],
  ["foreign markup", `<math></math>${NOTE}`],
  ["a stray bracket", `a < b ${NOTE}`],
  ["a text that never ends", `<textarea>${NOTE}`],
])("refuses a page with %s", (_, html) => {
  expect(() => findSubject(html)).toThrow("internal_error");
});
