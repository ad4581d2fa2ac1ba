// A garment on the tailor's table: pieces are added one after the other, each may build on the cloth that
// the ones before it left.
#pragma once
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/panel.h"

enum class Lay { Around, Top, Trousers, Flat };  // how prints run over a piece; Flat keeps its own places

struct Garment {
  const Description& description;
  std::vector<Panel> panels;
  // The last large piece of cloth, finely meshed: bands, pockets and collars are cut out of it.
  Surface surface;
  Surface drawn;  // all large pieces, with no more triangles than are drawn: bands lie on these
  bool pair = false, flat = false;  // of shoes: the other one is made at the end; made on flat feet
  bool boot = false;
  bool odd = false;  // her right one has the colours main and accent the other way round
  float heel = 0, sole = 0;
  bool apart = false;  // moves freely over what is under it, so nothing may be left out there

  // The material that a piece asks for with colour=, cloth= and shine=; `colour` names its default.
  Panel NewPanel(const Words& words, const std::string& colour) const;
  float Above() const;  // how much higher the next small piece lies, so that it covers those before it
  // A large piece, which becomes the surface for what follows.
  void AddCloth(const Words& words, const Surface& mesh, Lay lay);
  // A raised piece of the cloth below, inside all of the regions. Narrow bands need one region for each side.
  void AddBand(const Words& words, const std::string& colour, const std::vector<Region>& regions,
               float height, float depth = 0);
};

Garment Make(const Description& description);
void PairShoes(Garment& garment);
// Two loops, a knot and, when wanted, tails; `size` is half the width, `fine` 1 for a bow on clothes.
Surface SatinBow(float size, float tails, float fine = 1);

// The kinds of pieces.
void AddTop(Garment& garment, const Words& words);
void AddSkirt(Garment& garment, const Words& words);
void AddTrousers(Garment& garment, const Words& words);
void AddShoes(Garment& garment, const Words& words);
void AddShoePart(Garment& garment, const Words& words);
void AddFrill(Garment& garment, const Words& words);
void AddPiping(Garment& garment, const Words& words);
void AddBelt(Garment& garment, const Words& words);
void AddStrip(Garment& garment, const Words& words);
void AddPatch(Garment& garment, const Words& words);
void AddCollar(Garment& garment, const Words& words);
void AddButtons(Garment& garment, const Words& words);
void AddBow(Garment& garment, const Words& words);
void AddHood(Garment& garment, const Words& words);
