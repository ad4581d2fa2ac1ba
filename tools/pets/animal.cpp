#include "tools/pets/animal.h"

#include <sstream>
#include <stdexcept>

#include "tools/pets/coat.h"

static vec3 Mirrored(vec3 p) { return {-p.x, p.y, p.z}; }

vec2 InPicture(const FurPart& part, vec2 place) {
  constexpr float edge = 3.f / coatSize;  // so that neighbours don't bleed in
  return vec2(part.area) + edge + place * (vec2(part.area.z, part.area.w) - edge * 2);
}

vec2 OnCloth(const FurPart& part, vec2 place) {
  const vec2 inPicture = InPicture(part, place);
  return {inPicture.x, -inPicture.y};
}

static FurPart PartOf(const Description& line, const char* kind) {
  const std::vector<float> area = line.words.Numbers("area");
  if (area.size() != 4) throw std::runtime_error(line.id + " needs an area of its picture");
  return {line.id, kind, vec4(area[0], area[1], area[2], area[3]) / 100.f, {}};
}

int Animal::Bone(const std::string& name) const {
  for (size_t i = 0; i < bones.size(); ++i)
    if (bones[i].name == name) return int(i);
  throw std::runtime_error("no bone " + name);
}

void Animal::AddBone(const std::string& name, const std::string& parent, vec3 at) {
  bones.push_back({name, parent.empty() ? -1 : Bone(parent), at});
}

void Animal::AddBones(const std::vector<Description>& shape) {
  for (const Description& line : shape) {
    const Words& words = line.words;
    if (!words.Has("bone")) continue;
    const std::string parent = words.Text("of", "");
    if (!words.Has("pair")) {
      AddBone(line.id, parent, words.Vector("at"));
      continue;
    }
    bool isOfPair = false;
    for (const AnimalBone& bone : bones) isOfPair |= bone.name == parent + "L";
    AddBone(line.id + "L", isOfPair ? parent + "L" : parent, words.Vector("at"));
    AddBone(line.id + "R", isOfPair ? parent + "R" : parent, Mirrored(words.Vector("at")));
  }
}

static Field BallsOf(const Description& line, float soft) {
  struct Part {
    vec3 at, size;
    bool isPair;
  };
  std::vector<Part> balls;
  for (const Piece& ball : line.pieces)
    balls.push_back({ball.words.Vector("at"), ball.words.Vector("size"), ball.words.Has("pair")});
  return [balls, soft](vec3 p) {
    float solid = 1e3f;
    for (const Part& ball : balls) {
      const vec3 place = ball.isPair ? vec3(std::abs(p.x), p.y, p.z) : p;
      solid = Join(solid, Ball(place - ball.at, ball.size), std::min(soft, ball.size.y * .9f));
    }
    return solid;
  };
}

void Animal::AddSolids(const std::vector<Description>& shape) {
  std::vector<Field> all;
  for (const Description& line : shape) {
    Field solid;
    if (line.words.Has("limb")) {
      const Tube tube(PointsOf(line.words.Text("line", "")), 6);
      const Field balls = BallsOf(line, 16);
      const bool hasBalls = !line.pieces.empty();
      solid = [=](vec3 p) { return hasBalls ? Join(tube(p), balls(p), 16) : tube(p); };
    } else if (line.words.Has("head")) {
      solid = BallsOf(line, 16);
    } else {
      continue;
    }
    solids_[line.id] = solid;
    const bool isPair = line.words.Has("pair");
    all.push_back([=](vec3 p) { return solid(isPair ? vec3(std::abs(p.x), p.y, p.z) : p); });
  }
  solids_[""] = [all](vec3 p) {
    float nearest = 1e3f;
    for (const Field& solid : all) nearest = std::min(nearest, solid(p));
    return nearest;
  };
}

