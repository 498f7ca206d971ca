import { Refusal, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';

export type PaperKind = 'license' | 'authorization';

type Paper = { id: number; person: Person; kind: PaperKind; type: string; bytes: Uint8Array<ArrayBuffer> };

const LARGEST = 10 << 20;

/** By a file's first bytes: the type that a caller names proves nothing. */
const SIGNATURES = { 'image/png': '89504e47', 'image/jpeg': 'ffd8ff', 'application/pdf': '25504446' };

export type Papers = ReturnType<typeof createPapers>;

/** Licences and letters. Unlike other uploads they have no address: only their applicant gets them back. */
export function createPapers() {
  const all: Paper[] = [];

  return {
    keep(person: Person, kind: PaperKind, bytes: Uint8Array<ArrayBuffer>): number {
      if (bytes.length > LARGEST) throw new Refusal('材料不能超过10MB');
      const start = Buffer.from(bytes.subarray(0, 4)).toString('hex');
      const [type] = Object.entries(SIGNATURES).find(([, signature]) => start.startsWith(signature)) ?? [];
      if (!type) throw new Refusal('材料须为JPEG、PNG或PDF文件');
      return all.push({ id: all.length + 1, person, kind, type, bytes });
    },

    of: (person: Person, id: unknown) => all.find((paper) => paper.id === whole(id) && paper.person === person) ?? null,
  };
}
