import { useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';

import { asRecord, asText } from '@/core/api/readers';
import { Refusal, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { getTournamentBootstrap, getTournamentProjectDetail } from '@/features/tournaments/api';
import { Light } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { AppRichText } from '@/ui/rich-text/rich-text';

import { RegistrationPage } from '../kit/registration-page';

/** Both are HTML. */
type Rules = { project: string; tournament: string };

async function loadRules(comp_id: string, category_id: string, signal: AbortSignal): Promise<Rules> {
  if (!comp_id || !category_id) throw new Refusal('缺少赛事或项目编号，请返回报名页重试');
  const [bootstrap, { competition, project, content }] = await Promise.all([
    getTournamentBootstrap({ comp_id }, { signal }),
    getTournamentProjectDetail({ comp_id, category_id }, { signal }),
  ]);
  // As it came: rules that did not come must not pass for rules that nobody wrote.
  const info = asRecord(asRecord(bootstrap)?.info) ?? {};
  if (asText(info.comp_id) !== comp_id || competition.comp_id !== comp_id || project.category_id !== category_id) {
    throw new Refusal('赛事或项目资料不匹配，请返回报名页重试');
  }
  if (typeof info.rule_text !== 'string') throw new Refusal('赛事规则资料暂不可用，请稍后重试');
  return { project: content.rules_html, tournament: info.rule_text };
}

export function SignupRulesScreen() {
  const params = useLocalSearchParams();
  const tournamentId = getParamText(params.tournamentId);
  const categoryId = getParamText(params.categoryId);
  const [load, loader] = useLoader<Rules>();
  const reload = useCallback(() => {
    void loader.load('first', (signal) => loadRules(tournamentId, categoryId, signal), { drop: 'now' });
  }, [loader, tournamentId, categoryId]);
  useEffect(reload, [reload]);

  return (
    <RegistrationPage title="赛事报名规则" maxWidth={960} tabIndex={0}>
      {load.is === 'loading' && <PageState is="loading" text="报名规则加载中" />}
      {load.is === 'failed' && (
        <PageState
          is="failed"
          text={errorText(load.error, '报名规则加载失败')}
          actionLabel="重新加载"
          onActionPress={reload}
        />
      )}
      {load.is === 'ready' && (
        <>
          <Light.Card title="当前项目规则">
            <AppRichText html={load.data.project} emptyText="当前项目暂未配置规则" />
          </Light.Card>
          <Light.Card title="整场赛事规则">
            <AppRichText html={load.data.tournament} emptyText="整场赛事暂未配置通用规则" />
          </Light.Card>
        </>
      )}
    </RegistrationPage>
  );
}
