import { FolderIcon, HelpIcon, MicrophoneIcon, PencilIcon, StarIcon, TrashIcon, VolumeIcon } from "../icons";
import { MenuItem, MenuSeparator } from "../ui/floating/menu-item";
import { Columns, Part } from "./part";

export const FloatingPart = () => (
  <Part title="Menus, popovers, tips" text="One shadow, one radius, 8 px from every edge.">
    <Columns count={3}>
      <div role="menu" aria-label="会議" className="ui-menu">
        <MenuItem lead={<StarIcon size={16} />} data-active="">
          お気に入りに追加
        </MenuItem>
        <MenuItem lead={<PencilIcon />}>名前を変更</MenuItem>
        <MenuItem lead={<FolderIcon />}>フォルダへ移動</MenuItem>
        <MenuSeparator />
        <MenuItem lead={<TrashIcon />} danger>
          削除
        </MenuItem>
      </div>
      <div role="menu" aria-label="聞き取る音" className="ui-popover">
        <MenuItem lead={<VolumeIcon />} hint="パソコンの音声とマイクを録音します" checked data-active="">
          オンライン会議
        </MenuItem>
        <MenuItem lead={<MicrophoneIcon />} hint="マイクだけを録音します" checked={false}>
          対面の会議
        </MenuItem>
        <MenuItem lead={<VolumeIcon />} hint="この環境では使えません" checked={false} aria-disabled>
          視聴のみ
        </MenuItem>
      </div>
      <div className="grid justify-items-start gap-3.5">
        <div className="ui-bubble -mt-[11px]">
          <div className="phrase">オンライン会議も対面の会議も、このパソコンで録音して文字起こしします。</div>
        </div>
        <span className="ui-tip">マークした発言</span>
        <button type="button" aria-label="説明" aria-expanded className="ui-info-button">
          <HelpIcon />
        </button>
        <div className="ui-info-panel w-72">元の文字起こしでいちばん多く話された言語で作ります。</div>
      </div>
    </Columns>
  </Part>
);
