import type { Service } from "../service";
import { exampleId } from "../store/ids";
import type { GlossaryTerm } from "../store/records/glossary";
import { exampleMemberId, KOMOREBI, LARKFIELD } from "./accounts";
import { FOLDERS } from "./folders";

type ExampleTerm = Pick<GlossaryTerm, "term"> & Partial<GlossaryTerm>;

const translated = (term: string, translation_language: string, translation: string): ExampleTerm => ({
  term,
  translation,
  translation_language,
});

const OWN: ExampleTerm[] = [
  { ...translated("こもれび製作所", "en", "Komorebi Works"), reading: "こもれびせいさくしょ" },
  translated("マイページ", "en", "My Page"),
  translated("グエン・ティ・ラン", "vi", "Nguyễn Thị Lan"),
  { term: "佐藤 美咲", reading: "さとう みさき" },
  { term: "昼礼" },
];
const PORTAL: ExampleTerm[] = [
  translated("結合テスト", "en", "integration test"),
  { term: "再テスト" },
  { term: "販売店" },
  { term: "通知メール" },
  { term: "移行リハーサル" },
];
const COMPANY: ExampleTerm[] = [
  translated("マイページ", "en", "Customer Portal"),
  { ...translated("段取り替え", "en", "changeover"), reading: "だんどりがえ" },
  { term: "KM-40", description: "組立ラインの型番" },
];
const STUDIO: ExampleTerm[] = [
  { term: "Larkfield", description: "The studio itself, in one word" },
  { term: "wireframe" },
  translated("go-live", "ja", "公開"),
];

export function seedGlossary({ store }: Service): void {
  let count = 0;
  const add = (
    scope: GlossaryTerm["scope"],
    owner_id: string,
    terms: ExampleTerm[],
    org_id: string = KOMOREBI,
  ) => {
    for (const term of terms) {
      count += 1;
      store.terms.put({
        id: exampleId("term", count),
        org_id,
        scope,
        owner_id,
        reading: null,
        translation: null,
        translation_language: null,
        description: null,
        ...term,
      });
    }
  };
  add("user", exampleMemberId(KOMOREBI, "misaki.sato"), OWN);
  add("project", FOLDERS.portal, PORTAL);
  add("org", KOMOREBI, COMPANY);
  add("org", LARKFIELD, STUDIO, LARKFIELD);
}
