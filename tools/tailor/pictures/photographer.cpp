#include "tools/tailor/pictures/photographer.h"

#include <algorithm>
#include <cstdio>
#include <optional>
#include <stdexcept>

#include "engine/space/loose_spring.h"
#include "game/characters/figure/earrings.h"
#include "game/characters/figure/outfit.h"
#include "game/characters/figure/performer.h"
#include "tools/tailor/head/hair.h"

static const Description& Find(const std::vector<Description>& all, const std::string& id) {
  const auto found = std::ranges::find(all, id, &Description::id);
  if (found == all.end()) throw std::runtime_error("there is no " + id);
  return *found;
}

Sitting ParseSitting(const Words& words, std::vector<std::string> clothes) {
  Sitting sitting;
  Sitter& sitter = sitting.sitter;
  sitter.clothes = std::move(clothes);
  sitter.person = words.Text("person", sitter.person);
  sitter.way = words.Text("way", "");
  sitter.doing = words.Text("do", sitter.doing);
  sitter.mood = words.Text("mood", "");
  sitter.full = words.Number("full", 0);
  sitting.view = {words.Number("turn", 0), words.Number("at", 0), words.Number("area", 200)};
  const int frames = int(words.Number("frames", 1));
  const float from = words.Number("time", 2), to = words.Number("to", from + 2);
  for (int i = 0; i < frames; ++i)
    sitting.times.push_back(from + (to - from) * float(i) / float(std::max(1, frames - 1)));
  std::sscanf(words.Text("size", "").c_str(), "%dx%d", &sitting.width, &sitting.height);
  sitter.face = words.Unread();  // what is left describes her
  return sitting;
}

Photographer::Photographer(const Workplace& place, int width, int height)
    : place_(place),
      width_(width),
      height_(height),
      painter_(width, height, place.built + "/textures"),
      faces_(place.content + "/figure"),
      movements_(place.content + "/movement"),
      people_(ReadDescriptions(place.content + "/figure/people.txt")),
      hair_(ReadDescriptions(place.content + "/figure/hair.txt")) {}

Model Photographer::Read(const std::string& name) const {
  return ReadModel(place_.built + "/models/" + name + ".model");
}

// Faces that --make has painted need not be painted again, which takes seconds.
static bool IsAsMade(const Sitter& sitter) { return sitter.face.All().empty(); }

Picture Photographer::FaceOf(const Sitter& sitter, const Description& person, const std::string& mood) const {
  const Picture planes = IsAsMade(sitter)
                             ? ReadPng(place_.built + "/faces/" + person.id + "_" + mood + ".png")
                             : faces_.Paint(person.words, Find(faces_.Moods(), mood));
  return ComposeFace(planes, ColoursOf(person.words));
}

std::vector<Model> Photographer::Dressed(const Sitter& sitter, const Description& person, Stature& stature,
                                         float& sole) const {
  std::vector<Model> clothes;
  std::optional<size_t> earrings;
  std::string hair = person.words.Text("style", "");
  for (const std::string& id : sitter.clothes) {
    if (id.starts_with("Earrings")) earrings = clothes.size();
    if (std::ranges::find(hair_, id, &Description::id) != hair_.end())
      hair = id;
    else
      clothes.push_back(Read(id));
  }
  std::vector<const Model*> worn;
  for (const Model& cloth : clothes) worn.push_back(&cloth);
  Outfit outfit = Dress(Read("Body"), worn, sitter.full);
  stature = outfit.stature;
  sole = outfit.sole;

  const Description& style = Find(hair_, hair);
  Model head = IsAsMade(sitter) ? Read("head_" + person.id) : MakeHead(person.words);
  std::erase_if(head.parts, [&](const ModelPart& part) { return part.name == "ears" && HidesEars(style); });
  outfit.models.push_back(std::move(head));
  outfit.models.push_back(Read(style.id));
  if (earrings) {  // her skin comes first, then the clothes from the inside out
    const auto place = std::ranges::find(outfit.order, *earrings) - outfit.order.begin() + 1;
    HangOverHair(outfit.models[size_t(place)], outfit.models.back());
  }
  for (Model& model : outfit.models) Colour(model.parts, person.words);
  return std::move(outfit.models);
}

Picture Photographer::Film(const Sitter& sitter, const View& view, const std::vector<float>& times) {
  Description person = Find(people_, sitter.person);
  for (const auto& [word, value] : sitter.face.All()) person.words.Set(word, value);
  Stature stature;
  float sole = 0;
  const std::vector<Model> models = Dressed(sitter, person, stature, sole);

  Shot shot;
  constexpr float distance = 4200, near = 1000;
  const bool isWhole = view.middle == 0;
  const float middle = isWhole ? 670 : view.middle, aspect = float(width_) / float(height_);
  const float half = (isWhole ? 765 : view.area) * near / distance;
  shot.view = glm::lookAt(vec3(0, isWhole ? 900 : middle + 40, distance), vec3(0, middle, 0), vec3(0, 1, 0));
  shot.projection = glm::frustum(-half * aspect, half * aspect, -half, half, near, 8000.f);
  shot.place =
      glm::rotate(glm::translate(glm::mat4(1), vec3(0, sole, 0)), glm::radians(view.turn), vec3(0, 1, 0));
  shot.groundShadow = !view.isCut;

  Performer performer(movements_, sitter.way.empty() ? sitter.person : sitter.way);
  if (!performer.Play(sitter.doing)) throw std::runtime_error("there is no movement " + sitter.doing);
  LooseSpring swing;
  Picture strip(width_ * int(times.size()), height_);
  constexpr float step = 1 / 60.f;
  float gone = 0, now = 0;
  for (size_t i = 0; i < times.size(); ++i) {
    for (; now < times[i] - step / 2; now += step) {
      performer.Step(step, stature);
      gone += performer.Travelled();
      const Vector3 hips = performer.Pose(stature).at[Hips] + Vector3(0, 0, gone);
      swing.Step(hips * modelUnit, performer.Turned(), step);
    }
    const std::string mood = sitter.mood.empty() ? performer.Mood() : sitter.mood;
    painter_.Use("face", FaceOf(sitter, person, mood));
    const std::string lashes = "lashes " + Find(faces_.Moods(), mood).words.Text("eyes", "open");
    std::vector<Model> shown = models;
    std::vector<const Model*> all;
    for (Model& model : shown) {
      std::erase_if(model.parts,
                    [&](auto& part) { return part.name.starts_with("lashes") && part.name != lashes; });
      for (ModelPart& part : model.parts)
        if (part.surface == ModelSurface::Face) part.texture = "face";
      all.push_back(&model);
    }
    shot.swing = swing.Lag();
    shot.gaze = performer.Gaze();
    const Picture picture = painter_.Paint(all, PaletteOf(performer.Pose(stature)), shot);
    for (int y = 0; y < height_; ++y)
      std::copy_n(picture.At(0, y), size_t(width_) * 4, strip.At(int(i) * width_, y));
  }
  DivideAlpha(strip);  // or files would have dark edges
  return strip;
}
