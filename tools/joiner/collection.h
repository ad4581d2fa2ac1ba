// All rooms and furniture of content/furniture. A piece is an id, words about all of it, then its solids after
// slashes; an indented line goes on with the piece above it:
//
//   stool main=berry / turn by="3,0 2,30" ring=3,14 colour=gold / turn by="20,30 20,40 0,40" round=5
//   bar / box size=150,100,40 / stool at=-40,0,40 repeat=3 step=40,0,0 main=teal
//
// A piece may stand in another one, in other colours. `like=` is the same piece with other words. With paintable=no its
// surfaces keep their paint, and show their print.
#pragma once
#include "tools/joiner/interior.h"
#include "tools/joiner/named_colours.h"

class Collection {
 public:
  // `style` is the game's style.json, `built` the built content, from which the wardrobe's clothes come.
  Collection(const std::string& folder, const std::string& style, const std::string& built);
  // `changes` are words laid over the piece's own, as "main=teal". Mistakes name the piece and its solid.
  Interior Build(const std::string& name, const ColourWords& changes = {}) const;
  const std::vector<Description>& All() const { return all_; }
  std::string TextOf(const std::string& name, int depth = 0) const;  // with the lines of all pieces in it

 private:
  void Add(Interior& room, const std::string& name, const glm::mat4& place, const ColourWords& changes,
           int depth) const;
  void AddPart(Interior& room, const Piece& part, const glm::mat4& place, const ColourWords& own,
               int depth) const;
  void AddClothes(Interior& room, const Words& words, const glm::mat4& place, const ColourWords& own) const;
  Material MaterialOf(const Words& words, const ColourWords& own) const;
  const Description* Find(const std::string& name) const;

  std::vector<Description> all_;
  NamedColours colours_;
  std::string models_;
};
