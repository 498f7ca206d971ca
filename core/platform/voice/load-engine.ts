import { openEnginePage } from './engine-page';

/** A phone's own audio neither plays a stream nor cancels echo, so the browser's engine runs in a web view. */
export const loadVoiceEngine = openEnginePage;
