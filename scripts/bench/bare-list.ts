import { chromium, type Page } from "playwright-core";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";

/** A table with a field that leaves the lines with a text, and nothing else. */
const pageOf = (count: number) => `<!doctype html><meta charset=utf-8><title>List</title>
  <style>body { font: 14px sans-serif } td { padding: 8px }</style>
  <input type=search>
  <table><thead><tr><th><button>Title</button></th></tr></thead><tbody></tbody></table>
  <script>
    const body = document.querySelector("tbody");
    const titles = ["定例会議", "品質会議", "営業会議", "Weekly", "設計審査"];
    const lines = Array.from({ length: ${count} }, (_, index) => {
      const line = body.insertRow();
      const title = titles[index % titles.length] + " " + ((index * 7919) % ${count});
      for (const text of [title, "営業部", "高橋 結衣", "2026年9月25日", "36分"]) line.insertCell().textContent = text;
      return { line, title };
    });
    document.querySelector("input").oninput = ({ target }) => {
      for (const { line, title } of lines) line.hidden = !title.includes(target.value);
    };
    const { compare } = new Intl.Collator("ja");
    document.querySelector("button").onclick = () => {
      body.append(...lines.toSorted((a, b) => compare(a.title, b.title)).map(({ line }) => line));
    };
  </script>`;

/** What the meetings home is compared with: a page with as many lines that does the least that could be done. */
export const withBareList = async <Measured>(
  display: string,
  count: number,
  measure: (page: Page) => Promise<Measured>,
): Promise<Measured> => {
  const browser = await chromium.launch({
    executablePath: findBrowser() ?? "chromium",
    headless: false,
    args: ["--ozone-platform=x11"],
    env: { ...process.env, DISPLAY: display } as Record<string, string>,
  });
  try {
    const page = await browser.newPage({ viewport: null });
    await page.setContent(pageOf(count));
    return await measure(page);
  } finally {
    await browser.close();
  }
};
