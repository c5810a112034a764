import { startBackEnd } from './app.ts';

// Runs under `npm start`, which starts it anew after each change of the code.
await startBackEnd({ port: Number(process.env.BACK_END_PORT), latency: 150 });
