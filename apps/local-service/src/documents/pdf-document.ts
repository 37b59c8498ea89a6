import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import pdfMake from "pdfmake";
import type { Content, TableCell } from "pdfmake/interfaces";
import { columnShares, type DocumentBlock, type DocumentTable, documentBlocks } from "./document-blocks";

const fonts = dirname(createRequire(import.meta.url).resolve("@expo-google-fonts/noto-sans-jp/package.json"));
const regular = join(fonts, "400Regular/NotoSansJP_400Regular.ttf");
const bold = join(fonts, "700Bold/NotoSansJP_700Bold.ttf");

pdfMake.setFonts({ NotoSansJP: { normal: regular, bold, italics: regular, bolditalics: bold } });
pdfMake.setUrlAccessPolicy(() => false);
pdfMake.setLocalAccessPolicy((path) => path === regular || path === bold);

const MARGIN = 48;
const PAGE_WIDTH = 595 - 2 * MARGIN;

const tableBody = ({ head, rows }: DocumentTable): TableCell[][] => {
  const strong = (text: string): TableCell => ({ text, bold: true, fillColor: "#f3f4f6" });
  return [
    ...(head ? [head.map(strong)] : []),
    ...rows.map((cells) =>
      cells.map((text, column) => (head === null && column === 0 ? strong(text) : { text })),
    ),
  ];
};

const pdfBlock = (block: DocumentBlock): Content => {
  switch (block.kind) {
    case "heading":
      return { text: block.text, style: `heading${Math.min(block.level, 3)}`, headlineLevel: block.level };
    case "paragraph":
      return { text: block.text, margin: [0, 0, 0, 5] };
    case "bullet":
      return { ul: [block.text], margin: [block.depth * 14, 0, 0, 3] };
    case "table":
      return {
        margin: [0, 2, 0, 8],
        layout: {
          hLineWidth: () => 0.5,
          vLineWidth: () => 0.5,
          hLineColor: () => "#d1d5db",
          vLineColor: () => "#d1d5db",
        },
        table: {
          headerRows: block.head ? 1 : 0,
          dontBreakRows: true,
          keepWithHeaderRows: 1,
          // What is left of the page's width after the padding of the cells.
          widths: columnShares(block).map((share, _, shares) => share * (PAGE_WIDTH - shares.length * 9)),
          body: tableBody(block),
        },
      };
  }
};

export const pdfDocument = (title: string, markdown: string): Promise<Buffer> =>
  pdfMake
    .createPdf({
      info: { title, creator: "RUROVE" },
      pageSize: "A4",
      pageMargins: MARGIN,
      defaultStyle: { font: "NotoSansJP", fontSize: 9.5, lineHeight: 1.15, color: "#1f2937" },
      styles: {
        heading1: { fontSize: 17, bold: true, margin: [0, 0, 0, 8] },
        heading2: { fontSize: 12.5, bold: true, margin: [0, 8, 0, 4] },
        heading3: { fontSize: 10.5, bold: true, margin: [0, 7, 0, 3] },
      },
      footer: (page, pages) => ({
        text: `${page} / ${pages}`,
        alignment: "center",
        fontSize: 8,
        margin: [0, 16],
      }),
      // A heading never stays behind at the foot of a page.
      pageBreakBefore: (node, { getFollowingNodesOnPage }) =>
        Boolean(node.headlineLevel) && getFollowingNodesOnPage().length === 0,
      content: documentBlocks(markdown).map(pdfBlock),
    })
    .getBuffer();
