// Jewellery, glasses, bags and what is worn in the hair, from words as clothes are:
//   ring drop=6 charm=heart main=#F2B83E stone=#B92B54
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
  // Below one bone; with -1 as flesh follows them all.
  void Add(Surface surface, int bone, const std::string& colour, float shine = .9f);
  void AddBound(Surface surface, const std::string& colour, float shine);
  // What hangs there or is set in it: a drop, or the form that charm= names.
  Surface Gem(vec3 at, vec3 radius, vec3 right = {1, 0, 0}, vec3 up = {0, 1, 0}) const;
  vec3 Way(vec3 usual) const;
  std::string Main() const { return words_.Text("main", "#F2B83E"); }
  std::string Stone() const { return words_.Text("stone", "#B92B54"); }

  const Words& words_;  // outlives it
};
