import http from 'node:http';
it('x', async () => {
  const g = globalThis as any;
  console.log(String(g.originalFetch).slice(0,200), AbortController.toString().slice(0,60));
  const s = http.createServer((q, r) => { r.end(JSON.stringify(q.headers)); });
  await new Promise<void>((k) => s.listen(0, '127.0.0.1', () => k()));
  const a = s.address() as any;
  const c = new AbortController();
  const r = await g.originalFetch(`http://127.0.0.1:${a.port}/`, {method:'POST', signal: c.signal, body: new TextEncoder().encode('hi') as any}).catch((e: any) => e);
  console.log(r, await r.text?.());
  s.close();
});
