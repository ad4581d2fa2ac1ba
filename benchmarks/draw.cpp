// A full dress-up screen at 720 x 1280: 300 sprites and 60 labels, all collected anew for each frame; and a
// dressed figure with smooth edges.
#include <benchmark/benchmark.h>

#include "engine/device/window.h"
#include "engine/draw/batch_2d.h"
#include "engine/draw/drawing.h"
#include "engine/draw/mesh_batch.h"
#include "game/characters/figure/outfit.h"
#include "tests/source_folder.h"

namespace {

constexpr int ScreenWidth = 720, ScreenHeight = 1280;
// 720 / 886 is about 0.813. The 1,280 pixels of height are then about 1,575 units, the height of
// the wall.
constexpr float Unit = ScreenWidth / 886.0f;  // pixels for an authored unit

const Color ink{0.227f, 0.153f, 0.251f, 1}, soft{0.420f, 0.329f, 0.439f, 1}, paper{1, 0.992f, 0.980f, 1};

// Collects one frame into the batch. The counters start at 0 and tell Draw how much filler is
// missing, so a new object is made for each frame.
class DressUp {
 public:
  explicit DressUp(Batch2D& batch) : batch_(batch) {}

  void Draw() {
    Matrix4 place;
    // Scales across and up, so that everything below can be placed in authored units.
    place.m[0] = place.m[5] = Unit;
    batch_.SetPlace(place);
    // From back to front: the wall covers the whole screen and the rest lies over it.
    Stage();
    TopBar();
    Wishes();
    Sheet();
    // The parts above make 156 sprites, so 144 hearts follow, in twelve rows of twelve. The count
    // picks the place: number 156 is in column 0 of row 1, at 350, 760.
    while (sprites < 300)
      Sprite("particle/heart",
             {350.0f + float(sprites % 12) * 42, 720.0f + float(sprites / 12 % 12) * 40, 40, 40});
    // 34 labels are there already and 26 follow, from "+238" to "+413".
    while (labels < 60)
      Label("+" + std::to_string(labels * 7),
            {20 + float(labels % 5) * 60, 780 + float(labels / 5 % 5) * 30, 60, 26}, 22, ink);
  }

  int sprites = 0, labels = 0;

 private:
  void Sprite(std::string_view name, const Rect& place, const ImageLook& look = {}) {
    // The type needs its :: because the method of the same name hides it. A name that is not found
    // draws nothing but is still counted, so the filling loop in Draw ends in any case.
    if (const ::Sprite* sprite = Sprites::Find(name)) batch_.Image(place, *sprite, {}, look);
    ++sprites;
  }
  void Label(std::string_view text, const Rect& place, float size, Color color,
             TextAcross across = TextAcross::Center) {
    const TextStyle style{.size = size, .across = across, .upright = TextUpright::Middle};
    batch_.Text(LayOutText(text, style, place.Size()), {place.x, place.y}, color);
    ++labels;
  }

