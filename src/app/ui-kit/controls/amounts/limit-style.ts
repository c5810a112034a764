/**
 * Lays out a limit message as a row with a fixed-size icon.
 */
export const LIMIT_STYLE = `
  p {
    display: flex;
    align-items: center;
    gap: var(--space-2);
    margin: 0;
    padding: var(--space-2) var(--space-4);
    font-size: var(--text-s);
  }
  ion-icon {
    flex: none;
    font-size: 20px;
  }
`;
