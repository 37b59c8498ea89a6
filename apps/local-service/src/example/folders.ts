import { newFolder, personalFolder } from "../rules/meetings/folders";
import type { Service } from "../service";
import { DAY, iso } from "../store/clock";
import { exampleId } from "../store/ids";
import type { Folder } from "../store/records/folders";
import { exampleUserId, KOMOREBI, LARKFIELD, NANG_MAI } from "./accounts";

export const FOLDERS = {
  private: exampleId("folder", 1),
  portal: exampleId("folder", 2),
  factory: exampleId("folder", 3),
  sales: exampleId("folder", 4),
  hiring: exampleId("folder", 5),
  board: exampleId("folder", 6),
  relaunch: exampleId("folder", 7),
  shop: exampleId("folder", 8),
};

const PORTAL_CONTEXT =
  "販売店向けマイページの作り直し。参加者は開発の鈴木、営業の高橋、サポートのラン。来月1日に公開予定。";

export function seedFolders({ store }: Service): void {
  const add = (
    id: string,
    [org_id, owner, ...others]: [string, string, ...string[]],
    folder: Pick<Folder, "name"> & Partial<Folder>,
    ageInDays: number,
  ) => {
    const owner_id = exampleUserId(owner);
    const member_ids = [owner_id, ...others.map(exampleUserId)];
    const created_at = iso(Date.now() - ageInDays * DAY);
    store.folders.put(
      newFolder(
        { user_id: owner_id, org_id },
        { id, member_ids, created_at, has_held_meetings: true, ...folder },
      ),
    );
  };

  add(FOLDERS.private, [KOMOREBI, "misaki.sato"], { name: "自分の会議", kind: "personal" }, 210);
  add(
    FOLDERS.portal,
    [KOMOREBI, "misaki.sato", "kenta.suzuki", "naoto.takahashi", "lan.nguyen"],
    {
      name: "マイページ刷新プロジェクト",
      color: "blue",
      default_template: { preset: "recurring_progress" },
      default_context: PORTAL_CONTEXT,
    },
    96,
  );
  add(
    FOLDERS.factory,
    [KOMOREBI, "misaki.sato", "yumi.tanaka", "lan.nguyen"],
    { name: "製造ライン改善", color: "green" },
    120,
  );
  add(
    FOLDERS.sales,
    [KOMOREBI, "naoto.takahashi", "misaki.sato"],
    { name: "営業部 定例", color: "orange" },
    180,
  );
  add(FOLDERS.hiring, [KOMOREBI, "misaki.sato"], { name: "採用・面談", has_held_meetings: false }, 3);
  add(FOLDERS.board, [KOMOREBI, "yumi.tanaka"], { name: "役員会" }, 200);
  add(
    FOLDERS.relaunch,
    [LARKFIELD, "emma.clarke", "tom.reed", "naoto.takahashi"],
    { name: "Website Relaunch", color: "purple" },
    60,
  );
  add(
    FOLDERS.shop,
    [NANG_MAI, "thao.le", "minh.tran"],
    { name: "Trang đặt hàng cho đại lý", color: "purple" },
    60,
  );
  for (const member of store.members.where(({ org_id }) => [LARKFIELD, NANG_MAI].includes(org_id)))
    personalFolder(store, member);
}
