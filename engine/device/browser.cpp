/*
 * Asks SDL to open the address when the window is visible; a failure is only logged, and the event
 * follows either way.
 */
#include "engine/device/browser.h"

#include <SDL.h>

#include "engine/base/log.h"
#include "engine/device/window.h"

void Browser::Open(const std::string& address) {
  if (Window::Mode() == WindowMode::Visible && SDL_OpenURL(address.c_str()) != 0)
    LogWarning("Can't open {0}: {1}", address, SDL_GetError());
  OnOpened()(address);
}

Event<const std::string&>& Browser::OnOpened() {
  static Event<const std::string&> onOpened;
  return onOpened;
}
