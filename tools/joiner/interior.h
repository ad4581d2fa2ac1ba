// A room or a piece of furniture, put together: solids that stand in their places, with colours, and what lights
// them. Centimetres; the figure stands at 0,0 and the viewer looks from +z.
#pragma once
#include <map>

#include "tools/joiner/solid.h"

struct Material {
  vec3 colour{1}, upper{1};  // at its foot and at its top
  vec3 print{1};
  std::string cloth, art;                 // a recipe of the tailor's cloths; a picture
  std::string surface;                    // a name under which the game can give it other paint: wall, floor
  float tile = 30;                        // size of the cloth's pattern, in centimetres
  float shine = 0, fuzz = 0, bright = 0;  // bright: gives light of its own
  bool isFromWardrobe = false;
  bool isSheer = false;    // only its far side is drawn, behind what one sees through it
  bool isScenery = false;  // only in the way of the light
};

struct Thing {
  Solid solid;  // where it stands in the room
  Material material;
};

struct Glow {  // a lamp's light on what is near
  vec3 at, colour;
  float reach, strength;
};

struct Pane {  // of a window, outside the picture, through which the sun falls into the room
  vec3 corner, across, up;
};

struct Interior {
  std::vector<Thing> things;
  std::vector<Glow> glows;
  std::vector<Pane> panes;
  Words words;  // of the room's own line: its camera
};