  void Stage() {
    Sprite("stage/wall", {0, 0, 886, 1575});
    Sprite("stage/floor", {0, 560, 886, 140});
    Sprite("stage/niche", {370, 690, 380, 720});
    Sprite("stage/podium", {350, 560, 420, 100});
    Sprite("stage/boxes", {20, 630, 130, 140});
  }
  void TopBar() {
    Sprite("ui/button_round", {24, 1437, 88, 88});
    Sprite("glyph/back", {48, 1461, 40, 40});
    Label("Garden brunch", {132, 1470, 270, 50}, 36, ink, TextAcross::Left);
    Label("for Mila", {132, 1438, 270, 34}, 26, soft, TextAcross::Left);
    for (int i = 0; i < 2; ++i) {
      const float x = 415 + float(i) * 242;
      Sprite("ui/counter", {x, 1450, 222, 64});
      Sprite(i ? "currency/gem" : "currency/coin", {x - 10, 1448, 68, 68});
      Sprite("ui/counter_plus", {x + 174, 1462, 40, 40});
      Label(i ? "1,606" : "12,850", {x + 64, 1450, 110, 64}, 31, ink);
    }
  }
  void Wishes() {
    Sprite("ui/card", {24, 950, 310, 450});
    Label("Wishes", {44, 1340, 150, 44}, 29, ink, TextAcross::Left);
    const char* const wishes[] = {"Dress", "Heels", "Necklace"};
    const char* const icons[] = {"category/dress", "category/shoes", "category/necklace"};
    for (int i = 0; i < 3; ++i) {
      const float y = 1270 - float(i) * 64;
      Sprite("ui/icon_plate_small", {44, y, 60, 60});
      Sprite(icons[i], {50, y + 6, 48, 48});
      Sprite("ui/tick_on", {276, y + 10, 40, 40});
      Label(wishes[i], {114, y, 160, 60}, 29, ink, TextAcross::Left);
    }
    for (int i = 0; i < 2; ++i) {
      Sprite("ui/chip_honey", {44, 1060 - float(i) * 60, 270, 50});
      Label(i ? "Floral <color=#8A4B0C>+32</color>" : "Romantic <color=#8A4B0C>+49</color>",
            {58, 1060 - float(i) * 60, 250, 50}, 26, ink, TextAcross::Left);
    }
  }
  void Sheet() {
    Sprite("ui/sheet", {0, 0, 886, 575});
    const char* const tabs[] = {"Dresses", "Tops", "Skirts", "Trousers", "Coats", "Shoes", "Bags"};
    const char* const icons[] = {"category/dress", "category/shirt", "category/skirt", "category/pants",
                                 "category/coat",  "category/shoes", "category/bag"};
    for (int i = 0; i < 7; ++i) {
      const float x = 24 + float(i) * 122;
      if (i == 0) Sprite("ui/category_chosen", {x, 446, 121, 116});
      Sprite(icons[i], {x + 32, 492, 58, 58});
      Label(tabs[i], {x, 452, 121, 36}, 26, i ? ink : Color{0.08f, 0.40f, 0.44f, 1});
    }
    // The rows stand at 298, 152 and 6, the top one reaching up to 434, within the 440 of the
    // clip. PopClip has to come before the buttons, which do not belong to the list.
    batch_.PushClip({0, 0, 886, 440}, {.top = 20});
    for (int i = 0; i < 15; ++i) {
      // Five to a row, filled from the top: cell 7 is in column 2 of row 1, at 364, 152.
      const float x = 24 + float(i % 5) * 170, y = 298 - float(i / 5) * 146;
      Sprite("ui/cell_" + std::to_string(i % 5 + 1), {x, y, 158, 136});
      Sprite(icons[i % 7], {x + 49, y + 68, 60, 60});
      for (int star = 0; star < 5; ++star)
        Sprite("particle/star", {x + 19 + float(star) * 24, y + 46, 24, 24});
      Sprite("ui/cell_footer", {x + 10, y + 8, 138, 38});
      Label("Power " + std::to_string(160 - i * 7), {x + 10, y + 8, 138, 38}, 22, ink);
    }
    batch_.PopClip();
    Sprite("ui/button_second", {24, 40, 236, 112});
    Label("Reset", {24, 40, 236, 112}, 40, ink);
    Sprite("ui/button_main", {284, 40, 578, 112});
    Label("Submit look", {284, 40, 578, 112}, 40, paper);
  }