// Normals, soft shade and the length of the hair; then it joins the rest.
void Animal::AddFur(Surface mesh, const FurPart& part, const Field& solid, const Words& words) {
  const Field& all = solids_.at("");
  const float hair = words.Number("hair", 5);
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vec3 seen = vertex.position;
    if (solid) {
      seen = OnSurface(solid, seen, 3);
      vertex.normal = glm::normalize(Gradient(solid, seen, 1.5f) + vec3(0, 0, 1e-6f));
    }
    float open = 0;
    for (float reach : {8.f, 18.f, 36.f})
      open += glm::clamp(all(seen + vertex.normal * reach) / reach, 0.f, 1.f) / 3;
    vertex.open = .25f + .75f * open;
    vertex.fuller = vertex.normal * hair;
    vertex.cloth = OnCloth(part, vertex.cloth);
  });
  FaceOutwards(mesh);
  if (words.Has("pair"))
    AddPair(fur_, mesh);
  else
    fur_.Add(mesh);
  parts_.push_back(part);
}

void Animal::AddPair(Surface& to, Surface left) const {
  to.Add(left);
  left.Mirror();
  for (SurfaceVertex& vertex : left.vertices) {
    for (uint8_t& bone : vertex.bone) {
      const std::string& name = bones[bone].name;
      if (name.ends_with("L")) bone = uint8_t(Bone(name.substr(0, name.size() - 1) + "R"));
    }
  }
  to.Add(left);
}

// A closed cushion along a line, bent softly where its bones meet.
void Animal::AddLimb(const Description& line) {
  const Words& words = line.words;
  const int rows = int(words.Number("rows", 10)), columns = int(words.Number("columns", 12));
  const SmoothLine middle(PointsOf(words.Text("line", "")));
  const Field& solid = solids_.at(line.id);
  const float cap = 2.5f / float(rows);  // the share that rounds off each end
  const auto along = [cap](float t) { return glm::clamp((t - cap) / (1 - 2 * cap), 0.f, 1.f); };
  FurPart part = PartOf(line, "limb");
  part.at = [=](vec2 place) {
    const float t = along(place.y), over = std::max(place.y - 1 + cap, 0.f) - std::max(cap - place.y, 0.f);
    const float tilt = over / cap * 1.5708f, angle = place.x * 6.28318f;
    const vec3 forward = middle.Direction(t), side(1, 0, 0), up = glm::normalize(glm::cross(forward, side));
    const vec3 around = up * std::cos(angle) + side * std::sin(angle);
    const vec4 from = middle.At(t);
    return Leaves(solid, vec3(from), around * std::cos(tilt) + forward * std::sin(tilt), from.w,
                  from.w * 2 + 20);
  };

  std::vector<int> chain;
  std::istringstream names(words.Text("bones", ""));
  for (std::string name; std::getline(names, name, ',');)
    chain.push_back(Bone(name + (words.Has("pair") ? "L" : "")));
  std::vector<float> joints;
  for (size_t i = 1; i < chain.size(); ++i)  // the later bone of two begins at their joint
    joints.push_back(middle.Nearest(bones[size_t(std::max(chain[i], chain[i - 1]))].at));
  const float soft = .42f / float(chain.size());
  Surface mesh = Grid(rows, columns, [&](vec2 place) {
    SurfaceVertex vertex;
    vertex.position = part.at(place);
    vertex.cloth = place;
    const float t = along(place.y);
    const auto passed = [&](size_t joint) { return Ramp(joints[joint] - soft, joints[joint] + soft, t); };
    std::vector<BoneShare> shares;
    for (size_t i = 0; i < chain.size(); ++i)
      shares.push_back(
          {chain[i], std::max((i == 0 ? 1 : passed(i - 1)) - (i + 1 == chain.size() ? 0 : passed(i)), 0.f)});
    Hang(vertex, shares);
    return vertex;
  });
  AddFur(std::move(mesh), part, solid, words);
}

// The picture of the head is a disc: the nose in its middle, the back of the head around its edge.
void Animal::AddHead(const Description& line) {
  const Field& solid = solids_.at(line.id);
  const vec3 middle = line.words.Vector("at");
  FurPart part = PartOf(line, "head");
  part.at = [=](vec2 place) {
    const vec2 away = (place - .5f) * 2.f;
    const float polar = 2 * std::asin(std::min(glm::length(away), 1.f)), around = std::atan2(away.x, -away.y);
    const vec3 way(std::sin(polar) * std::sin(around),
                   std::sin(polar) * std::cos(around) - .12f * std::cos(polar), std::cos(polar));
    return Leaves(solid, middle, glm::normalize(way), 55, 110);
  };
  const int rows = int(line.words.Number("rows", 16)), columns = int(line.words.Number("columns", 24));
  Surface mesh = Grid(rows, columns, [&](vec2 place) {
    const float polar = std::pow(place.y, 1.12f) * 3.14159f, around = place.x * 6.28318f;
    SurfaceVertex vertex;
    vertex.cloth = .5f + std::sin(polar / 2) * .5f * vec2(std::sin(around), -std::cos(around));
    vertex.position = part.at(vertex.cloth);
    Hang(vertex, Bone("Head"));
    return vertex;
  });
  AddFur(std::move(mesh), part, solid, line.words);
}

