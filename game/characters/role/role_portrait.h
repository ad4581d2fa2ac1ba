// A picture of a role on clear ground, as she looks and moves at this moment. Nobody else is in it.
#pragma once
#include <memory>

class RenderTarget;
class Role;
class Texture;

struct PortraitFrame {
  float middle = 1.41f;  // metres above her feet
  float half = 0.26f;    // of its height
  float turn = -14;      // so far one walks around her
  int width = 256, height = 256;
};
std::shared_ptr<const RenderTarget> DrawPerson(const Role& role, const PortraitFrame& frame);
std::shared_ptr<const Texture> DrawPortrait(const Role& role, const PortraitFrame& frame = {});
