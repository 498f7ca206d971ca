type Page = { title: string; detail: string };

const userAgreement = `
<p>欢迎来到 Talvo电竞。这里是玩家组队、参赛、交朋友的地方，下面几条约定让每个人都玩得安心。</p>
<h2>一、账号</h2>
<ul>
  <li>用手机号即可注册，一个手机号对应一个账号。</li>
  <li>账号只供本人使用，请不要转借、出租或出售。</li>
  <li>发现账号异常时，请尽快在设置中修改密码并联系我们。</li>
</ul>
<h2>二、参赛与组队</h2>
<ol>
  <li>报名前请读完赛事规则，并如实填写游戏昵称和区服。</li>
  <li>开赛前 30 分钟完成签到，逾期视为放弃。</li>
  <li>使用外挂、代打或消极比赛的，取消成绩并限制报名。</li>
</ol>
<h2>三、钻石与订单</h2>
<p>钻石用于送礼物和预约电竞师，<strong>充值前请确认金额</strong>。订单取消时按下表退回：</p>
<table>
  <tr><th>取消时间</th><th>退回比例</th><th>由谁取消</th></tr>
  <tr><td>接单前</td><td>100%</td><td>买家</td></tr>
  <tr><td>接单后</td><td>100%</td><td>电竞师</td></tr>
  <tr><td>完成后</td><td>不退回</td><td>不能取消</td></tr>
</table>
<h2>四、友好交流</h2>
<p>请尊重每一位队友和对手。辱骂、骚扰、引战的内容会被删除，情节严重的账号将被封禁。</p>
<h2>五、未成年人</h2>
<p>未满 18 周岁的玩家请在监护人陪同下阅读本协议，并开启青少年模式。</p>`;

const privacyPolicy = `
<p>我们只收集让功能正常运转所需的信息，并告诉你每一项用在哪里。</p>
<h2>一、我们收集什么</h2>
<table>
  <tr><th>信息</th><th>用途</th><th>是否必需</th></tr>
  <tr><td>手机号</td><td>注册和登录</td><td>是</td></tr>
  <tr><td>昵称、头像</td><td>在队伍和聊天中展示</td><td>是</td></tr>
  <tr><td>相机、相册</td><td>发布图片、更换头像</td><td>否，使用时询问</td></tr>
  <tr><td>麦克风</td><td>语音房和语音消息</td><td>否，使用时询问</td></tr>
</table>
<h2>二、我们怎样保护</h2>
<ul>
  <li>数据加密传输，只有处理你请求的同事可以查看。</li>
  <li>不向任何人出售你的个人信息。</li>
  <li>注销账号后，个人信息会在 15 天内删除。</li>
</ul>
<h2>三、你的权利</h2>
<ol>
  <li>在“编辑资料”中查看和更正信息。</li>
  <li>在系统设置中随时收回权限。</li>
  <li>在“联系我们”中申请导出或删除数据。</li>
</ol>`;

const contact = `
<p>有问题，随时找我们聊。</p>
<ul>
  <li>在线客服：每天 9:00–24:00</li>
  <li>赛事咨询：请附上赛事名称和报名昵称</li>
  <li>商务合作：请留下公司名称和联系方式</li>
</ul>`;

const companionRules = `
<h2>接单前</h2>
<ol>
  <li>完成实名认证和大神认证。</li>
  <li>设置可接单时间，准时上线。</li>
</ol>
<h2>服务中</h2>
<ul>
  <li>不私下收款，不索要礼物。</li>
  <li>遇到争议先暂停服务，再联系客服。</li>
</ul>`;

const about = `
<p>Talvo电竞是玩家自己的赛场：看比赛、打比赛、找队友，都在这里。</p>
<h2>在这里你可以</h2>
<ul>
  <li>报名线上和线下赛事，追踪赛程与比分。</li>
  <li>找到附近的网吧，和朋友约一场开黑。</li>
  <li>预约电竞师，在语音房和广场认识同好。</li>
</ul>`;

const help = `
<h2>收不到验证码</h2>
<p>请确认手机号无误，并查看短信是否被拦截；一分钟后可以重新获取。</p>
<h2>怎样完成实名认证</h2>
<p>在“我的 - 设置 - 实名认证”上传身份证正面照片，填写姓名和身份证号。审核结果会通过系统通知告诉你。</p>
<h2>怎样更换头像框</h2>
<p>在“我的装扮”购买后，到背包里选择使用。</p>
<h2>没有找到答案</h2>
<p>请在“建议与反馈”里告诉我们，或联系在线客服。</p>`;

const minors = `
<p>我们希望每一位未成年玩家都健康地享受电竞。</p>
<ul>
  <li>未满 18 周岁的玩家不能申请成为电竞师。</li>
  <li>监护人可以在“设置”中开启青少年模式，开启后只能浏览赛事。</li>
  <li>关闭青少年模式需要独立密码，请由监护人保管。</li>
  <li>发现未成年人未经同意消费，请联系客服处理。</li>
</ul>`;

/** The texts that the service keeps, by the ids that the client knows. */
const pages: Partial<Record<string, Page>> = {
  25: { title: '关于我们', detail: about },
  26: { title: '联系我们', detail: contact },
  27: { title: '用户协议', detail: userAgreement },
  31: { title: '隐私政策', detail: privacyPolicy },
  32: { title: '帮助中心', detail: help },
  43: { title: '规则说明', detail: companionRules },
  44: { title: '未成年人保护', detail: minors },
};

/** A link that knows no id asks by the title. */
export const findPage = (id: string, title: string) =>
  id ? pages[id] : Object.values(pages).find((page) => page?.title === title);
