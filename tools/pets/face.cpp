// Eyes, mouth and whiskers. What opens waits inside the head until its bone pushes it out, or turns away.
#include <stdexcept>

#include "tools/pets/animal.h"

namespace {

vec3 Mirrored(vec3 p) { return {-p.x, p.y, p.z}; }

// The place's x is one full turn that starts upwards, its y the distance from the middle: (.25, 2)
// becomes (2, 0).
vec2 Disc(vec2 place) { return vec2(std::sin(place.x * 6.28318f), std::cos(place.x * 6.28318f)) * place.y; }

// Places in the picture of the eyes: an iris on its upper left, lids below, plain colours in the last column.
const vec2 pupilColour(.9f, .1f), glintColour(.9f, .3f), tongueColour(.9f, .5f), mouthColour(.9f, .65f);

// Reads from the shape of the head where the eye stands and which way it looks. It measures one
// side; what belongs to the other side is mirrored.
Eye Measure(const Words& words, const Field& head) {
  Eye eye;
  const vec3 spot = words.Vector("at");
  vec3 front(spot.x, spot.y, 200);
  // Walks back along z from 200, taking the field's value as the distance still to go. Inside the
  // head the value is negative and moves the point forward again, so it settles on the skin.
  for (int i = 0; i < 60; ++i) front.z -= head(front) * .8f;
  const vec3 away = Gradient(head, front, 6);
  eye.forward = glm::normalize(vec3(away.x * words.Number("out", 1), away.y * .3f, away.z));
  // Takes out of straight up the share that lies along `forward`, which leaves a right angle
  // between the two. A vertical `forward` would leave nothing to normalize.
  eye.up = glm::normalize(vec3(0, 1, 0) - eye.forward * eye.forward.y);
  eye.side = glm::normalize(glm::cross(eye.up, eye.forward));
  eye.radius = words.Number("radius", 30);
  // With the defaults, 30 and 25, the front of the ball stands 5 units out of the skin.
  eye.middle = front - eye.forward * words.Number("sunk", 25);
  return eye;
}

}  // namespace

// A ball sunk into the head; a pupil that grows as it comes out of it; two lids that turn over it; glints.
void Animal::AddEye(const Description& line) {
  // The skull must be among the solids before the eye is added, as the eye is measured on it.
  const auto head = solids_.find("skull");
  if (head == solids_.end()) throw std::runtime_error("eyes need a skull");
  eye = Measure(line.words, head->second);
  // `Eye` stands before `Pupil` in the list, so that the parent bone is there when its child is
  // added.
  for (const char* name : {"Eye", "Lid", "Lower", "Pupil"}) {
    const std::string bone = name, parent = bone == "Pupil" ? "Eye" : "Head";
    AddBone(bone + "L", bone == "Pupil" ? parent + "L" : parent, eye.middle);
    AddBone(bone + "R", bone == "Pupil" ? parent + "R" : parent, Mirrored(eye.middle));
  }
  const std::vector<float> area = line.words.Numbers("area");
  // The area is given in percent of the picture, so 25 becomes .25; fewer than four numbers throw.
  const FurPart part{line.id, "eye", vec4(area.at(0), area.at(1), area.at(2), area.at(3)) / 100.f, {}};
  parts_.push_back(part);

  // (0, 0) lies straight ahead on the ball, (90, 0) along `side` and (0, 90) along `up`.
  const auto onBall = [this](vec2 degrees, float radius) {  // to its left and up
    const vec2 a = glm::radians(degrees);
    return eye.middle + radius * (eye.side * std::sin(a.x) * std::cos(a.y) + eye.up * std::sin(a.y) +
                                  eye.forward * std::cos(a.x) * std::cos(a.y));
  };
  // Lays a grid by `place`, colours it by `painted` and hangs all of it on a single bone, so a
  // piece moves without bending. The normals lead away from `from`, which need not be the middle
  // of the eye.
  const auto piece = [&](int rows, int columns, const char* bone, vec3 from, auto place, auto painted) {
    Surface mesh = Grid(rows, columns, [&](vec2 at) {
      SurfaceVertex vertex;
      vertex.position = place(at);
      vertex.cloth = OnCloth(part, painted(at));
      Hang(vertex, Bone(bone));
      return vertex;
    });
    for (SurfaceVertex& vertex : mesh.vertices) vertex.normal = glm::normalize(vertex.position - from);
    FaceOutwards(mesh);
    return mesh;
  };

  // The ball covers 75 degrees around its front. Its colours come from .005 to .745 of the area,
  // with y turned over, as rows of a picture run downwards.
  AddPair(eyes_, piece(
                     7, 20, "EyeL", eye.middle, [&](vec2 at) { return onBall(Disc(at) * 75.f, eye.radius); },
                     [](vec2 at) { return .375f + Disc(at) * vec2(.37f, -.37f); }));
  // The dome rises 6 units from here, so its tip rests .6 below the ball's surface: for a radius
  // of 30 it reaches from 23.4 to 29.4. It stays hidden until its bone moves it.
  const vec3 pupil = eye.middle + eye.forward * (eye.radius - 6.6f);
  AddPair(eyes_, piece(
                     5, 18, "PupilL", pupil - eye.forward * 20.f,
                     [&](vec2 at) {
                       const vec2 disc = Disc({at.x, 1}) * std::sin(at.y * 1.35f);
                       return pupil + eye.side * (10.5f * disc.x) + eye.up * (13.5f * disc.y) +
                              eye.forward * (6 * std::cos(at.y * 1.35f));
                     },
                     [](vec2) { return pupilColour; }));
  // The light stands at the viewer's upper left for both eyes, so these are no mirror images.
  struct Glint {
    vec2 at;
    float size;
    bool isRight;
  };
  // Right glints are built on the left eye and then mirrored, so the 9 of the large one ends as
  // -9. Both large glints thus lie on the same side of their eyes.
  for (const Glint& glint : {Glint{{-13, 13}, 8.5f, false}, Glint{{7, -12}, 4.5f, false},
                             Glint{{9, 13}, 8.5f, true}, Glint{{-11, -12}, 4.5f, true}}) {
    // Glints hang on the head, so they stay in place when the eye turns. At 2.2 above the ball
    // they lie over the pupil, yet under both lids.
    Surface mesh = piece(
        1, 8, "Head", eye.middle,
        [&](vec2 at) { return onBall(glint.at + Disc(at) * glint.size, eye.radius + 2.2f); },
        [](vec2) { return glintColour; });
    if (glint.isRight) mesh.Mirror();
    eyes_.Add(mesh);
  }
  // The upper lid lies .5 further out than the lower one, so they don't cut into each other where
  // they meet.
  for (const bool isLower : {false, true}) {
    Surface lid = piece(
        4, 10, isLower ? "LowerL" : "LidL", eye.middle,
        [&](vec2 at) {  // turns around `side`; here its edge lies before the middle of the eye
          const float across = (at.x - .5f) * 2.5f;
          // Runs from 0 at the lid's edge to 1.9 radians, which is beyond straight up or down. The
          // square sets rows closer near the edge: the first quarter of the way covers only .3
          // radians.
          const float over = (isLower ? -1.f : 1.f) * (at.y * at.y + at.y) * .95f;
          const vec3 round = eye.forward * std::cos(over) + eye.up * std::sin(over);
          const float radius = eye.radius + (isLower ? 2.8f : 3.3f);
          return eye.middle + radius * (eye.side * std::sin(across) + round * std::cos(across));
        },
        [&](vec2 at) { return vec2(at.x * .7f, (isLower ? .89f : .78f) + at.y * .09f); });
    // Waits until `piece` has returned, as the normals are set there.
    for (SurfaceVertex& vertex : lid.vertices) vertex.fuller = vertex.normal * 3.f;
    AddPair(fur_, lid);
  }
}

