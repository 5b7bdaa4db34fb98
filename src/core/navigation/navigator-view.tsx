import {
  Component,
  type ComponentType,
  createContext,
  memo,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useMemo,
  useRef,
  useSyncExternalStore,
} from 'react';
import { ScopeContext } from '../cubit/use-cubit';
import { translate } from '../i18n/translate';
import { showModernSnackBar } from '../widgets/snack-bars';
import { type Entry, navigator } from './navigator';

interface Here {
  entry: Entry;
  leaving: boolean;
  /** A page lies above: nothing of this one can be seen, so a map or an animation should rest. */
  covered: boolean;
}

const EntryContext = createContext<Here | null>(null);

/** The entry that this component is part of. */
export function useEntry(): Here {
  const here = useContext(EntryContext);
  if (!here) throw new Error('useEntry works inside a page');
  return here;
}

/** Lets the page answer the back button first; true means it did. */
export function useBackButton(onBack: () => boolean): void {
  const { entry } = useEntry();
  useLayoutEffect(() => {
    entry.onBack = onBack;
    return () => {
      if (entry.onBack === onBack) entry.onBack = undefined;
    };
  });
}

export function NavigatorView() {
  const entries = useSyncExternalStore(navigator.subscribe, navigator.snapshot);
  const top = navigator.top;
  return entries.map((entry, index) => {
    const View = entry.route.view as ComponentType<{ args: unknown }> | undefined;
    if (!View) return <div key={entry.id} className="absolute inset-0" aria-busy />;
    const covered = entries.slice(index + 1).some((above) => !above.leaving && above.route.shape === 'page');
    return (
      <EntryView
        key={entry.id}
        entry={entry}
        View={View}
        leaving={entry.leaving}
        isTop={entry === top}
        covered={covered}
      />
    );
  });
}

/** A page that can't be drawn takes only itself away. The last one starts the app anew, but not over and over. */
class Guard extends Component<{ id: number; children: ReactNode }> {
  override state = { broken: false };
  static getDerivedStateFromError = () => ({ broken: true });

  override componentDidCatch(error: unknown): void {
    reportError(error);
    showModernSnackBar(translate('unexpected_error'), 'error');
    if (navigator.open.length > 1) navigator.close(this.props.id);
    else if (performance.now() > 20_000) location.reload();
  }

  override render(): ReactNode {
    return this.state.broken ? null : this.props.children;
  }
}

const MODAL = { role: 'dialog', 'aria-modal': true } as const;

interface EntryViewProps extends Here {
  View: ComponentType<{ args: unknown }>;
  isTop: boolean;
}

const EntryView = memo(function EntryView({ entry, View, leaving, isTop, covered }: EntryViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const { shape, name } = entry.route;
  const isPage = shape === 'page';

  useLayoutEffect(() => {
    if (!isTop) return;
    const last = entry.focus instanceof HTMLElement && entry.focus !== document.body ? entry.focus : box.current;
    last?.focus({ preventScroll: true });
  }, [isTop, entry]);

  // Both stay the same objects: what opens above a page does not draw it anew.
  const here = useMemo(() => ({ entry, leaving, covered }), [entry, leaving, covered]);
  const view = useMemo(
    () => (
      <ScopeContext value={entry.scope}>
        <Guard id={entry.id}>
          <View args={entry.args} />
        </Guard>
      </ScopeContext>
    ),
    [entry, View],
  );
  const content = <EntryContext value={here}>{view}</EntryContext>;
  if (shape === 'bare') return content;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the backdrop; the keyboard closes with Escape
    <div
      ref={box}
      tabIndex={-1}
      inert={!isTop}
      data-entry={name}
      data-shape={shape}
      // Only the top one fades away; what leaves beneath a new page must not shine through.
      data-leaving={(leaving && !covered) || undefined}
      data-covered={covered || undefined}
      {...(!isPage && MODAL)}
      onClick={(event) => {
        if (!isPage && entry.closesOnTapOutside && event.target === event.currentTarget) navigator.back();
      }}
      onKeyDown={(event) => {
        if (!isPage && event.key === 'Escape') navigator.back();
      }}
    >
      {isPage ? content : <div className="surface">{content}</div>}
    </div>
  );
});
