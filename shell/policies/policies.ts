import type { Href } from 'expo-router';

export type PolicyPageParams = { id: string; type: 'pages' | 'msg'; title?: string };

export const USER_AGREEMENT: PolicyPageParams = { id: '27', type: 'pages', title: '用户协议' };
export const PRIVACY_POLICY: PolicyPageParams = { id: '31', type: 'pages', title: '隐私政策' };

export const policyHref = (params: PolicyPageParams): Href => ({ pathname: '/policy-detail', params });
