/*
 * Works out where a camera may stand so that it sees no more than a rectangle. Init must succeed
 * first: it finds the two origins, from which the width and the height fill the screen, and the
 * range of depths. BoundsAt then gives the room to the sides at one depth. Places are kept on a
 * helper object under the view, and SetPosition carries them over to the camera in the world.
 */
#include "game/home/studio/browse_target.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/camera_driver.h"

REGISTER_TYPE(BrowseTarget)

constexpr float tolerance = 0.001f;   // before a place counts as outside
// Wider than `tolerance`, so a camera that rests within that distance of its bound isn't said to
// have room there.
constexpr float flagMargin = 0.005f;  // before one can still go somewhere

// Gives what must be added to come inside, 0 if nothing: for 1 to 8, the value 0.5 gives 0.5, 9
// gives -1, and 0.9995 still counts as inside.
static float OffsetInto(float low, float high, float value) {
  if (low - value > tolerance) return low - value;
  if (high - value < -tolerance) return high - value;
  return 0;
}

Vector3 BrowseBounds::OffsetOf(Vector3 p) const {
  return {OffsetInto(center.x - size.x / 2, center.x + size.x / 2, p.x),
          OffsetInto(center.y - size.y / 2, center.y + size.y / 2, p.y), 0};
}

// Seen from the camera, which looks back at the view: its left is at +x.
int BrowseBounds::FlagsOf(Vector3 p) const {
  int flags = BrowsableNone;
  if (p.x < center.x + size.x / 2 - flagMargin) flags |= BrowsableLeft;
  if (p.x > center.x - size.x / 2 + flagMargin) flags |= BrowsableRight;
  if (p.y > center.y - size.y / 2 + flagMargin) flags |= BrowsableUp;
  if (p.y < center.y + size.y / 2 - flagMargin) flags |= BrowsableDown;
  return flags;
}

float RubberDelta(float overshoot, float size, float ratio) {
  if (size <= 0) return overshoot;  // no room at all: it doesn't stretch
  const float sign = overshoot >= 0 ? 1.f : -1.f;
  // Grows ever more slowly and stays below `size`: an overshoot of 0.5 at size 2 and ratio 0.1
  // gives about 0.049.
  return sign * (1 - 1 / (std::abs(overshoot) * ratio / size + 1)) * size;
}

// Where the camera, tilted by `pitch`, sees the whole height, from its lower to its upper edge.
static Vector3 VerticalOffset(float height, float halfAngle, float pitch) {
  // Tilted less than half its angle, the camera has the edges on both sides of its level, and the
  // two tangents add up; tilted more, both lie on one side, and they are subtracted. Level, with a
  // half angle of 45 degrees, a height of 2 gives depth 1 and no shift.
  const float tilt = std::abs(pitch), far = std::tan(tilt + halfAngle);
  const float near = std::tan(tilt <= halfAngle ? halfAngle - tilt : tilt - halfAngle);
  const float depth = height / (tilt <= halfAngle ? near + far : far - near);
  const float up = height / 2 + (tilt <= halfAngle ? -near : near) * depth;
  return {0, pitch >= 0 ? up : -up, depth};
}

SceneObject* BrowseTarget::Eye() const {
  return virtualCamera ? virtualCamera->Owner() : camera ? camera->Owner() : nullptr;
}

// May be called again until it succeeds; after that it returns at once, and only OnChanged makes
// it reckon anew.
bool BrowseTarget::Init() {
  if (isReady_) return true;
  if (!view || viewSize.x <= 0 || viewSize.y <= 0) return false;
  const CameraDriver* driver = virtualCamera ? CameraDriver::Of(*virtualCamera) : nullptr;
  const Camera* output = virtualCamera ? (driver ? driver->Output() : nullptr) : camera.Get();
  if (!output) return false;
  SceneObject& eye = *Eye();
  const float fieldOfView = virtualCamera ? virtualCamera->fieldOfView : output->fieldOfView;
  const float halfAngle = fieldOfView / 2 * DegreesToRadians;
  const float pitch = eye.LocalRotation().EulerAngles().x;
  horizontal_ = Center() + Vector3(0, 0, viewSize.x / (2 * std::tan(halfAngle * output->Aspect())));
  vertical_ = Center() + VerticalOffset(viewSize.y, halfAngle, pitch * DegreesToRadians);
  // Beyond either origin the screen would show more than the rectangle, so the nearer one limits
  // the range: with the default distances and origins at 6 and 5, it is 1 to 5.
  range_ = {std::max(cameraDistance.x, 0.5f), std::min({cameraDistance.y, horizontal_.z, vertical_.z})};

  // Kept through later calls, but hung under the view again, which may be another by now. The
  // parent must be set before places are read, as they are local to it.
  if (!agent_) agent_ = SceneObject::Create("__browse_agent_" + eye.name, view.Get());
  agent_->SetParent(view.Get());
  ResetPosition();
  agent_->SetRotation(eye.Rotation());
  // Of the camera's rotation only the pitch stays; half a turn makes the helper look back at the
  // view, without roll. The camera itself isn't turned.
  agent_->SetLocalRotation(Quaternion::Euler({agent_->LocalRotation().EulerAngles().x, 180, 0}));
  return isReady_ = true;
}

void BrowseTarget::OnChanged() {
  isReady_ = false;
  Init();
}

void BrowseTarget::OnDestroyed() {
  if (agent_) agent_->Destroy();
}

// The room to the sides falls to nothing at the origins, and the middle moves towards the upper one.
BrowseBounds BrowseTarget::BoundsAt(float depth) const {
  const Vector3 center = Center();
  // Held between the plane and the nearer origin, so that both shares below run from 1 at the
  // plane to 0 at their origin. With a width of 4 and its origin at 6, depth 3 leaves 2.
  const float z = std::clamp(depth, center.z, std::min(horizontal_.z, vertical_.z));
  const float across = (z - horizontal_.z) / (center.z - horizontal_.z);
  const float up = (z - vertical_.z) / (center.z - vertical_.z);
  return {vertical_ + (center - vertical_) * up,
          {std::max(viewSize.x * across, 0.f), std::max(viewSize.y * up, 0.f)}};
}

float BrowseTarget::OffsetOfDepth(float depth) const { return OffsetInto(range_.x, range_.y, depth); }

Vector3 BrowseTarget::Position() const { return agent_ ? agent_->LocalPosition() : Vector3(); }
Vector3 BrowseTarget::Direction() const {
  return agent_ ? agent_->LocalRotation() * Vector3(0, 0, 1) : Vector3(0, 0, -1);
}

void BrowseTarget::SetPosition(Vector3 position) {
  if (!agent_ || !Eye()) return;
  agent_->SetLocalPosition(position);
  // The helper turns the local place into one in the world. ResetPosition goes the other way, from
  // the camera to the helper.
  Eye()->SetPosition(agent_->Position());
}

void BrowseTarget::ResetPosition() {
  if (agent_ && Eye()) agent_->SetPosition(Eye()->Position());
}
