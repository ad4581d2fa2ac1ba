/*
 * Draws moments of finished clips into pictures, without a visible window. Film and Peek both read
 * the clips, pass through Find, build their actors and let Take draw them. Find also starts the
 * GPU, so it has to run before an Actor makes its mesh and textures. Actors keep references into
 * the clips, so the BoneClips must outlive them.
 */
#include "tools/pets/film.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/device/window.h"
#include "engine/draw/mesh_batch.h"
#include "engine/motion/bone_clips.h"
#include "tools/tailor/table/picture.h"

namespace {

struct Shot {
  int width = 360, height = 320;
  float middle = 0.22f, tall = 0.58f;  // metres: the height that it looks at, and how much it sees
  float turn = 0;
  bool isClear = false;  // without ground and shadow
};

// One model with its textures and the clip that moves it: the cat, or a thing that it plays with.
class Actor {
 public:
  Actor(const std::string& built, const std::string& name, const BoneClip& clip, bool onlyPaws = false)
      : clip_(clip) {
    Model model = ReadModel(built + "/models/" + name + ".model");
    // Has to happen before the mesh is made, since it changes the model's indices.
    if (onlyPaws) KeepPaws(model);
    mesh_ = Mesh(model);
    skeleton_ = Skeleton(model.bones);
    for (const ModelPart& part : model.parts) {
      std::shared_ptr<const Texture> texture;
      if (!part.texture.empty()) {
        Picture picture = ReadPng(built + "/textures/" + part.texture + ".png");
        MultiplyAlpha(picture);
        texture = std::make_shared<Texture>(picture, true);
      }
      materials_.emplace_back(part, texture);
    }
  }

  void Show(MeshBatch& batch, float seconds, bool hasShadow) const {
    std::vector<BonePose> poses = clip_.At(seconds);
    // The clip's poses are relative to their parents. This makes them absolute in place, which
    // works because a parent stands before its children and is already done when they need it.
    for (std::size_t i = 1; i < poses.size(); ++i) {
      const BonePose& parent = poses[std::size_t(skeleton_.Parent(int(i)))];
      poses[i] = {parent.position + parent.rotation * poses[i].position, parent.rotation * poses[i].rotation};
    }
    batch.Add(mesh_, materials_, {}, skeleton_.Bend(poses), {}, false);
    // The shadow lies under the first bone, a millimetre above the ground so that the two don't
    // share one plane.
    const Vector3 at = poses[0].position;
    if (hasShadow) batch.AddGroundShadow({at.x, 0.001f, at.z}, {0.1f, 0.1f});
  }

 private:
  static void KeepPaws(Model& model) {
    // Judges a vertex by the first of its bones alone.
    const auto isPaw = [&](std::uint16_t vertex) {
      const std::string& bone = model.bones[model.vertices[vertex].bone[0]].name;
      return bone.starts_with("Paw") || bone.starts_with("Forearm");
    };
    // A triangle with a corner outside the paws gets the same index three times and covers
    // nothing. The list keeps its length, so the other triangles stay where they were.
    for (std::size_t i = 0; i < model.indices.size(); i += 3)
      if (!isPaw(model.indices[i]) || !isPaw(model.indices[i + 1]) || !isPaw(model.indices[i + 2]))
        model.indices[i + 1] = model.indices[i + 2] = model.indices[i];
  }

