/** Two buttons in one frame, of which the pressed one is the present choice. */
export const SWITCH_STYLE = `
  :host {
    display: flex;
    flex-wrap: wrap;
    gap: var(--space-1);
    margin-block: var(--space-2);
    padding: var(--space-1);
    border-radius: var(--radius-m);
    background: var(--color-sunken);
  }
  button {
    flex: 1 1 40%;
    min-width: min-content;
    min-height: 44px;
    padding: var(--space-1) var(--space-2);
    border-radius: var(--radius-s);
    background: transparent;
    color: var(--color-text-muted);
    font: inherit;
    font-weight: 600;
    line-height: 1.2;
  }
  button[aria-pressed='true'] {
    background: var(--color-surface);
    color: var(--color-primary-text);
    box-shadow: var(--shadow-card);
  }
  button.danger {
    color: var(--color-danger-text);
  }
  button:disabled {
    cursor: default;
    opacity: 0.7;
  }
`;