  Batch2D& batch_;
};

void OpenScreen() {
  Window::Open(WindowMode::Offscreen, ScreenWidth, ScreenHeight, "bench");
  Drawing::Open(SourceFile("/build/content"));
}
void CloseScreen() {
  // The reverse of opening: drawing goes before the window it was opened on.
  Drawing::Close();
  Window::Close();
}

// The main thread's work of a frame: layout of texts, collecting, but no drawing.
void CollectScreen(benchmark::State& state) {
  OpenScreen();
  // One whole frame before the timing, so that what only the first one needs is not counted.
  DressUp(Drawing::BeginFrame(paper)).Draw();
  Drawing::EndFrame();
  for (auto _ : state) DressUp(Drawing::BeginFrame(paper)).Draw();
  CloseScreen();
}
BENCHMARK(CollectScreen)->Unit(benchmark::kMillisecond);

void DrawScreen(benchmark::State& state) {
  OpenScreen();
  for (auto _ : state) {
    DressUp(Drawing::BeginFrame(paper)).Draw();
    Drawing::EndFrame();
    // Waits for the graphics processor; otherwise the time would end when the commands are handed
    // over.
    Gpu::Finish();
  }
  // With a path in BENCH_PICTURE one more frame is drawn after the timing and saved there. The
  // capture is asked for before EndFrame closes that frame.
  if (const char* path = std::getenv("BENCH_PICTURE")) {
    DressUp(Drawing::BeginFrame(paper)).Draw();
    Drawing::CaptureFrame(path).Forget();
    Drawing::EndFrame();
  }
  CloseScreen();
}
// Process time counts the work of all threads, and real time also the waiting for the graphics
// processor.
BENCHMARK(DrawScreen)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(1);

void OpenAndDrawFirstFrame(benchmark::State& state) {
  for (auto _ : state) {
    OpenScreen();
    DressUp(Drawing::BeginFrame(paper)).Draw();
    Drawing::EndFrame();
    Gpu::Finish();
    CloseScreen();
  }
}
// A fixed five rounds, as each opens and closes a window.
BENCHMARK(OpenAndDrawFirstFrame)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

void DrawFigure(benchmark::State& state) {
  const bool isQuick = state.range(0);
  OpenScreen();
  std::vector<Mesh> meshes;
  std::vector<std::vector<MeshMaterial>> materials;
  Skeleton skeleton;
  const auto read = [](const std::string& name) {
    return ReadModel(SourceFile("/build/content/models/") + name + ".model");
  };
  const Model body = read("Body"), dress = read("dress_0017_01"), shoes = read("Shoes_SatinPump");
  skeleton = Skeleton(body.bones);
  std::vector<Model> models = Dress(body, {&dress, &shoes}, 0).models;
  models.push_back(read("head_player"));
  models.push_back(read("hair_0010_01"));
  // Meshes and materials grow together, so that index i means the same model in both.
  for (const Model& model : models) {
    meshes.emplace_back(model);
    materials.emplace_back(model.parts.begin(), model.parts.end());
  }
  // Where the camera stands: 5.5 out along z and turned by 180 degrees. The batch gets the
  // inverse, which brings the world before the camera.
  const Matrix4 camera = Matrix4::Placement({0, 0.876f, 5.5f}, Quaternion::Euler({0, 180, 0}), {1, 1, 1});
  const QualityValues quality = isQuick ? QualityValues{0, 512, true} : FullQuality();
  const RenderTarget target(ScreenWidth, ScreenHeight, {.depthBits = 24, .samples = quality.samples});
  MeshBatch batch;
  for (auto _ : state) {
    // Draws into a target of its own, with the samples of the chosen quality, until the nullptr
    // below ends that.
    Gpu::DrawInto(&target);
    Gpu::Clear({0, 0, 0, 0});
    batch.Begin(camera.Inverse(), Matrix4::Perspective(19, float(ScreenWidth) / ScreenHeight, 1, 10),
                quality);
    for (std::size_t i = 0; i < meshes.size(); ++i) batch.Add(meshes[i], materials[i], {}, skeleton.Bend({}));
    batch.End();
    Gpu::DrawInto(nullptr);
    Gpu::Finish();
  }
  CloseScreen();
}
BENCHMARK(DrawFigure)
    ->Arg(0)
    ->Arg(1)
    ->ArgName("quick")
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->MinTime(1);

void MeasureNewText(benchmark::State& state) {
  Fonts::Load(SourceFile("/build/content/fonts"));
  // A new number in each round makes a text not measured before, so that no kept result can
  // answer.
  int number = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(
        PreferredWidth("Your studio opens at level " + std::to_string(number++), {.size = 31}));
  Fonts::Unload();
}
BENCHMARK(MeasureNewText)->Unit(benchmark::kMicrosecond);

}  // namespace
