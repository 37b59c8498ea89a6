import type { ComponentProps, KeyboardEvent, MouseEvent } from "react";
import { unlessSelecting } from "../lib/unless-selecting";

interface PressableProps extends Omit<ComponentProps<"span">, "onClick" | "onKeyDown"> {
  pressed: boolean;
  onPress: () => void;
}

/** Pressed like a button, but its words can be selected, unlike a button's. */
export const Pressable = ({ pressed, onPress, ...rest }: PressableProps) => (
  // biome-ignore lint/a11y/useSemanticElements: see above
  <span
    role="button"
    tabIndex={0}
    aria-pressed={pressed}
    onClick={(event: MouseEvent) => {
      // What it stands in may be pressed too.
      event.stopPropagation();
      unlessSelecting(onPress)();
    }}
    onKeyDown={(event: KeyboardEvent) => {
      if (event.key !== "Enter" && event.key !== " ") return;
      event.preventDefault();
      onPress();
    }}
    {...rest}
  />
);
