/** The terms of use by language: text, labels of the two buttons, title. */
export const TERMS: Record<string, [html: string, accept: string, refuse: string, title: string] | undefined> = {
  en: [
    `<h2>1. Purpose</h2>
     <p>This application helps the employees of the company to record their travel expenses and to follow their trips.</p>
     <h2>2. Your data</h2>
     <p>Receipts, amounts and bank details are used for reimbursement only:</p>
     <ul><li>they stay within the company;</li><li>your approver sees what you submit;</li>
     <li>you may ask to see and correct them at any time.</li></ul>
     <h2>3. Your account</h2>
     <p>Keep your password to yourself, and tell your administrator if you lose your phone.</p>`,
    'Accept',
    'Decline',
    'Terms of use',
  ],
  fr: [
    `<h2>1. Objet</h2>
     <p>Cette application aide les salariés de l'entreprise à saisir leurs frais et à suivre leurs voyages.</p>
     <h2>2. Vos données</h2>
     <p>Les justificatifs, montants et coordonnées bancaires ne servent qu'au remboursement :</p>
     <ul><li>ils restent dans l'entreprise ;</li><li>votre valideur voit ce que vous remettez ;</li>
     <li>vous pouvez les consulter et les faire corriger à tout moment.</li></ul>
     <h2>3. Votre compte</h2>
     <p>Gardez votre mot de passe pour vous et prévenez votre administrateur si vous perdez votre téléphone.</p>`,
    'Accepter',
    'Refuser',
    "Conditions d'utilisation",
  ],
  de: [
    `<h2>1. Zweck</h2>
     <p>Mit dieser Anwendung erfassen die Beschäftigten ihre Reisekosten und behalten ihre Reisen im Blick.</p>
     <h2>2. Ihre Daten</h2>
     <p>Belege, Beträge und Bankdaten dienen nur der Erstattung:</p>
     <ul><li>sie bleiben im Unternehmen;</li><li>Ihr Genehmiger sieht, was Sie einreichen;</li>
     <li>Sie können sie jederzeit einsehen und berichtigen lassen.</li></ul>
     <h2>3. Ihr Konto</h2>
     <p>Behalten Sie Ihr Passwort für sich und melden Sie den Verlust Ihres Telefons Ihrem Administrator.</p>`,
    'Annehmen',
    'Ablehnen',
    'Nutzungsbedingungen',
  ],
};
