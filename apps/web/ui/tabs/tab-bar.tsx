import { type ComponentProps, useRef } from "react";
import { ScrollEdgeShades } from "./scroll-edge-shades";
import { TabStrip, type TabStripProps } from "./tab-strip";
import { useScrollEdges } from "./use-scroll-edges";

type ShadeTone = ComponentProps<typeof ScrollEdgeShades>["tone"];

interface TabBarProps<Id extends string> extends Omit<TabStripProps<Id>, "shades"> {
  /** Shades in this tone show where the strip goes on, and the selected tab scrolls into view */
  scrollHint?: ShadeTone;
}

export function TabBar<Id extends string>({ scrollHint, ...tabs }: TabBarProps<Id>) {
  return scrollHint ? <HintedTabBar tone={scrollHint} {...tabs} /> : <TabStrip {...tabs} />;
}

function HintedTabBar<Id extends string>({ tone, ...tabs }: TabStripProps<Id> & { tone: ShadeTone }) {
  const strip = useRef<HTMLDivElement>(null);
  const { start, end, onScroll } = useScrollEdges(strip, tabs.value);
  return (
    <TabStrip
      {...tabs}
      strip={strip}
      onScroll={onScroll}
      marked
      shades={<ScrollEdgeShades start={start} end={end} tone={tone} />}
    />
  );
}
