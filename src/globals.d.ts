/** True in builds that answer every request with canned replies; the compiler drops what hangs on it elsewhere. */
declare const MOCK: boolean;

/** SQLite as one script that loads no further file. */
declare module 'sql.js/dist/sql-wasm-inline.js' {
  export { default } from 'sql.js';
}
