export function MainNavigationScreen() {
  return <p className="p-24">home</p>;
}
