/** Names one wish: repeated under the same id, it is carried out once. */
export const newRequestId = (): string => crypto.randomUUID();