// Borrows the plain colours of the eye's area, so AddEye has to come first. `part` points into
// `parts_`, which must not grow while it is in use.
void Animal::AddMouth() {
  const FurPart* part = nullptr;
  for (const FurPart& known : parts_)
    if (known.kind == "eye") part = &known;
  if (!part) throw std::runtime_error("the animal needs eyes");
  struct Hidden {
    const char* bone;
    vec3 at, size;
    vec2 colour;
  };
  for (const Hidden& hidden : {Hidden{"Tongue", {0, 167, 146}, {6, 2.6f, 11}, tongueColour},
                               Hidden{"Mouth", {0, 164, 146}, {9, 10, 9}, mouthColour}}) {
    AddBone(hidden.bone, "Head", {0, 168, 140});
    Surface ball = Grid(5, 10, [&](vec2 place) {
      // 1.9 radians go a little past the widest ring, where the ball ends open at the back. The
      // tongue, 11 long from its middle, reaches from z 157 back to about 142.
      const vec2 disc = Disc({place.x, 1}) * std::sin(place.y * 1.9f);
      SurfaceVertex vertex;
      vertex.position = hidden.at + hidden.size * vec3(disc, std::cos(place.y * 1.9f));
      vertex.cloth = OnCloth(*part, hidden.colour);
      Hang(vertex, Bone(hidden.bone));
      return vertex;
    });
    for (SurfaceVertex& vertex : ball.vertices)
      vertex.normal = glm::normalize((vertex.position - hidden.at) / hidden.size);
    FaceOutwards(ball);
    eyes_.Add(ball);
  }
}

// Three whiskers spread like a fan: their roots are 4 units apart in height, their tips 17.
void Animal::AddWhiskers() {
  for (int i = -1; i <= 1; ++i) {
    const float drop = float(i);
    const vec3 from(20, 176 - drop * 4, 156), to(88, 184 - drop * 17, 146 - std::abs(drop) * 6);
    Surface hair = Sheet(5, 2, false, [&](int row, int column) {
      // Half the width shrinks from .85 at the root to .17 at the tip. The arch added below is
      // highest halfway, at 2.25 units.
      const float t = float(row) / 4, wide = .85f * (1 - t * .8f) * (column ? 1.f : -1.f);
      SurfaceVertex vertex;
      vertex.position = glm::mix(from, to, t) + vec3(0, 9 * t * (1 - t) + wide, 0);
      Hang(vertex, Bone("Head"));
      return vertex;
    });
    for (SurfaceVertex& vertex : hair.vertices) vertex.normal = vec3(0, .4f, .9f);
    AddPair(whiskers_, hair);
  }
}
