import type { ReactNode } from "react";
import * as icons from "../icons";
import { Part } from "./part";

const { Icon: _, StarToggleIcon, FlagIcon, ...drawings } = icons;
type DrawingName = keyof typeof drawings;

const ORDER = [
  "List Organization Bot Calendar Eye Pencil More MoreVertical Folder Settings Account",
  "Person Sun Moon Close Search Plus Check Warning Microphone Volume Upload",
  "Download Document Help Bookmark Send ExternalLink SignOut Reply Undo Pause Play",
  "Stop Filters ChevronDown ChevronUp ChevronRight ChevronLeft ChevronsLeft ChevronsRight Copy ArrowRight TwoWayArrows",
  "Sort Comment Chat Chats Lock ShareUp Sparkle QrCode Key World Globe",
  "Refresh Usage Book Database Star Trash TranslateLetters PipWindow SeeThrough RestoreWindow Grip",
  "Waveform PanelClose CollapseDown Spinner InstallDesktop History Scissors",
].flatMap((row) => row.split(" ").map((name) => `${name}Icon` as DrawingName));

export const IconPart = () => (
  <Part title="Icons" text="24 units, stroke 1.75, round ends. Drawn at 16, 18, 20 or 24 px.">
    <div className="grid grid-cols-[repeat(auto-fill,minmax(82px,1fr))] gap-x-1.5 gap-y-3.5">
      {ORDER.map((name) => {
        const Drawing = drawings[name];
        return (
          <Sample key={name} name={name.replace("Icon", "")}>
            <Drawing size={24} />
          </Sample>
        );
      })}
      <Sample name="StarToggle">
        <StarToggleIcon size={24} filled />
      </Sample>
      <Sample name="Flag">
        <FlagIcon size={24} />
      </Sample>
      <Sample name="Flag">
        <FlagIcon size={24} filled />
      </Sample>
      <Sample name="GoogleMark">
        <icons.GoogleMark size={24} />
      </Sample>
      <Sample name="MicrosoftMark">
        <icons.MicrosoftMark size={24} />
      </Sample>
    </div>
  </Part>
);

const Sample = ({ name, children }: { name: string; children: ReactNode }) => (
  <span className="flex flex-col items-center gap-1.5 font-mono text-[.625rem] text-ink-600 leading-3">
    <span className="text-ink-900">{children}</span>
    {name}
  </span>
);
