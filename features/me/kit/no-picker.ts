/** What an installed app without a picker says. */
export const NO_PICKER = '当前安装包暂不支持相册上传，请更新到最新版本后重试';