  const BoneClip& clip_;
  Mesh mesh_;
  Skeleton skeleton_;
  std::vector<MeshMaterial> materials_;
};

// Draws all actors at the same second into a canvas of its own and reads the pixels back.
Picture Take(const std::vector<Actor>& actors, const BoneClip& clip, float seconds, const Shot& shot) {
  constexpr float distance = 2.2f;
  RenderTarget canvas(shot.width, shot.height, {.depthBits = 24, .samples = 4});
  Gpu::DrawInto(&canvas);
  Gpu::Clear(shot.isClear ? Color{0, 0, 0, 0} : Color{0.93f, 0.78f, 0.70f, 1});
  const Vector3 root = clip.At(seconds)[0].position;  // the camera walks along
  const Quaternion turn = Quaternion::Euler({0, 180 + shot.turn, 0});
  // The half turn in `turn` puts the camera 2.2 metres ahead of the root on the z axis, looking
  // back at it.
  const Vector3 eye = root + Vector3(0, shot.middle, 0) - turn * Vector3(0, 0, distance);
  // The angle that sees `tall` at this distance, in degrees: .58 metres at 2.2 give about 15.
  const float angle = 2 * std::atan(shot.tall / 2 / distance) / DegreesToRadians;
  MeshBatch batch;
  batch.Begin(Matrix4::Placement(eye, turn, {1, 1, 1}).Inverse(),
              Matrix4::Perspective(angle, float(shot.width) / float(shot.height), 0.1f, 20), FullQuality());
  for (const Actor& actor : actors) actor.Show(batch, seconds, !shot.isClear);
  batch.End();
  return canvas.Read();
}

// Opens the hidden window and starts the GPU at the first call; later calls find it on. The result
// points into `clips`.
const BoneClip& Find(const BoneClips& clips, const std::string& name) {
  if (!Gpu::IsOn()) {
    Window::Open(WindowMode::Offscreen, 16, 16, "pets");
    if (!Gpu::Start()) throw std::runtime_error("pictures need OpenGL ES 3, in software at least");
  }
  const BoneClip* clip = clips.Find(name);
  if (!clip) throw std::runtime_error("there is no movement " + name);
  return *clip;
}

}  // namespace

Picture Film(const std::string& built, const Moments& moments) {
  constexpr int columns = 6;
  const BoneClips clips = BoneClips::Read(built + "/pets/cat.clips");
  const BoneClip& clip = Find(clips, moments.clip);
  std::vector<Actor> actors;
  actors.emplace_back(built, "Cat", clip);
  // A thing's clip is named after the play and the thing: "chase/ball" moves the model "Cat_ball"
  // in pictures of "chase".
  for (const BoneClip& other : clips.clips)
    if (other.name.starts_with(moments.clip + "/"))
      actors.emplace_back(built, "Cat_" + other.name.substr(moments.clip.size() + 1), other);

  const Shot shot{.turn = moments.turn};
  // Rows are rounded up: 12 moments fill two rows of six, 13 need a third, and 4 make one row that
  // is four wide.
  Picture strip(shot.width * std::min(columns, moments.count),
                shot.height * ((moments.count + columns - 1) / columns));
  // An end of 0 means the end of the clip.
  const float to = moments.to > 0 ? moments.to : clip.Length();
  for (int i = 0; i < moments.count; ++i) {
    // The last moment falls exactly on `to`, as 12 moments have 11 gaps. The max keeps a single
    // moment from dividing by zero; it shows `from`.
    const float share = float(i) / float(std::max(1, moments.count - 1));
    const Picture picture = Take(actors, clip, moments.from + (to - moments.from) * share, shot);
    // Copies row by row, four bytes a pixel. Moment 7 goes to column 1 of row 1, at (360, 320).
    for (int y = 0; y < shot.height; ++y)
      std::copy_n(picture.At(0, y), std::size_t(shot.width) * 4,
                  strip.At(i % columns * shot.width, i / columns * shot.height + y));
  }
  return strip;
}

Picture Peek(const std::string& built, bool onlyPaws) {
  const BoneClips clips = BoneClips::Read(built + "/pets/cat.clips");
  const BoneClip& clip = Find(clips, "peek");
  std::vector<Actor> actors;
  actors.emplace_back(built, "Cat", clip, onlyPaws);
  Picture picture =
      Take(actors, clip, 0, {.width = 560, .height = 700, .middle = 0.299f, .tall = 0.38f, .isClear = true});
  // On clear ground the colours come out multiplied by their alpha, but a PNG holds them undivided
  // by it only after this step.
  DivideAlpha(picture);
  return picture;
}