// A bent leaf, whose hollow side looks forward.
void Animal::AddEar(const Description& line) {
  const Words& words = line.words;
  const vec3 base = words.Vector("at"), up = glm::normalize(words.Vector("up"));
  const vec3 side = glm::normalize(glm::cross(up, words.Vector("front")));
  const vec3 front = glm::normalize(glm::cross(side, up)), size = words.Vector("size");
  FurPart part = PartOf(line, "ear");
  part.at = [=](vec2 place) {
    const float t = place.y, angle = place.x * 6.28318f;
    const float wide = size.x * (.74f * (1 - t) + .32f * std::sqrt(1 - t * t));
    const float back = std::max(std::cos(angle), 0.f), hollow = std::max(-std::cos(angle), 0.f);
    const float depth = (back * 25 + hollow * 10) * std::pow(1 - t, .6f) - 9 * (1 - t) + 9 * t * t;
    return base + up * (size.y * t) + side * (wide * std::sin(angle)) - front * depth;
  };
  Surface mesh = Grid(int(words.Number("rows", 6)), int(words.Number("columns", 12)), [&](vec2 place) {
    SurfaceVertex vertex;
    vertex.cloth = place;
    vertex.position = part.at(place);
    Hang(vertex, Bone("EarL"));
    return vertex;
  });
  for (SurfaceVertex& vertex : mesh.vertices) {  // away from the middle of the leaf
    const float angle = vertex.cloth.x * 6.28318f;
    vertex.normal = glm::normalize(side * std::sin(angle) * .5f - front * std::cos(angle) + up * .15f);
  }
  AddFur(std::move(mesh), part, {}, words);
}

static void KeepHairs(Model& model) {
  const ModelShape& fuller = *model.Shape("fuller");
  for (size_t i = 0; i < model.vertices.size(); ++i) {
    const auto& by = fuller.moves[i].by;
    const float length = glm::length(vec3(by[0], by[1], by[2]));
    model.vertices[i].hair = uint8_t(std::min(length / longestHair, 1.f) * 255);
  }
  model.shapes.clear();
}

Animal::Animal(const std::vector<Description>& shape, const Words& coat) {
  AddBones(shape);
  AddSolids(shape);
  for (const Description& line : shape)  // ears and lids need their bones first
    if (line.words.Has("eye")) AddEye(line);
  for (const Description& line : shape) {
    if (line.words.Has("limb")) AddLimb(line);
    if (line.words.Has("head")) AddHead(line);
    if (line.words.Has("ear")) {
      AddBone("EarL", "Head", line.words.Vector("at"));
      AddBone("EarR", "Head", Mirrored(line.words.Vector("at")));
      AddEar(line);
    }
  }
  AddMouth();
  AddWhiskers();
  paint = PaintCoat(parts_, eye, coat);

  Panel fur{.mesh = fur_, .tile = 1}, eyes{.mesh = eyes_, .tile = 1}, whiskers{.mesh = whiskers_, .tile = 1};
  fur.material.name = "fur";
  fur.material.fuzz = 1;
  eyes.material.name = "eyes";
  eyes.material.shine = .5f;
  whiskers.material.name = "whiskers";
  for (Panel* painted : {&fur, &eyes}) {
    painted->material.surface = ModelSurface::Fur;
    painted->material.texture = "Cat";
  }
  model = ToModel({fur, eyes, whiskers});
  KeepHairs(model);
  AddCopies(model);
  for (const AnimalBone& bone : bones)
    model.bones.push_back({bone.name, bone.parent, {bone.at.x, bone.at.y, bone.at.z}});
}
