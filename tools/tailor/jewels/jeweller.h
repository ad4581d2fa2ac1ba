// Jewellery, glasses, bags and what is worn in the hair, from words as clothes are:
//   bracelet beads=9 size=7 main=#F79BBC stone=#3A2740
// Where it says `drawn`, a piece is made as its icon shows it.
#pragma once
#include "tools/tailor/jewels/relief.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/panel.h"

class Jeweller {
 public:
  explicit Jeweller(const Words& words) : words_(words) {}
  void Necklace();
  void Earrings();
  void Bracelet();
  void Ring();
  void Nails();
  void Glasses();
  void Bag();  // hangs from her left hand
  // In her hair: at= is a direction from the middle of the head, lift= how high her hair stands there.
  void Flower();
  void Headband();
  void Ribbon();
  void HeadBow();

  std::vector<Panel> panels;

 private:
  void AddDrawn(ReliefPart part, int bone, float shine = .9f);  // with the print that its icon names
  struct Spot {
    vec3 at, up, face;  // `face` points away from her
  };
  // What its icon shows, on each of these spots: with its middle or, where it says `hangs`, with its top.
  void Set(const std::vector<Spot>& spots, int bone, float size);
  // Below one bone; with -1 as flesh follows them all.
  void Add(Surface surface, int bone, const std::string& colour, float shine = .9f);
  void AddBound(Surface surface, const std::string& colour, float shine);
  Surface Gem(vec3 at, float radius) const;  // a bead, or the form that charm= names
  vec3 Way(vec3 usual) const;
  std::string Main() const { return words_.Text("main", "#F2B83E"); }
  std::string Stone() const { return words_.Text("stone", "#B92B54"); }

  const Words& words_;  // outlives it
};
