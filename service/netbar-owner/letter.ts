const lines = (...labels: string[]) => labels.map((label) => `<p class="line">${label}：<span></span></p>`).join('\n');

/** To be printed, filled in by hand, sealed and photographed. */
export const LETTER = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>网吧负责人授权书</title>
<style>
  @page { size: A4; margin: 22mm; }
  body { max-width: 680px; margin: 32px auto; padding: 0 20px; color: #111; font: 16px/1.9 serif; }
  h1 { margin-bottom: 28px; font-size: 26px; letter-spacing: 4px; text-align: center; }
  .line { display: flex; margin: 10px 0; }
  .line span { flex: 1; border-bottom: 1px solid #111; }
  footer { max-width: 340px; margin: 48px 0 0 auto; }
  aside { padding: 10px 14px; border-radius: 10px; background: #f1eaff; font: 14px/1.6 sans-serif; }
  @media print { body { margin: 0; } aside { display: none; } }
</style>
<aside>请打印本页，填写并加盖主体公章后拍照上传。负责人姓名须与实名账号一致。</aside>
<h1>网吧负责人授权书</h1>
${lines('授权主体', '统一社会信用代码', '门店名称', '门店地址', '负责人实名', '负责人 Talvo ID')}
<p>本主体授权上述负责人代表本门店入驻 Talvo电竞，并办理以下事项：</p>
<ol>
  <li>维护门店资料；</li>
  <li>管理门店电竞师；</li>
  <li>配置奖品并提交审核，核销奖品；</li>
  <li>查看和管理经营数据。</li>
</ol>
<p>本授权不默认包含提现权限，不设期限。如有争议或负责人变更，由本主体联系平台客服办理。</p>
<footer>
${lines('负责人签字', '主体签章', '签署日期')}
</footer>
</html>`;
