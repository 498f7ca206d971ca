/**
 * Styles the text within its wrapper, and the scroll boxes that the page's script puts around
 * tables. `flow-root` keeps the margins of the content inside the wrapper, so that the measured
 * height contains them. A table is at least as wide as the box or as the script's variable,
 * whichever is more: three columns of 160px ask for 480px, so on a page 358px wide the box scrolls
 * sideways. The dark rules for links and cells are as specific as the light ones and must come
 * after them.
 */
export const RICH_TEXT_CSS = `
.app-rich-text-body {
  display: flow-root;
  min-width: 0;
  margin: 0;
  color: #0f1115;
  font: 400 14px/22px "Hiragino Sans GB", "PingFang SC", "Noto Sans CJK SC", "Noto Sans SC",
    "Microsoft YaHei", -apple-system, BlinkMacSystemFont, "Segoe UI", sans-serif;
  overflow-wrap: anywhere;
  word-break: break-word;
}
.app-rich-text-body > :first-child { margin-top: 0; }
.app-rich-text-body > :last-child { margin-bottom: 0; }
.app-rich-text-body a { color: #4b3fe0; }
.app-rich-text-body--dark { background: #06102d; color: #f5f3fa; }
.app-rich-text-body img,
.app-rich-text-body video { display: block; max-width: 100% !important; height: auto !important; }
.app-rich-text-body iframe { display: block; max-width: 100% !important; border: 0; }
.app-rich-text-body iframe:not([src]) { display: none; }
.app-rich-text-body pre { white-space: pre-wrap; }
.app-rich-text-body th,
.app-rich-text-body td { padding: 8px; border: 1px solid rgba(17, 24, 39, 0.16); vertical-align: top; }
.app-rich-text-body--dark a { color: #a78bfa; }
.app-rich-text-body--dark th,
.app-rich-text-body--dark td { border-color: rgba(245, 243, 250, 0.24); }
.rich-text-table-scroll {
  width: 100%;
  max-width: 100%;
  margin: 12px 0;
  overflow-x: auto;
  overscroll-behavior-x: contain;
  -webkit-overflow-scrolling: touch;
}
.rich-text-table-scroll > table {
  display: table;
  width: auto;
  min-width: max(100%, var(--rich-text-table-min-width, 100%)) !important;
  border-collapse: collapse;
}
`;
