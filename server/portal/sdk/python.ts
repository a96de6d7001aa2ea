import { type Api, nameOf, type Operation } from '../api';
import { inputsOf } from './inputs';
import { identifiers } from './names';

const KEYWORDS =
  `and as assert async await break class continue def del elif else except finally for from global if import
  in is lambda nonlocal not or pass raise return try while with yield`.split(/\s+/);

const head = (serverUrl: string) => `import json
import urllib.error
import urllib.parse
import urllib.request


def _text(value):
    return json.dumps(value) if isinstance(value, bool) else value


def _given(values):
    return {name: _text(value) for name, value in values.items() if value is not None}


class ApiError(Exception):
    def __init__(self, status, body):
        super().__init__("The server answered with status %d" % status)
        self.status = status
        self.body = body


class Client:
    def __init__(self, base_url=${serverUrl}, headers=None):
        """The headers go with every request, such as an authorization."""
        self._base_url = base_url.rstrip("/")
        self._headers = headers or {}

    def _send(self, method, path, values, query, headers, body):
        for name, value in values.items():
            path = path.replace("{" + name + "}", urllib.parse.quote(str(_text(value)), safe=""))
        search = urllib.parse.urlencode(_given(query), doseq=True)
        data = None if body is None else json.dumps(body).encode()
        sent = {} if data is None else {"Content-Type": "application/json"}
        sent.update(self._headers)
        sent.update({name: str(value) for name, value in _given(headers).items()})
        address = self._base_url + path + ("?" + search if search else "")
        request = urllib.request.Request(address, data=data, headers=sent, method=method)
        try:
            with urllib.request.urlopen(request) as answer:
                text = answer.read().decode()
                return json.loads(text) if "json" in answer.headers.get_content_type() else text
        except urllib.error.HTTPError as error:
            raise ApiError(error.code, error.read().decode()) from None
`;

/** A literal that is the same in JSON and in Python, with everything beyond ASCII escaped. */
const literal = (text: string) =>
  JSON.stringify(text).replace(/[^\x20-\x7e]/gu, (character) => {
    const code = (character.codePointAt(0) ?? 0).toString(16);
    return code.length > 4 ? `\\U${code.padStart(8, '0')}` : `\\u${code.padStart(4, '0')}`;
  });

function method(operation: Operation, name: string) {
  const argument = identifiers('snake', new Set([...KEYWORDS, 'self', 'body']));
  const { path, query, header } = inputsOf(operation);
  const named = (parameters: typeof path) =>
    parameters.map((parameter) => ({ ...parameter, argument: argument(parameter.name) }));
  const groups = [named(path), named(query), named(header)];
  const all = groups.flat().map(({ argument, required }) => `${argument}${required ? '' : '=None'}`);
  if (operation.takesBody) all.push('body=None');
  const values = groups.map((group) => `{${group.map((one) => `${literal(one.name)}: ${one.argument}`).join(', ')}}`);
  const sent = [
    literal(operation.method.toUpperCase()),
    literal(operation.path),
    ...values,
    operation.takesBody ? 'body' : 'None',
  ];
  return `
    def ${name}(self${all.length > 0 ? `, *, ${all.join(', ')}` : ''}):
        return self._send(${sent.join(', ')})
`;
}

/** A client of an API in Python, with names and texts as literals alone. It needs only the standard library. */
export function pythonClient({ operations, serverUrl = '' }: Api) {
  const name = identifiers('snake', new Set(KEYWORDS));
  return head(literal(serverUrl)) + operations.map((operation) => method(operation, name(nameOf(operation)))).join('');
}
