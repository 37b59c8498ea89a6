import { BrandLogo, VoiceLines } from "../brand";
import { ChipPart, ComboPart, FilePart } from "./choosing";
import { ColourPart, TypePart } from "./colours-and-type";
import { ButtonPart, ChoicePart, FieldPart } from "./controls";
import { DialogPart, PhonePart } from "./dialogs";
import { BadgePart, EmptyPart, ItemPart, SurfacePart, TablePart, TabPart } from "./display";
import { FloatingPart } from "./floating";
import { IconPart } from "./icons";
import { LivePagePart } from "./live-page";
import { MinutesPart } from "./minutes";
import { NoticePart } from "./notices";
import { MeterPart, TitlePart, WayPart } from "./reading";
import { RecordingPart } from "./recording";
import { TranscriptPart } from "./transcript";
import { TrialPart } from "./trials";
import { kitVoices } from "./voices";

/** Every component in its variants, with sample texts. For development only. */
export const KitPage = () => (
  <main className="px-10 pt-10 pb-24 max-md:px-4 max-md:pt-5 max-md:pb-16">
    <div className="mx-auto max-w-[1180px]">
      <header className="mb-8 flex items-center gap-8">
        <BrandLogo label="RUROVE" className="h-11" />
        <p className="text-ink-600">画面の部品</p>
        <VoiceLines {...kitVoices} className="ml-auto max-md:hidden" />
      </header>
      <ColourPart />
      <TypePart />
      <ButtonPart />
      <BadgePart />
      <ItemPart />
      <ChoicePart />
      <FieldPart />
      <ComboPart />
      <ChipPart />
      <FilePart />
      <SurfacePart />
      <TabPart />
      <WayPart />
      <TitlePart />
      <MeterPart />
      <TablePart />
      <NoticePart />
      <FloatingPart />
      <DialogPart />
      <PhonePart />
      <EmptyPart />
      <LivePagePart />
      <RecordingPart />
      <TranscriptPart />
      <IconPart />
      <TrialPart />
      <MinutesPart />
    </div>
  </main>
);
