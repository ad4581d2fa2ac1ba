// The colours of a role: those she was born with, under the colours and the make-up that she wears.
#pragma once
#include "game/characters/figure/face_picture.h"

class ModelRenderer;
class RoleLook;

class RoleColours {
 public:
  RoleColours(std::string_view person, const RoleLook& look);
  const FaceColours& Face() const { return face_; }
  void Apply(ModelRenderer& piece) const;  // to its parts of skin and hair

 private:
  FaceColours face_;
  Color streak_;
};
