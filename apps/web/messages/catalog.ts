/** Nested groups of messages in ICU message format. */
export interface MessageCatalog {
  readonly [key: string]: string | MessageCatalog;
}

/** The same keys as the Japanese group `T`, each with a text of its own. */
export type Translated<T> = {
  readonly [Key in keyof T]: T[Key] extends string ? string : Translated<T[Key]>;
};
