import type { AssistantSurface } from "@rurove/api-client/resources/assistant";
import type { ComponentType } from "react";
import {
  AccountIcon,
  BookIcon,
  DocumentIcon,
  ExternalLinkIcon,
  type IconProps,
  SparkleIcon,
  UsageIcon,
} from "../icons";
import { AssistantSection } from "./assistant/assistant-section";
import { ConnectorsSection } from "./connectors-section";
import { GeneralSection } from "./general/general-section";
import { MinutesSection } from "./minutes-section";
import type { SettingsSection } from "./section-keys";
import { GlossarySection } from "./sections/glossary-section";
import { UsageSection } from "./usage/usage-section";

interface Section {
  icon: ComponentType<IconProps>;
  /** What it says has its own heading otherwise. */
  isHeaded: boolean;
  /** The line below the heading */
  describes?: "glossary" | "assistant" | "quota";
  /** What the question mark beside the heading tells */
  explains?: "glossary.usageHint";
  Content: ComponentType<{ surface: AssistantSurface }>;
}

export const SECTIONS: Readonly<Record<SettingsSection, Section>> = {
  general: { icon: AccountIcon, isHeaded: true, Content: GeneralSection },
  templates: { icon: DocumentIcon, isHeaded: false, Content: MinutesSection },
  glossary: {
    icon: BookIcon,
    isHeaded: true,
    describes: "glossary",
    explains: "glossary.usageHint",
    Content: GlossarySection,
  },
  assistant: { icon: SparkleIcon, isHeaded: true, describes: "assistant", Content: AssistantSection },
  connectors: { icon: ExternalLinkIcon, isHeaded: true, Content: ConnectorsSection },
  quota: { icon: UsageIcon, isHeaded: true, describes: "quota", Content: UsageSection },
};
