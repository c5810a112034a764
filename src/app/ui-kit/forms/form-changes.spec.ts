import { FormChanges } from './form-changes';

describe('FormChanges', () => {
  it('sends one change after the other and shows the last answer that came', async () => {
    const log: string[] = [];
    const changes = new FormChanges<string>((answer) => log.push(`shown ${answer}`));
    const change = (name: string, fails = false) =>
      changes.run(async () => {
        log.push(name);
        await new Promise((resolve) => setTimeout(resolve));
        if (fails) throw new Error(name);
        return name;
      });
    void change('a');
    void change('b');
    await expect(change('c', true)).rejects.toThrow('c');
    void change('d');
    await changes.settled();
    expect(log).toEqual(['a', 'b', 'c', 'shown b', 'd', 'shown d']);
  });
});
