import { plainText } from './plain-text';

test.each([
  ['<p>&emsp;&emsp;城市<strong>冠军</strong>赛</p>\n<p>即日&nbsp;开赛</p>', '城市冠军赛 即日 开赛'],
  ['<style>p{color:red}</style><!-- <b>草稿</b> --><p title="a">报名<br/>开始</p>', '报名 开始'],
  ['&lt;b&gt; &#20061;&#x70B9; &amp;lt; &constructor; &#99999999;', '<b> 九点 &lt; &constructor;'],
  ['3 < 5，6 > 2', '3 < 5，6 > 2'],
  ['<p><img src="/a.png"></p><p>&nbsp;</p>', ''],
])('%s reads %s', (html, text) => expect(plainText(html)).toBe(text));
