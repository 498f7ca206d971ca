import Ionicons from '@expo/vector-icons/Ionicons';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const CERTIFICATION_STEPS = [
  { title: '选择游戏', subtitle: '挑选擅长游戏' },
  { title: '完善资料', subtitle: '填写认证信息' },
  { title: '完成注册', subtitle: '等待审核结果' },
];
const DONE = '#D86CFF';
const PENDING = '#8F88AA';

type CertificationStepHeaderProps = { currentStep?: number; title?: string; subtitle?: string; compact?: boolean };

export const CertificationStepHeader = ({
  currentStep = 1,
  title,
  subtitle,
  compact,
}: CertificationStepHeaderProps) => (
  <View style={[styles.header, !compact && styles.spaced]}>
    <Text style={styles.title}>{title || (CERTIFICATION_STEPS[currentStep - 1]?.title ?? '大神认证')}</Text>
    <Text style={styles.subtitle}>
      {subtitle || (CERTIFICATION_STEPS[currentStep - 1]?.subtitle ?? '完成资料后即可提交审核')}
    </Text>
    <View style={styles.steps}>
      {CERTIFICATION_STEPS.map(({ title: label }, index) => {
        const step = index + 1;
        const [isDone, isActive] = [step < currentStep, step === currentStep];
        return (
          <Fragment key={label}>
            {index > 0 && <View style={[styles.rail, step <= currentStep && styles.doneRail]} />}
            <View style={styles.step}>
              <View style={[styles.circle, isDone && styles.doneCircle, isActive && styles.activeCircle]}>
                {isDone ? (
                  <Ionicons name="checkmark" size={16} color={DONE} />
                ) : (
                  <Text style={[styles.label, isActive && styles.active]}>{step}</Text>
                )}
              </View>
              <Text style={[styles.label, isActive && styles.active]}>{label}</Text>
            </View>
          </Fragment>
        );
      })}
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 4 },
  spaced: { marginBottom: 6 },
  title: { color: '#FFFFFF', fontSize: 22, lineHeight: 30, fontWeight: '900' },
  subtitle: { ...TEXT.small, color: Dark.skin.muted, textAlign: 'center' },
  steps: { width: '100%', maxWidth: 360, flexDirection: 'row', marginTop: 12 },
  step: { width: 72, alignItems: 'center', gap: 6 },
  rail: { flex: 1, height: 2, marginTop: 16, borderRadius: 1, backgroundColor: '#34304F' },
  doneRail: { backgroundColor: '#B84CFF' },
  circle: {
    width: 28,
    height: 28,
    margin: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: PENDING,
    borderRadius: 17,
  },
  doneCircle: { borderColor: DONE },
  activeCircle: {
    width: 34,
    height: 34,
    margin: 0,
    borderWidth: 0,
    backgroundColor: '#7A3DFF',
    boxShadow: '0 0 14px rgba(122, 61, 255, 0.8)',
  },
  label: { ...TEXT.small, color: PENDING },
  active: { color: '#FFFFFF', fontWeight: '800' },
});
