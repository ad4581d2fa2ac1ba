/*
 * Opens the SDL window with its OpenGL ES context and turns SDL's events into the game's input.
 * Open tries the wished mode and steps down until one works; in the last one there is no window,
 * and just the size is remembered. Poll empties SDL's queue, feeds mouse, touch, keys and text to
 * Input with positions in pixels from the bottom left, and returns the rest as notices. All
 * functions share one state, which Close resets as a whole, so nothing of an earlier window is
 * left for the next.
 */
#include "engine/device/window.h"

#include <SDL.h>

#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/input/input.h"

struct WindowState {
  WindowMode mode = WindowMode::None;
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  int width = 0, height = 0;
  std::vector<SDL_FingerID> touches;  // the place in this list is the finger's number
  std::string clipboard;              // while there is no window
};
static WindowState& State() {
  static WindowState state;
  return state;
}

static bool OpenWith(WindowMode mode, int width, int height, const std::string& title) {
  WindowState& state = State();
  // The hints come before the video system starts, as SDL chooses the driver then. Null leaves the
  // choice to SDL.
  SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, mode == WindowMode::Offscreen ? "offscreen" : nullptr,
                          SDL_HINT_OVERRIDE);
  SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // the older way may come without a stencil
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");   // a finger is a finger, not a mouse as well
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;

  // These must be set before the window is made, because SDL picks its pixel format by them.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  for (const SDL_GLattr color : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
    SDL_GL_SetAttribute(color, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // all drawing goes to a target of our own first

  SDL_Rect screen;
  if (mode == WindowMode::Visible && SDL_GetDisplayUsableBounds(0, &screen) == 0) {
    constexpr int titleBar = 40;
    // The 1 keeps a window from being enlarged. For 1000 x 2080 on a usable area of 1920 x 1080
    // the height decides: 1040 / 2080 = 0.5, which gives 500 x 1040.
    const float fit = std::min({1.0f, float(screen.w) / width, float(screen.h - titleBar) / height});
    width = static_cast<int>(width * fit);
    height = static_cast<int>(height * fit);
  }
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  state.window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  if (state.window) state.context = SDL_GL_CreateContext(state.window);
  // Whatever did succeed is undone, so that Open can start the next mode from the beginning.
  if (!state.context) {
    if (state.window) SDL_DestroyWindow(state.window);
    state.window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return false;
  }
  // 1 waits for the display's refresh at each swap; 0, for offscreen, doesn't wait.
  SDL_GL_SetSwapInterval(mode == WindowMode::Visible);
  // On screens with a high density the drawable has more pixels than the window has units; the
  // pixels are what Width and Height tell.
  SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
  // SDL may begin with text input on; it stays off until AcceptText asks for it.
  SDL_StopTextInput();
  state.mode = mode;
  return true;
}

// A mode that fails is lowered and falls into the next check, so Visible may pass through
// Offscreen to None. OpenWith stores the mode when it succeeds; for None, Close has already reset
// it.
void Window::Open(WindowMode mode, int width, int height, const std::string& title) {
  Close();
  if (mode == WindowMode::Visible && !OpenWith(mode, width, height, title)) {
    LogWarning("No window: {0}. The game draws without a display.", SDL_GetError());
    mode = WindowMode::Offscreen;
  }
  if (mode == WindowMode::Offscreen && !OpenWith(mode, width, height, title)) {
    LogWarning("No drawing: {0}. The game runs without.", SDL_GetError());
    mode = WindowMode::None;
  }
  if (mode != WindowMode::None) return;
  State().width = width;
  State().height = height;
}

