/** Reads boxes as they were ticked the last time. What nobody has stored is as usual. */
export const readTicks =
  <Box extends string>(usual: Readonly<Record<Box, boolean>>) =>
  (stored: string | null): Readonly<Record<Box, boolean>> => {
    let own: Partial<Record<Box, unknown>> = {};
    try {
      own = Object(JSON.parse(stored ?? ""));
    } catch {
      // Nothing was stored, or something else.
    }
    const ticks: Record<Box, boolean> = { ...usual };
    for (const box in usual) {
      const tick = own[box];
      if (typeof tick === "boolean") ticks[box] = tick;
    }
    return ticks;
  };
