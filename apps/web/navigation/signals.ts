/** What a page or its loader throws when another page must stand in the window instead of its own. */
export class RedirectSignal extends Error {
  constructor(readonly href: string) {
    super("NEXT_REDIRECT");
  }
}

export class NotFoundSignal extends Error {
  constructor() {
    super("NEXT_NOT_FOUND");
  }
}

export function throwRedirect(href: string): never {
  throw new RedirectSignal(href);
}

export function throwNotFound(): never {
  throw new NotFoundSignal();
}
