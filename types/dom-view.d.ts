// A phone runs a 'use dom' file in a web view, so it needs the browser's types. Name it NAME.dom.tsx and import
// it by its @/ path: tsconfig.phone.json then sees this in its place, and the other passes check it and its props.
import type { ComponentType } from 'react';

type Prop = ((...values: any[]) => unknown) | {} | null | undefined;

declare const DomView: ComponentType<Record<string, Prop>>;
export default DomView;
