#include "tools/tailor/head/head.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/head/face_form.h"
#include "tools/tailor/table/colour.h"
#include "tools/tailor/table/shade.h"

namespace {

Surface Ears(float face) {
  Field ear = [&](vec3 p) {
    p = Mirrored(p);
    p.x += 80 * (1 - face);
    p -= vec3(80, 1124, -8);
    p = vec3(p.x * .94f - p.z * .3f, p.y, p.z * .94f + p.x * .3f);
    float shell = Ball(p, {6.5f, 18, 11});
    shell = Join(shell, Ball(p - vec3(0, -14, 3), {5, 8, 6}), 5);
    return Meet(shell, -Ball(p - vec3(6.5f, 3, 1.5f), {4.6f, 11, 6.4f}), 2.5f);
  };
  Surface ears = Polygonise(ear, {-100, 1095, -30}, {100, 1152, 14}, 2.4f);
  Thin(ears, 520, .6f);
  ears.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(ear, vertex.position) + vec3(0, 0, 1e-6f));
  });
  return ears;
}

// Lashes stand away from the lid, so that she has them from the side too: a soft dark edge that grows outwards, and fine
// hairs out of it that bend upwards.
Surface Lashes(const FaceForm& face, const std::string& eyes, float length) {
  Surface all;
  constexpr int lashes = 13, rows = 6, edges = 14;
  const bool isOpen = eyes == "open";
  const auto root = [&](float along) {
    float x = glm::mix(-15.f, 23.6f, along);
    float lid = isOpen            ? FaceForm::UpperLid(std::min(x, 23.2f)) - .2f
                : eyes == "happy" ? 11.6f - .033f * x * x
                                  : -15 + .025f * x * x;
    return face.Before(face.FromEye({x, lid})) + vec3(0, 0, .4f);
  };
  const auto out = [&](float along) {
    const float up = isOpen ? .5f : eyes == "happy" ? .1f : -.55f;
    return glm::normalize(vec3(glm::mix(-.25f, 1.05f, along), up, .7f));
  };
  for (float side : {-1.f, 1.f}) {
    all.Add(Sheet(2, edges, false, [&](int row, int column) {
      const float along = float(column) / (edges - 1), high = glm::mix(.3f, 2.9f, along * along);
      SurfaceVertex vertex;
      vertex.position = root(along) + out(along) * high * float(row);
      vertex.position.x *= side;
      return vertex;
    }));
    for (int i = 0; i < lashes; ++i) {
      const float along = glm::mix(.2f, .99f, (float(i) + .5f) / lashes);
      const float reach = length * (isOpen ? 1.f : .62f) * glm::mix(2.6f, 11.5f, std::pow(along, 1.5f)) *
                          (i % 2 ? 1.f : .86f);
      const float rise = (eyes == "closed" ? .25f : .5f) * reach;
      all.Add(Sheet(rows, 2, false, [&](int row, int column) {
        const float way = float(row) / (rows - 1), thick = .036f * (1 - way * .92f);
        SurfaceVertex vertex;
        vertex.position = root(glm::clamp(along + (column ? thick : -thick), 0.f, 1.f)) +
                          out(along) * reach * way + vec3(0, rise * way * way, 0);
        vertex.position.x *= side;
        return vertex;
      }));
    }
  }
  for (SurfaceVertex& vertex : all.vertices)
    BindTo(vertex, Head), vertex.normal = vec3(0, .3f, .95f), vertex.streak = -1;
  return all;
}

}  // namespace

// A larger head has more charm, and more of it shows on a phone. Long hair keeps its length.
void Enlarge(Surface& mesh) {
  constexpr float larger = 1.07f;
  for (SurfaceVertex& vertex : mesh.vertices) {
    vec3 neck(0, 1052, -6);
    vertex.position =
        neck + (vertex.position - neck) * glm::mix(1.f, larger, Ramp(1000, 1060, vertex.position.y));
  }
}

Model MakeHead(const Words& person) {
  FaceForm face(person);
  constexpr int columns = 112, rows = 132;
  auto place = [](int row) {  // closer rows from chin to brow
    float t = float(row) / (rows - 1);
    return 1 - (t + .09f * std::sin(t * 6.2831853f));
  };
  Surface head = Sheet(rows, columns, true, [&](int row, int column) {
    float angle = float(column) / columns * 6.2831853f;
    angle -= .62f * std::sin(angle);  // denser in front
    SurfaceVertex vertex;
    vertex.position = face.Point(angle, place(row));
    vertex.fuller = vec3(vertex.position.x * .07f, 0, 0) * Ramp(1150, 1090, vertex.position.y);
    return vertex;
  });
  for (int column = 0; column < columns; ++column) {  // the poles
    head.vertices[size_t(column)].normal = vec3(0, 1, 0);
    head.vertices[size_t((rows - 1) * columns + column)].normal = vec3(0, -1, 0);
  }
  Thin(head, size_t(person.Number("triangles", 4600)), .16f);
  Surface ears = Ears(face.face);
  for (SurfaceVertex& vertex : ears.vertices) BindTo(vertex, Head);
  for (SurfaceVertex& vertex : head.vertices) {
    BindTo(vertex, Head);
    // A picture of 220 x 220 from the front.
    vertex.cloth = {vertex.position.x + 110, vertex.position.y - 1260};
  }
  BakeOpenness({&head, &ears}, {&head, &ears}, 20);
  Panel front, skull, scalp, ear;
  ear.mesh = ears;
  ear.material.name = "ears";
  ear.material.surface = ModelSurface::Skin;
  front.mesh = Cut(head, [](const SurfaceVertex& vertex) { return vertex.position.z - 4.01f; });
  front.tile = 220;
  front.material.name = "face";
  front.material.surface = ModelSurface::Face;
  Surface back = Cut(head, [](const SurfaceVertex& vertex) { return 4.01f - vertex.position.z; });
  auto above = [](const SurfaceVertex& vertex) {  // where hair grows, behind the ears
    vec3 p = vertex.position;
    return p.y - glm::mix(1136.f, 1084.f, Ramp(-19, -38, p.z)) -
           (std::abs(p.x) > 79 && p.z > -30 ? 50.f : 0.f);
  };
  skull.mesh = Cut(back, [&](const SurfaceVertex& vertex) { return -above(vertex); });
  skull.material.name = "skin";
  skull.material.surface = ModelSurface::Skin;
  scalp.mesh = Cut(back, above);
  Thin(scalp.mesh, 500, 1.5f, {}, true);  // little of it is ever seen
  scalp.material.name = "scalp";
  scalp.material.surface = ModelSurface::Hair;
  vec3 skin = ColourOf(person.Text("skin", "#EDB595"));  // light shows more on dark skin
  front.material.shine = skull.material.shine =
      glm::mix(.3f, .14f, Ramp(.3f, .75f, glm::dot(skin, vec3(.3f, .59f, .11f))));
  ear.material.shine = skull.material.shine;
  std::vector<Panel> panels{front, skull, scalp, ear};
  vec3 dark = ColourOf(person.Text("lash", "#1C0A14"));
  for (const char* eyes : {"open", "closed", "happy"}) {
    Panel lashes;
    lashes.mesh = Lashes(face, eyes, person.Number("lashes", 1));
    lashes.material.name = std::string("lashes ") + eyes;
    lashes.material.surface = ModelSurface::Hair;
    for (int i = 0; i < 3; ++i) lashes.material.colour[i] = dark[i];
    panels.push_back(lashes);
  }
  for (Panel& panel : panels) Enlarge(panel.mesh);
  Model model = ToModel(panels);
  return model;
}
