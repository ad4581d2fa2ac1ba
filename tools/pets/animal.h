// An animal out of the text of its shape and one line for its coat: bones, mesh, and the picture of its fur.
//
// Every part is a function from a place in its picture to a place on its surface. The mesh asks it at the corners of a
// grid, the painter at every pixel: nothing has to be unwrapped, and markings are painted where they lie on the animal.
// Of a pair, the left one is made; the right one is its mirror image and shares its picture.
#pragma once
#include "engine/draw/picture.h"
#include "tools/pets/skin.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/panel.h"

struct AnimalBone {
  std::string name;
  int parent;
  vec3 at;
};

struct FurPart {
  std::string name, kind;
  vec4 area{0};                  // in the picture: left, top, width, height, of 1
  std::function<vec3(vec2)> at;  // none of eyes
};

struct Eye {  // the left one
  vec3 middle, forward, up, side;
  float radius;
};

class Animal {
 public:
  Animal(const std::vector<Description>& shape, const Words& coat);

  std::vector<AnimalBone> bones;
  int Bone(const std::string& name) const;  // throws when there is none
  Eye eye;
  Model model;  // its texture is called "Cat"
  Picture paint;

 private:
  void AddBone(const std::string& name, const std::string& parent, vec3 at);
  void AddBones(const std::vector<Description>& shape);
  void AddSolids(const std::vector<Description>& shape);
  void AddLimb(const Description& line);
  void AddHead(const Description& line);
  void AddEar(const Description& line);
  void AddEye(const Description& line);
  void AddMouth();
  void AddWhiskers();
  void AddPair(Surface& to, Surface left) const;
  void AddFur(Surface mesh, const FurPart& part, const Field& solid, const Words& words);

  std::map<std::string, Field> solids_;  // by the name of the part; "" is all of it
  std::vector<FurPart> parts_;
  Surface fur_, eyes_, whiskers_;
};

vec2 InPicture(const FurPart& part, vec2 place);
vec2 OnCloth(const FurPart& part, vec2 place);  // as surfaces keep it
