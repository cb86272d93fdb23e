/** True in builds that answer every request with canned replies; the compiler drops what hangs on it elsewhere. */
declare const MOCK: boolean;
