import type { FocusEvent } from "react";

/** For a field that begins with a name of the application's: whoever comes to it types his own in its place. */
export const replacesName = (givenName: string | undefined) => ({
  onFocus({ currentTarget }: FocusEvent<HTMLInputElement>) {
    if (currentTarget.value === givenName) currentTarget.select();
  },
});
