#include "tools/joiner/collection.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <sstream>
#include <stdexcept>

#include "engine/base/json.h"
#include "tools/joiner/places.h"
#include "tools/joiner/wardrobe.h"
#include "tools/tailor/table/picture.h"

static Solid Placed(Solid solid, const glm::mat4& place) {
  const glm::mat3 turn(place);
  for (Corner& corner : solid.corners) {
    corner.position = vec3(place * vec4(corner.position, 1));
    corner.normal = glm::normalize(turn * corner.normal);
  }
  if (glm::determinant(turn) < 0) {  // mirrored: the triangles would be seen from inside
    for (size_t i = 0; i < solid.triangles.size(); i += 3)
      std::swap(solid.triangles[i], solid.triangles[i + 1]);
  }
  return solid;
}

Collection::Collection(const std::string& folder, const std::string& style, const std::string& built)
    : all_(ReadDescriptions(folder)), models_(built + "/models") {
  const JsonValue look = JsonValue::Parse(ReadText(style));
  for (const auto& [name, hex] : look.Find("colours")->members) colours_.Add(name, hex.text.substr(0, 7));
  if (const Description* colours = Find("colours"))
    for (const auto& [name, hex] : colours->words.All()) colours_.Add(name, hex);
}

const Description* Collection::Find(const std::string& name) const {
  auto found = std::ranges::find(all_, name, &Description::id);
  return found == all_.end() ? nullptr : &*found;
}

std::string Collection::TextOf(const std::string& name, int depth) const {
  const Description* piece = depth > 6 ? nullptr : Find(name);
  if (!piece) return "";
  std::string text = piece->line + '\n' + TextOf(piece->words.Text("like", ""), depth + 1);
  for (const Piece& part : piece->pieces) text += TextOf(part.kind, depth + 1);
  return text;
}

Interior Collection::Build(const std::string& name, const ColourWords& changes) const {
  Interior room;
  Add(room, name, glm::mat4(1), changes, 0);
  return room;
}

void Collection::Add(Interior& room, const std::string& name, const glm::mat4& place,
                     const ColourWords& changes, int depth) const {
  if (depth > 6) throw std::runtime_error(name + " contains itself");
  const Description* piece = Find(name);
  if (!piece) throw std::runtime_error("there is no piece called " + name);
  ColourWords own = piece->words.All();
  for (const auto& [word, value] : changes) own[word] = value;
  if (depth == 0)
    for (const auto& [word, value] : own) room.words.Set(word, value);
  if (auto like = own.extract("like"); !like.empty()) return Add(room, like.mapped(), place, own, depth + 1);
  for (const Piece& part : piece->pieces) {
    try {
      AddPart(room, part, place, own, depth);
      part.words.RefuseUnread();
    } catch (const std::exception& mistake) {
      throw std::runtime_error(name + ", " + part.kind + ": " + mistake.what());
    }
  }
}

void Collection::AddPart(Interior& room, const Piece& part, const glm::mat4& place, const ColourWords& own,
                         int depth) const {
  const Words& words = part.words;
  std::vector<glm::mat4> places = PlacesOf(words);
  for (glm::mat4& one : places) one = place * one;

  if (Find(part.kind)) {  // another piece
    ColourWords passed;
    for (const auto& [word, value] : words.All())
      passed[word] = colours_.Passed(words.Text(word, value), own);
    for (const glm::mat4& one : places) Add(room, part.kind, one, passed, depth + 1);
  } else if (part.kind == "clothes") {
    AddClothes(room, words, place, own);
  } else if (part.kind == "glow") {
    const vec3 colour = colours_.ColourOf(words.Text("colour", "lamplight"), own);
    const float reach = words.Number("reach", 120), strength = words.Number("strength", .5f);
    for (const glm::mat4& one : places) room.glows.push_back({vec3(one[3]), colour, reach, strength});
  } else if (part.kind == "pane") {
    const vec3 size = Three(words, "size", {60, 100, 0});
    for (const glm::mat4& one : places)
      room.panes.push_back({vec3(one[3]), vec3(one[0]) * size.x, vec3(one[1]) * size.y});
  } else {
    const Solid solid = MakeSolid(part.kind, words);
    const Material material = MaterialOf(words, own);
    for (const glm::mat4& one : places) room.things.push_back({Placed(solid, one), material});
  }
}

Material Collection::MaterialOf(const Words& words, const ColourWords& own) const {
  auto ofPiece = [&](const char* word) {
    auto found = own.find(word);
    return found == own.end() ? 0 : std::stof(found->second);
  };
  Material material;
  const std::string colour = words.Text("colour", own.contains("main") ? "main" : "ivory");
  material.colour = colours_.ColourOf(colour, own);
  material.upper = colours_.ColourOf(words.Text("to", colour), own);
  material.print = colours_.ColourOf(words.Text("print", own.contains("print") ? "print" : "cream"), own);
  material.cloth = words.Text("cloth", "");
  material.art = words.Text("art", "");
  if (auto art = own.find(material.art); art != own.end()) material.art = art->second;
  if (auto cloth = own.find(material.cloth); cloth != own.end())
    material.cloth = cloth->second == "plain" ? "" : cloth->second;
  material.surface = words.Text("surface", "");
  if (auto paintable = own.find("paintable"); paintable != own.end() && paintable->second == "no")
    material.surface.clear();
  material.tile = words.Number("tile", 30);
  const bool isGold = material.colour == colours_.ColourOf("gold");
  material.shine = words.Number("shine", isGold ? .8f : ofPiece("shine"));
  material.fuzz = words.Number("fuzz", material.shine > 0 ? 0 : ofPiece("fuzz"));
  material.bright = words.Number("bright", 0);
  return material;
}

// Several hang or stand side by side: `step` leads from one to the next.
void Collection::AddClothes(Interior& room, const Words& words, const glm::mat4& place,
                            const ColourWords& own) const {
  std::string wear = words.Text("wear", "");
  if (auto chosen = own.find(wear); chosen != own.end()) wear = chosen->second;
  const Holding holding = words.Has("hang")   ? Holding::Hangs
                          : words.Has("worn") ? Holding::Worn
                                              : Holding::Stands;
  const int triangles = int(words.Number("triangles", 190));
  const vec3 step = Three(words, "step");
  std::istringstream ids(wear);
  glm::mat4 way(1);
  for (std::string id; std::getline(ids, id, ','); way = glm::translate(way, step)) {
    for (Thing& thing : Clothes(models_, id, triangles, holding)) {
      thing.solid = Placed(std::move(thing.solid), place * way * PlacesOf(words)[0]);
      room.things.push_back(std::move(thing));
    }
  }
}
