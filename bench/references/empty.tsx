import { createRoot } from 'react-dom/client';
import { frame } from './frame';

/**
 * The UI library with next to nothing to draw. Without the dot the browser would hold the page back: it waits for
 * content, and shows an empty page later than a full one.
 */
createRoot(frame()).render('·');
document.body.setAttribute('data-ready', '');
