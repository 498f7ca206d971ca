import { MAX_CELL_SPAN, TABLE_COLUMN_WIDTH } from './table-columns';

/**
 * Runs inside the page, also in the old web views of old phones: hence the plain language. It tells
 * the app how tall the content is and which links and pictures are pressed.
 */
export const RICH_TEXT_BRIDGE_SCRIPT = `(function () {
  var content = document.getElementById('rich-text-content');
  var documentId = document.documentElement.getAttribute('data-rich-text-document');
  var reportedHeight = 0;

  function send(type, value) {
    var message = JSON.stringify({ type: type, value: value, documentId: documentId });
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(message);
    else if (window.parent !== window) window.parent.postMessage(message, '*');
  }

  function fail(error) {
    var detail = String((error && error.message) || error || 'unknown');
    send('status', 'bridge-error:' + detail.slice(0, 480));
  }

  function guarded(step) {
    return function (event) {
      try {
        step(event);
      } catch (error) {
        fail(error);
      }
    };
  }

  var measure = guarded(function () {
    var laidOut = content.getBoundingClientRect();
    // What is too wide for the page gives a browser's window a scroll bar, which needs room as well.
    // On a phone the same difference grows with the view, and the view would grow with it without end.
    var scrollBar = window.ReactNativeWebView ? 0 : window.innerHeight - document.documentElement.clientHeight;
    var height = Math.max(1, Math.ceil(Math.max(content.scrollHeight, laidOut.height))) + scrollBar;
    // A browser may run this before it has laid the page out, which then has no width yet.
    if (!laidOut.width || height === reportedHeight) return;
    reportedHeight = height;
    send('height', height);
  });

  function readSpan(span) {
    return Math.min(Math.max(Math.floor(span) || 1, 1), ${MAX_CELL_SPAN});
  }

  function countColumns(rows) {
    var coveredUntil = [];
    var count = 1;
    for (var row = 0; row < rows.length; row++) {
      var column = 0;
      for (var i = 0; i < rows[row].cells.length; i++) {
        var cell = rows[row].cells[i];
        var span = readSpan(cell.colSpan);
        for (var free = 0; free < span; column++) {
          free = coveredUntil[column] > row ? 0 : free + 1;
        }
        for (var covered = column - span; covered < column; covered++) {
          coveredUntil[covered] = row + readSpan(cell.rowSpan);
        }
        count = Math.max(count, column);
      }
    }
    return count;
  }

  function wrapTable(table) {
    if (table.closest('.rich-text-table-scroll')) return;
    var box = document.createElement('div');
    box.className = 'rich-text-table-scroll';
    var minWidth = countColumns(table.rows) * ${TABLE_COLUMN_WIDTH};
    table.style.setProperty('--rich-text-table-min-width', minWidth + 'px');
    table.parentNode.insertBefore(box, table);
    box.appendChild(table);
  }

  function press(event) {
    var link = event.target.closest('a[href]');
    var image = event.target.closest('img[src]');
    if (link) {
      event.preventDefault();
      send('link', link.href);
    } else if (image) {
      send('image', image.src);
    }
  }

  function watchSize() {
    if (window.ResizeObserver) {
      new ResizeObserver(measure).observe(content);
    } else {
      new MutationObserver(measure).observe(content, {
        attributes: true,
        characterData: true,
        childList: true,
        subtree: true,
      });
    }
  }

  function watchFonts() {
    if (!document.fonts) return;
    document.fonts.ready.then(measure, fail);
    document.fonts.addEventListener('loadingdone', measure);
  }

  guarded(function () {
    send('status', 'bridge-ready');
    Array.prototype.forEach.call(document.querySelectorAll('table[data-rich-text-table="true"]'), wrapTable);
    document.addEventListener('click', guarded(press));
    // None of these bubbles; on their way down they all pass the document.
    ['load', 'error', 'loadedmetadata', 'toggle'].forEach(function (name) {
      document.addEventListener(name, measure, true);
    });
    window.addEventListener('resize', measure);
    window.addEventListener('load', measure);
    watchSize();
    watchFonts();
    measure();
    requestAnimationFrame(measure);
    setTimeout(measure, 100);
    setTimeout(measure, 500);
  })();
  // The value that web views ask of a script.
  return true;
})();`;
