import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { Root } from './app/root';
import { setupLocator } from './app/setup-locator';
import { keepEarlyErrors, reportFailedStart } from './app/start-crash-reports';
import { startServices } from './app/start-services';
import { locator } from './core/di/locator';
import { LanguageCubit } from './core/i18n/language-cubit';
import { translate } from './core/i18n/translate';
import { guardBackButton } from './core/navigation/back-button';
import { navigator } from './core/navigation/navigator';
import { logger } from './core/platform/logger';
import { AppPreferences } from './core/storage/app-preferences';
import { applyTheme, ThemeCubit } from './core/theme/theme-cubit';
import { takeNewVersion } from './native/new-version';
import './core/theme/fonts.css';
import './core/theme/app.css';
import { splashRoute } from '#splash';
import { showModernSnackBar } from './core/widgets/snack-bars';

/** The order matters: the theme and the language come from the preferences, and every page needs both. */
async function main(): Promise<void> {
  keepEarlyErrors();
  if (await takeNewVersion().catch(() => false)) return;
  setupLocator(locator);
  // A phone that refuses its storage still gets an app; signing in then says why it cannot last.
  await locator
    .get(AppPreferences)
    .init()
    .catch((error) => logger.error('❌ Preferences could not be opened: ', error));
  applyTheme(locator.get(ThemeCubit));
  await locator
    .get(LanguageCubit)
    .start()
    .catch((error) => logger.error('❌ The language could not be kept: ', error));

  navigator.onLoadError = (error) => {
    logger.error('❌ A page could not be loaded: ', error);
    showModernSnackBar(translate('page_load_error'), 'error');
    // The browser never asks again for a file that failed. Only an app that was started anew does.
    fetch('/', { cache: 'no-store' }).then(
      ({ ok }) => ok && location.reload(),
      () => undefined, // still no network: the message has said so
    );
  };
  guardBackButton(() => showModernSnackBar(translate('press_back_again'), 'info'));
  void navigator.push(splashRoute, undefined);

  const frame = document.getElementById('root');
  if (!frame) throw new Error('index.html has no #root');
  createRoot(frame).render(
    <StrictMode>
      <Root />
    </StrictMode>,
  );
  void startServices();
}

main().catch(reportFailedStart);
