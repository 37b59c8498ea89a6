/** Whoever selects words wants to copy them. */
export const unlessSelecting = (onPress: () => void) => () => {
  if (window.getSelection()?.isCollapsed !== false) onPress();
};
