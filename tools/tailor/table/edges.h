// The open edges of cloth as smooth lines: frills, piping and fur follow them.
#pragma once
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/surface.h"

struct Border {
  std::vector<SurfaceVertex> points;  // evenly spaced
  std::vector<vec3> away;             // out of the cloth, along its surface
  bool closed = true;
  float spacing = 1;

  vec3 Middle() const;
};
// at=top, hem, sleeve or all (the default) of these; points about `spacing` apart.
std::vector<Border> EdgesOf(const Surface& mesh, const std::string& at, float spacing);
