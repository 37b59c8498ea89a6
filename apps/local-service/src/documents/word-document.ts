import {
  AlignmentType,
  BorderStyle,
  Document,
  Footer,
  HeadingLevel,
  Packer,
  PageNumber,
  Paragraph,
  ShadingType,
  Table,
  TableCell,
  TableRow,
  TextRun,
  WidthType,
} from "docx";
import { columnShares, type DocumentBlock, type DocumentTable, documentBlocks } from "./document-blocks";

const FONT = { ascii: "Segoe UI", hAnsi: "Segoe UI", eastAsia: "Yu Gothic", cs: "Segoe UI" };
const INK = "1F2937";
const LINE = { style: BorderStyle.SINGLE, size: 4, color: "D1D5DB" };
const HEADINGS = [HeadingLevel.TITLE, HeadingLevel.HEADING_1, HeadingLevel.HEADING_2, HeadingLevel.HEADING_3];
/** Usable width of an A4 page in twentieths of a point. */
const PAGE_WIDTH = 9_638;

const runs = (text: string, bold = false): TextRun[] =>
  text.split("\n").map((line, index) => new TextRun({ text: line, bold, break: index > 0 ? 1 : undefined }));

const wordTable = (table: DocumentTable): Table => {
  const { head, rows } = table;
  const widths = columnShares(table).map((share) => Math.round(PAGE_WIDTH * share));
  const row = (cells: string[], header: boolean) =>
    new TableRow({
      tableHeader: header || undefined,
      cantSplit: true,
      children: cells.map((text, column) => {
        const strong = header || (head === null && column === 0);
        return new TableCell({
          width: { size: widths[column] ?? 0, type: WidthType.DXA },
          margins: { top: 60, bottom: 60, left: 100, right: 100 },
          shading: strong ? { type: ShadingType.CLEAR, fill: "F3F4F6" } : undefined,
          children: [new Paragraph({ spacing: { after: 0 }, children: runs(text, strong) })],
        });
      }),
    });
  return new Table({
    width: { size: PAGE_WIDTH, type: WidthType.DXA },
    columnWidths: widths,
    borders: {
      top: LINE,
      bottom: LINE,
      left: LINE,
      right: LINE,
      insideHorizontal: LINE,
      insideVertical: LINE,
    },
    rows: [...(head ? [row(head, true)] : []), ...rows.map((cells) => row(cells, false))],
  });
};

const wordBlock = (block: DocumentBlock): (Paragraph | Table)[] => {
  switch (block.kind) {
    case "heading":
      return [
        new Paragraph({ text: block.text, heading: HEADINGS[block.level - 1] ?? HeadingLevel.HEADING_4 }),
      ];
    case "paragraph":
      return [new Paragraph({ children: runs(block.text) })];
    case "bullet":
      return [new Paragraph({ children: runs(block.text), bullet: { level: Math.min(block.depth, 8) } })];
    case "table":
      // Word joins tables that touch.
      return [wordTable(block), new Paragraph({ spacing: { after: 60 } })];
  }
};

const heading = (size: number, before: number) => ({
  run: { size, bold: true, color: INK, font: FONT },
  paragraph: { spacing: { before, after: 100 }, keepNext: true },
});

export const wordDocument = (title: string, markdown: string): Promise<Buffer> =>
  Packer.toBuffer(
    new Document({
      title,
      creator: "RUROVE",
      styles: {
        default: {
          document: {
            run: { font: FONT, size: 21, color: INK },
            paragraph: { spacing: { after: 80, line: 276 } },
          },
          title: heading(36, 0),
          heading1: heading(27, 320),
          heading2: heading(23, 200),
          heading3: heading(21, 160),
        },
      },
      sections: [
        {
          properties: {
            page: {
              size: { width: 11_906, height: 16_838 },
              margin: { top: 1_000, bottom: 900, left: 1_134, right: 1_134 },
            },
          },
          footers: {
            default: new Footer({
              children: [
                new Paragraph({
                  alignment: AlignmentType.CENTER,
                  children: [
                    new TextRun({ size: 16, children: [PageNumber.CURRENT, " / ", PageNumber.TOTAL_PAGES] }),
                  ],
                }),
              ],
            }),
          },
          children: documentBlocks(markdown).flatMap(wordBlock),
        },
      ],
    }),
  );
