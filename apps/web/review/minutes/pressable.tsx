import type { ComponentProps, KeyboardEvent, MouseEvent } from "react";

/** Whoever selects words wants to copy them. */
export const unlessSelecting = (onPress: () => void) => () => {
  if (window.getSelection()?.isCollapsed !== false) onPress();
};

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
