// A garment on the tailor's table: pieces are added one after the other, each may build on the cloth that
// the ones before it left.
#pragma once
#include "description.h"
#include "engine/draw/model_file.h"
#include "skeleton.h"
#include "surface.h"

enum class Lay { Around, Top, Trousers, Flat };  // how prints run over a piece; Flat keeps its own places

struct Panel {
  Surface mesh;
  ModelPart material;
  float tile = 40;    // size of the texture's tile in drawing units
  bool lies = false;  // flat on other cloth, which it doesn't shade
};

struct Garment {
  const Description& description;
  std::vector<Panel> panels;
  // The last large piece of cloth, finely meshed: bands, pockets and collars are cut out of it.
  Surface surface;
  bool pair = false, flat = false;  // of shoes: the other one is made at the end; made on flat feet
  float heel = 0, sole = 0;
  bool apart = false;  // moves freely over what is under it, so nothing may be left out there

  // The material that a piece asks for with colour=, cloth= and shine=; `colour` names its default.
  Panel NewPanel(const Words& words, const std::string& colour) const;
  // A large piece, which becomes the surface for what follows.
  void AddCloth(const Words& words, const Surface& mesh, Lay lay);
  // A raised piece of the cloth below, inside all of the regions. Narrow bands need one region for each side.
  void AddBand(const Words& words, const std::string& colour, const std::vector<Region>& regions,
               float height, float depth = 0);
};

Garment Make(const Description& description);
void PairShoes(Garment& garment);
Model ToModel(const std::vector<Panel>& panels);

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
