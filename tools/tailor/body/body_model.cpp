#include "tools/tailor/body/body_model.h"
#include "tools/tailor/body/body.h"
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/table/panel.h"
#include "tools/tailor/table/shade.h"

static float Lines(vec3 p) {  // collar bones and knees, painted
  float beside = std::abs(p.x), streak = 0;
  if (p.z > 0) {
    float bone = std::abs(p.y - 970 - 5 * std::cos((beside - 30) * .062f));
    streak -= .8f * Ramp(6, .4f, bone) * Ramp(8, 16, beside) * Ramp(56, 44, beside);
    // Light on the kneecap, shade around its sides and below.
    const glm::vec2 knee((beside - 43) / 15, (p.y - 406) / 19);
    const float away = glm::length(knee);
    streak += .6f * std::exp(-3 * away * away);
    streak -= 1.1f * std::exp(-std::pow((away - 1.15f) / .36f, 2.f)) * Ramp(.9f, -.4f, knee.y);
  }
  return streak;
}

Model MakeBodyModel() {
  Field slender = [](vec3 p) { return Body(p, 0); }, full = [](vec3 p) { return Body(p, 1); };
  Surface mesh = Polygonise(slender, {-340, -6, -100}, {340, 1110, 130}, 2.4f);
  mesh = Cut(mesh, [](const SurfaceVertex& vertex) { return 1096 - vertex.position.y; });
  Thin(mesh, 8400, .75f, [](const SurfaceVertex& vertex) {  // rings at the joints, more of them in hands
    vec3 p = vertex.position;
    float along = AlongArm(p), arm = Ramp(100, 130, std::abs(p.x)) * Ramp(480, 540, p.y);
    float rings = arm * (2.2f * Ramp(60, 20, std::abs(along - 150)) + 2 * Ramp(60, 10, std::abs(along))) *
                  std::sin(along * .42f);
    rings += (1 - arm) * std::sin(p.y * .35f) *
             (2.2f * Ramp(70, 30, std::abs(p.y - 400)) +
              2 * Ramp(25, 50, std::abs(p.x)) * Ramp(60, 20, std::abs(p.y - 640)));
    return vec3(0, rings * .6f, 0) + glm::normalize(vec3(p.x, 0, p.z + .01f)) * rings * .5f;
  });
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(slender, vertex.position, 1.5f) + vec3(0, 0, 1e-6f));
    vertex.fuller = OnSurface(full, vertex.position) - vertex.position;
    vertex.streak = Lines(vertex.position);
    Bind(vertex, Hang::Flesh);
  });
  // The head stands in the light of the neck; the arms don't shade her sides, they move too much.
  Surface head = Polygonise(Skull, {-100, 1040, -110}, {100, 1260, 80}, 12);
  BakeOpenness({&mesh}, {&mesh, &head}, 40);
  Panel panel;
  panel.mesh = std::move(mesh);
  panel.material.name = "skin";
  panel.material.surface = ModelSurface::Skin;
  panel.material.shine = .12f;
  Model model = ToModel({panel});
  for (int bone = 0; bone < BoneCount; ++bone) {
    BoneInfo info = BoneAt(bone);
    model.bones.push_back({info.name, info.parent, {info.position.x, info.position.y, info.position.z}});
  }
  return model;
}
