#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <sys/resource.h>
#include "engine/device/window.h"
#include "engine/draw/batch_2d.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"

static double Now() { return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count(); }
static double Cpu() { rusage r; getrusage(RUSAGE_SELF, &r); return (r.ru_utime.tv_sec + r.ru_stime.tv_sec) * 1e3 + (r.ru_utime.tv_usec + r.ru_stime.tv_usec) / 1e3; }
static Color Hex(const char* t) { Color c; Color::Parse(t, c); return c; }

int main(int argc, char** argv) {
  const double start = Now();
  const int width = argc > 1 ? atoi(argv[1]) : 886, height = argc > 2 ? atoi(argv[2]) : 1180;
  const bool visible = argc > 4;
  Window::Open(visible ? WindowMode::Visible : WindowMode::Offscreen, width, height, "sample");
  const double opened = Now();
  Screen::Open("build/content");
  const double loaded = Now();
  const float s = Window::Width() / 886.0f;
  const Color ink = Hex("#3A2740"), soft = Hex("#6B5470"), paper = Hex("#FFFDFA");
  const auto sprite = [](const char* n) -> const Sprite& { static Sprite none; const Sprite* p = Sprites::Find(n); if (!p) printf("no sprite %s\n", n); return p ? *p : none; };
  double first = 0;
  const int frames = argc > 3 ? atoi(argv[3]) : 30;
  double work = 0, whole = 0, cpu = 0;
  for (int frame = 0; frame < frames; ++frame) {
    const double a = Now();
    Window::Poll();
    Batch2D& b = Screen::BeginFrame(Hex("#7B5F6E"));
    Matrix4 m; m.m[0] = m.m[5] = s;
    b.SetPlace(m);
    const float H = Window::Height() / s;
    const auto card = [&](float x, float y, const char* title, const char* body, const char* left, const char* right) {
      const float w = 760, h = 402; y = H - y - h;
      b.Image({x, y, w, h}, sprite("ui/popup"));
      b.Text(LayOutText(title, {.size = 48, .across = TextAcross::Center}, {w, h - 50}), {x, y}, ink);
      b.Text(LayOutText(body, {.size = 32, .isBold = false, .across = TextAcross::Center, .lineHeight = 44 / 32.f}, {w, h - 115}), {x, y}, soft);
      b.Image({x + 40, y + 46, 330, 112}, sprite("ui/button_second"));
      b.Image({x + 390, y + 46, 330, 112}, sprite("ui/button_main"));
      b.Text(LayOutText(left, {.size = 40, .across = TextAcross::Center, .upright = TextUpright::Middle}, {330, 112}), {x + 40, y + 46}, ink);
      b.Text(LayOutText(right, {.size = 40, .across = TextAcross::Center, .upright = TextUpright::Middle}, {330, 112}), {x + 390, y + 46}, paper);
    };
    card(63, 40, "Keep this look?", "Wear it home, or change back into\nthe outfit you came with.", "Change back", "Keep it");
    card(63, 500, "このコーデにする？", "このまま帰るか、\n元の服に着替えるかを選べます。", "着替える", "このまま");
    const float y = H - 960;
    const auto label = [&](float x, float yy, const char* t, float size, bool bold, Color c, float w = 0) { b.Text(LayOutText(t, {.size = size, .isBold = bold}, {w, 0}), {x, y - yy}, c); };
    b.Fill({20, 20, 846, y}, Hex("#FDF4EA"));
    label(40, 0, "12,850  1,606  24/30  Badge 22", 22, true, ink);
    label(440, 0, "Label 26 Dresses Power 160", 26, true, soft);
    label(40, 40, "Rich: <color=#A5234A>berry</color> <size=+10>big</size> <i>italic</i> <u>under lined</u> <b>bold</b> <sprite name=\"ui/dot\"> ok", 28, false, ink);
    b.Image({40, y - 110, 300, 40}, sprite("ui/bar"));
    b.Image({40, y - 110, 300, 40}, sprite("ui/bar_honey"), {}, {.fill = ImageFill::Right, .amount = 0.6f});
    b.Image({360, y - 130, 80, 80}, sprite("ui/map_daily"), {}, {.fill = ImageFill::Clockwise, .amount = 0.8f});
    b.Image({460, y - 130, 80, 80}, sprite("ui/map_daily"), {}, {.fill = ImageFill::CounterClockwise, .amount = 0.3f});
    b.Image({560, y - 130, 80, 80}, sprite("ui/map_daily"), {}, {.effects = GreyEffect});
    b.PushMask({660, y - 140, 90, 90}, sprite("ui/tabs"));
    b.Fill({650, y - 140, 60, 200}, Hex("#1D7C84"));
    b.PopMask();
    b.PushClip({40, y - 200, 500, 60}, {.left = 60, .right = 100});
    b.Image({40, y - 220, 500, 90}, sprite("ui/button_video"));
    b.PopClip();
    Matrix4 turn = m * Matrix4::Placement({700, y - 170, 0}, Quaternion::Euler({0, 0, 15}), {1, 1, 1});
    b.SetPlace(turn);
    b.Text(LayOutText("Turned 30", {.size = 30}, {0, 0}), {-60, 0}, ink, {.outline = 3, .outlineColor = paper, .shadowOffset = {0, -4}, .shadowBlur = 6, .shadowColor = Hex("#5A2E3A")});
    b.SetPlace(m);
    if (frame == frames - 1) Screen::CaptureFrame("/tmp/draw/sample.png");
    const double c = Now();
    Screen::EndFrame();
    const double d = Now();
    if (!frame) first = d - start, cpu = Cpu();
    else work += c - a, whole += d - a;
    if (frame == frames - 1) printf("draws %d\n", b.DrawCount());
  }
  printf("%s window %.1f load %.1f first frame %.1f ms; work %.3f whole %.3f cpu %.1f\n", Gpu::Name().c_str(), opened - start, loaded - opened, first, work / (frames - 1), whole / (frames - 1), (Cpu() - cpu) / (frames - 1));
  Screen::Close();
  Window::Close();
}
