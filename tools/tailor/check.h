// Looks for torn clothes: skin that shows through, and holes where skin was left out, in all poses and
// shapes.
#pragma once
#include <string>
#include <vector>

#include "tools/tailor/pictures/painter.h"
#include "tools/tailor/workshop.h"

// Prints the pixels at fault for each garment whose id contains one of `names`, or for all.
void CheckFit(const Workplace& place, const std::vector<std::string>& names);

// The same for each two garments that are worn together, one of them named; also inner cloth that comes through.
// Faults that are known stand in tools/tailor/known_pairs.txt: a look at all pairs strikes out what is mended there, and
// never adds any. Prints new ones; false when there are some.
bool CheckPairs(const Workplace& place, const std::vector<std::string>& names);

constexpr int triedWidth = 210, triedHeight = 400;  // of the pictures that are looked at
struct TriedPiece {
  Model model;
  std::vector<std::string> hides;  // pieces of her skin
};
TriedPiece PieceToTry(const Workplace& place, const std::string& id, const Model& body);
// Pixels at fault in each shape and moment, for clothes from the inside out.
std::vector<int> FaultsOf(Painter& painter, const Model& body, const std::vector<const TriedPiece*>& pieces);
bool IsNamed(const std::string& id, const std::vector<std::string>& names);
