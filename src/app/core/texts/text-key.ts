/**
 * The key of a text. Whatever holds one (a table, a property, the result of a function) has this type: `npm run lint`
 * then finds every key in use and fails when one has no text.
 */
export type TextKey = string & { readonly textKey?: never };