void Window::Close() {
  WindowState& state = State();
  if (state.window) {
    // The context goes before the window it was made for.
    SDL_GL_DeleteContext(state.context);
    SDL_DestroyWindow(state.window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  state = {};
}

WindowMode Window::Mode() { return State().mode; }
int Window::Width() { return State().width; }
int Window::Height() { return State().height; }

void Window::Show() {
  if (State().window) SDL_GL_SwapWindow(State().window);
}

// Window units grow downward, and are larger than pixels on some screens.
static Vector2 PixelAt(int x, int y) {
  WindowState& state = State();
  int width, height;
  SDL_GetWindowSize(state.window, &width, &height);
  // The half aims at the middle of the unit. In a window of 500 x 1000 units with 1000 x 2000
  // pixels, (10, 20) becomes (21, 1959).
  return {(x + 0.5f) * state.width / width, state.height - (y + 0.5f) * state.height / height};
}

// The mouse shares number 0 with the first finger that touches.
static void FeedMouse(InputEvent::Kind kind, int x, int y) {
  Input::Feed({.kind = kind, .finger = 0, .position = PixelAt(x, y)});
}

// Gives each finger a small number that stays the same until it is lifted. With fingers on 0 and
// 1, lifting the first frees place 0 without moving the second; the next finger takes 0 again.
// Moves and lifts of a finger whose touch was not seen are ignored.
static void FeedTouch(const SDL_TouchFingerEvent& touch) {
  constexpr SDL_FingerID nobody = -1;
  WindowState& state = State();
  auto place = std::find(state.touches.begin(), state.touches.end(), touch.fingerId);
  if (place == state.touches.end()) {
    if (touch.type != SDL_FINGERDOWN) return;
    place = std::find(state.touches.begin(), state.touches.end(), nobody);
    if (place == state.touches.end()) place = state.touches.insert(place, nobody);
    *place = touch.fingerId;
  }
  const auto kind = touch.type == SDL_FINGERDOWN ? InputEvent::FingerDown
                    : touch.type == SDL_FINGERUP ? InputEvent::FingerUp
                                                 : InputEvent::FingerMove;
  // SDL gives touches as parts of the window from 0 to 1, growing downward, so they are scaled to
  // pixels and the height is turned over.
  Input::Feed({.kind = kind,
               .finger = static_cast<int>(place - state.touches.begin()),
               .position = {touch.x * state.width, (1 - touch.y) * state.height}});
  // Freed after the event is fed, which still needs the number.
  if (touch.type == SDL_FINGERUP) *place = nobody;
}

// A key held down comes again as a repeat, and each repeat is fed too.
static void FeedKey(SDL_Keycode key) {
  if (key == SDLK_ESCAPE || key == SDLK_AC_BACK) Input::Feed({.kind = InputEvent::Back});
  if (key == SDLK_BACKSPACE) Input::Feed({.kind = InputEvent::Erase});
  if (key == SDLK_RETURN || key == SDLK_KP_ENTER) Input::Feed({.kind = InputEvent::Submit});
}

static void TakeWindowEvent(Uint8 kind, WindowNotices& notices) {
  WindowState& state = State();
  if (kind == SDL_WINDOWEVENT_FOCUS_LOST) notices.lostFocus = true;
  if (kind == SDL_WINDOWEVENT_FOCUS_GAINED) notices.gainedFocus = true;
  if (kind == SDL_WINDOWEVENT_SIZE_CHANGED) {
    const int width = state.width, height = state.height;
    SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    // The event may come without any change in pixels, so the sizes are compared. Several changes
    // in one frame add up to one notice.
    notices.resized |= width != state.width || height != state.height;
  }
}

WindowNotices Window::Poll() {
  WindowNotices notices;
  SDL_Event event;
  // The window is checked on each pass; without one, SDL's queue is not touched.
  while (State().window && SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        notices.quit = true;
        break;
      case SDL_WINDOWEVENT:
        TakeWindowEvent(event.window.event, notices);
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
          FeedMouse(InputEvent::FingerDown, event.button.x, event.button.y);
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
          FeedMouse(InputEvent::FingerUp, event.button.x, event.button.y);
        break;
      case SDL_MOUSEMOTION:
        FeedMouse(InputEvent::FingerMove, event.motion.x, event.motion.y);
        break;
      case SDL_MOUSEWHEEL: {
        int x, y;
        // The wheel event is placed where the mouse is now, as SDL tells it.
        SDL_GetMouseState(&x, &y);
        Input::Feed({.kind = InputEvent::Wheel, .position = PixelAt(x, y), .amount = event.wheel.preciseY});
        break;
      }
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP:
        FeedTouch(event.tfinger);
        break;
      case SDL_KEYDOWN:
        FeedKey(event.key.keysym.sym);
        break;
      case SDL_TEXTINPUT:
        Input::Feed({.kind = InputEvent::Text, .text = event.text.text});
        break;
    }
  }
  return notices;
}

void Window::AcceptText(bool accept) {
  if (!State().window) return;
  if (accept)
    SDL_StartTextInput();
  else
    SDL_StopTextInput();
}

void Window::ShowError(const std::string& title, const std::string& text) {
  // The box holds the program until it is closed; without a window it is left out, so such a run
  // goes on.
  if (State().window)
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), State().window);
}

std::string Window::ClipboardText() {
  if (!State().window) return State().clipboard;
  char* text = SDL_GetClipboardText();
  // SDL's copy has to be given back with SDL_free, so the text is copied first; null becomes an
  // empty text.
  const std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}

void Window::SetClipboardText(const std::string& text) {
  // Stored even while a window is open, but read back only when there is none. Close empties it.
  State().clipboard = text;
  if (State().window) SDL_SetClipboardText(text.c_str());
}
