/**
 * Sends a form like fetch, which does not tell how much of it has gone out. On phones, a whole film would also pass
 * through the memory of the scripts.
 */
export const sendForm = (url: string, request: RequestInit, onProgress?: (percent: number) => void) =>
  new Promise<Response>((resolve, reject) => {
    const sending = new XMLHttpRequest();
    sending.open(request.method ?? 'GET', url);
    for (const [name, value] of Object.entries(request.headers ?? {})) sending.setRequestHeader(name, value);
    sending.upload.onprogress = ({ lengthComputable, loaded, total }) => {
      if (lengthComputable && total > 0) onProgress?.(Math.min(100, Math.round((loaded * 100) / total)));
    };
    sending.onload = () => resolve(new Response(sending.responseText || null, { status: sending.status }));
    sending.onerror = reject;
    sending.onabort = reject;
    request.signal?.addEventListener('abort', () => sending.abort());
    sending.send(request.body as XMLHttpRequestBodyInit);
  });
