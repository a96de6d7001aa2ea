import type { Outcome, Task } from './apart';
import { Refusal } from './refusals';

async function work({ module, name, input }: Task): Promise<Outcome> {
  try {
    return { result: await (await import(module))[name](input) };
  } catch (failure) {
    return failure instanceof Refusal ? { refusal: { status: failure.status, message: failure.message } } : { failure };
  }
}

process.on('message', async (task: Task) => process.send?.({ outcome: await work(task) }));
