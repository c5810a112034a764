// Tells Xcode what capacitor.config.json says of the application: "npx cap sync" runs this. Android reads that file.
import { writeFileSync } from 'node:fs';
import config from '../capacitor.config.json';

const settings = {
  APPLICATION_NAME: config.appName,
  PRODUCT_BUNDLE_IDENTIFIER: config.appId,
  MARKETING_VERSION: config.version,
  CURRENT_PROJECT_VERSION: config.build,
  LINK_HOST: config.server.hostname,
};
const lines = Object.entries(settings).map(([name, value]) => `${name} = ${value}\n`);
writeFileSync('ios/App/application.xcconfig', `// From capacitor.config.json.\n${lines.join('')}`);
