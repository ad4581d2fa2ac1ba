/*
 * Poses a garment, measures it in that pose and draws it, turning, into a texture. Show fills the
 * bones, mesh, box and front angle; after that OnLateUpdate redraws, using the angle turned_ that
 * time, the finger and FaceFront all change. Draw derives its camera from the box, so box and
 * bones must come from the same pose.
 */
#include "game/common/pieces/piece_preview.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/draw/mesh_batch.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/characters/figure/bones.h"
#include "game/characters/role/role_look.h"
#include "game/characters/role/role_model.h"
#include "game/items/catalogue/prop_item_config_dress.h"

REGISTER_TYPE(PiecePreview)

// As it would stand by itself: in the bind pose feet are on tiptoe, and a bag leans with the arm.
static FigurePose PoseFor(const Model& model, DressCategory kind) {
  constexpr float footSlope = 33.7f, armSlope = 36.87f;
  FigurePose pose;
  if (kind == DressCategory::Bag) pose.Turn(BagL, Quaternion::AngleAxis(-armSlope, {0, 0, 1}));
  // Shoes with a heel above 0.5 keep the tiptoe of the bind pose; only flatter ones get both feet
  // turned.
  if (kind != DressCategory::Shoes || model.heel > 0.5f) return pose;
  for (const int side : {0, toRight}) {
    pose.Turn(FootL + side, Quaternion::AngleAxis(-footSlope, {1, 0, 0}));
    pose.Turn(ToesL + side, {});
  }
  return pose;
}

static Bounds BoundsOf(const Model& model, const FigurePose& pose) {
  Bounds bounds;
  for (const ModelVertex& vertex : model.vertices) {
    Vector3 at;
    // Weights are bytes with 255 as the whole: 204 and 51 blend two bones as 0.8 and 0.2.
    for (int i = 0; i < 4; ++i)
      at = at + pose.Follow(vertex.bone[i], {vertex.position[0], vertex.position[1], vertex.position[2]}) *
                    (float(vertex.weight[i]) / 255);
    bounds.Add(Vector3(-at.x, at.y, at.z) * modelUnit);
  }
  return bounds;
}

Task<bool> PiecePreview::Show(std::string id) {
  const Ref<PiecePreview> self = this;
  // Even a call that then refuses its piece takes a number, and so outdates a load under way: if
  // call 1 resumes after call 2 began, 1 no longer equals shows_ and it answers false.
  const int show = ++shows_;
  const DressCategory kind = FindDress(id)->clothesType;
  if (kind > DressCategory::Bag)
    co_return false;  // jewels, glasses and hair are made to be worn: see their icons
  const auto body = co_await RoleModel::Load("Body"), loaded = co_await RoleModel::Load(id);
  // The component may be gone after the loads, so self is tested before any field is read. Nothing
  // was changed yet, so a failure leaves the earlier piece standing.
  if (!self || show != shows_ || !body || !loaded) co_return false;
  const FigurePose pose = PoseFor(loaded->Content(), kind);
  const Model& model = loaded->Content();
  bones_ = Skeleton(body->Content().bones).Bend(pose.InScene());
  mesh_ = std::make_shared<Mesh>(model);
  box_ = BoundsOf(model, pose);
  model_ = loaded;
  front_ = kind == DressCategory::Shoes ? 55 : 12;
  FaceFront();
  Draw();
  co_return true;
}

void PiecePreview::FaceFront() { turned_ = front_; }

void PiecePreview::OnBeginDrag(PointerEvent&) { isDragged_ = true; }
void PiecePreview::OnEndDrag(PointerEvent&) { isDragged_ = false; }
void PiecePreview::OnDrag(PointerEvent& event) { turned_ -= event.movement.x * dragSpeed; }

void PiecePreview::OnLateUpdate() {
  if (!mesh_) return;
  if (!isDragged_) turned_ += turnSpeed * FrameClock::Current().delta;
  Draw();
}

void PiecePreview::Draw() {
  const RectTransform& place = *Owner()->Rect();
  const int width = int(place.Width()), height = int(place.Height());
  if (!target_)
    target_ = std::make_shared<RenderTarget>(width, height, TargetFormat{24, FullQuality().samples});

  // It stands on its middle, and fits into the picture from every side.
  const Bounds& box = box_;
  const Vector3 middle = box.Middle(), half = (box.high - box.low) / 2;
  // Half the diagonal of the footprint, which no turn can exceed: halves of 0.3 and 0.4 give 0.5.
  const float radius = std::hypot(half.x, half.z), aspect = float(width) / float(height);
  // Scene height the picture must span. With the default margins a piece 1.56 high needs 1.56 /
  // 0.78 = 2; a radius of 0.5 at aspect 1 needs only 1 / 0.86 = 1.16, so 2 wins.
  const float tall = std::max(2 * half.y / (1 - floor - top), 2 * radius / (0.86f * aspect));
  const Quaternion turn = Quaternion::Euler({0, turned_, 0});
  const Vector3 foot = turn * Vector3(middle.x, box.low.y, middle.z);

  constexpr float distance = 6, lookDown = 7;
  const Quaternion look = Quaternion::Euler({lookDown, 180, 0});
  // With floor at 0.17 the camera aims 0.33 of that height above the foot, which puts the foot
  // about 0.17 up from the lower edge.
  const Vector3 eye = Vector3(0, tall * (0.5f - floor), 0) - look * Vector3(0, 0, distance);
  const float angle = 2 * std::atan(tall / 2 / distance) / DegreesToRadians;

  static MeshBatch batch;
  const RenderTarget* before = Gpu::DrawInto(target_.get());
  Gpu::Clear({0, 0, 0, 0});
  batch.Begin(Matrix4::Placement(eye, look, {1, 1, 1}).Inverse(), Matrix4::Perspective(angle, aspect, 1, 12),
              FullQuality());
  std::vector<MeshMaterial> materials;
  for (const auto& material : model_->Materials()) materials.push_back(*material);
  batch.Add(*mesh_, materials, Matrix4::Placement(Vector3() - foot, turn, {1, 1, 1}), bones_);
  batch.AddGroundShadow({}, {radius * 0.9f, radius * 0.5f}, 0.3f);
  batch.End();
  Gpu::DrawInto(before);
  Owner()->Get<Picture2D>()->texture = {target_, &target_->Content()};
}
