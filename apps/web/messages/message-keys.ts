import type { Messages } from "./main-window/ja";

type KeysIn<T> = {
  [Key in keyof T & string]: T[Key] extends string ? Key : `${Key}.${KeysIn<T[Key]>}`;
}[keyof T & string];

type GroupsIn<T> = {
  [Key in keyof T & string]: T[Key] extends string ? never : Key | `${Key}.${GroupsIn<T[Key]>}`;
}[keyof T & string];

/** A dotted path to a message or a group of them. */
export type PathIn<T> = KeysIn<T> | GroupsIn<T>;

/** What stands at a path: a group, or the text of a message. */
export type MessagesAt<T, Path extends string> = Path extends `${infer Head}.${infer Rest}`
  ? Head extends keyof T
    ? MessagesAt<T[Head], Rest>
    : never
  : Path extends keyof T
    ? T[Path]
    : never;

/** A dotted path to a group of messages, such as "common.live.lifecycle". */
export type MessageGroup = GroupsIn<Messages>;

/** The keys below a group, or whole paths where there is no group. */
export type MessageKey<Group extends MessageGroup | ""> = Group extends ""
  ? KeysIn<Messages>
  : KeysIn<MessagesAt<Messages, Group>>;
