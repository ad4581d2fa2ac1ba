#include "tools/tailor/clothes/shell.h"

Surface MakeShell(const Shell& shell) {
  const Field folded = [&](vec3 p) { return shell.solid(p, 0, true); };
  const Field calm = [&](vec3 p) { return shell.solid(p, 0, false); };
  Surface mesh = Polygonise(folded, shell.low, shell.high, shell.cell);
  mesh = Cut(mesh, [&](const SurfaceVertex& vertex) { return shell.keep(vertex.position); });
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vec3 p = vertex.position;
    vertex.normal = glm::normalize(Gradient(folded, p, 1.5f) + vec3(0, 0, 1e-6f));
    vec3 outwards = glm::normalize(Gradient(calm, p, 3) + vec3(0, 0, 1e-6f));
    vertex.fuller = outwards * glm::clamp(calm(p) - shell.solid(p, 1, false), -2.f, 30.f);
    if (shell.streak) vertex.streak = shell.streak(p);
    Bind(vertex, shell.hang, shell.wide);
  });
  return mesh;
}
