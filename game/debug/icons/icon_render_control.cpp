/*
 * Works through a list of icons from a JSON file, one at a time. Place builds a scene object for
 * the entry, AdjustParameters picks the camera for its type and turns the object, and Capture
 * draws it alone and writes a PNG. Each object is destroyed before the next is placed, an entry
 * that can't be placed is skipped, and the result counts only the pictures that were written.
 */
#include "game/debug/icons/icon_render_control.h"

#include <algorithm>
#include <cmath>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/draw/picture.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "engine/space/room_renderer.h"
#include "engine/space/snapshot.h"
#include "game/characters/role/role_model.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"

REGISTER_TYPE(IconData)
REGISTER_TYPE(IconCamera)
REGISTER_TYPE(IconRenderList)

const IconCamera& IconRenderControl::AdjustParameters(const IconRenderList& list, const std::string& itemType,
                                                      SceneObject& target) {
  // The list must hold at least one camera, as a type without its own falls back on the first. The
  // result refers into the list, so the list has to outlive it.
  const auto found = std::ranges::find(list.cameras, itemType, &IconCamera::type);
  const IconCamera& camera = found == list.cameras.end() ? list.cameras.front() : *found;
  target.SetRotation(Quaternion::Euler({0, camera.shownTurn, 0}));
  return camera;
}

bool IconRenderControl::Capture(const std::string& name, const SceneObject& target,
                                const IconCamera& camera) {
  const Bounds box = target.Get<Visible>()->WorldBounds();
  constexpr float lens = 20, size = 512;
  // A ball of radius r just touches the sides of the view at r / sin(half the angle). With radius
  // 1 and room 1.1 that is 1.1 / sin(10°), about 6.3, which puts the near plane at 0.63 and the
  // far one at 19.
  const float distance = box.Radius() * camera.room / std::sin(lens / 2 * DegreesToRadians);
  // The extra 180 degrees put the camera on the positive z side of the thing when turn and tilt
  // are 0.
  const Quaternion around = Quaternion::Euler({camera.tilt, camera.turn + 180, 0});
  const CameraShot shot{.position = box.Middle() - around * Vector3(0, 0, distance),
                        .rotation = around,
                        .fieldOfView = lens,
                        .nearPlane = distance / 10,
                        .farPlane = distance * 3};
  const Picture picture = DrawAlone(target, shot, int(size), int(size), {0.52f, 0.5f, 0.69f})->Read();
  const std::string file = Format("{0}/capture/{1}.png", GameFolders().persistent, name);
  std::string error;
  if (!Files::Write(file, EncodePng(picture), &error)) LogError(error);
  LogInfo(file);
  return error.empty();
}

// The icon comes by value, so the coroutine keeps its own copy while it waits.
static Task<Ref<SceneObject>> Place(IconData icon) {
  const Ref<SceneObject> target = SceneObject::Create(icon.id);
  if (icon.type.ends_with("_icon")) {  // it stands in rooms
    // Inactive until the room is set, so the renderer never becomes active without knowing what to
    // show.
    target->SetActive(false);
    RoomRenderer* const thing = target->Add<RoomRenderer>();
    thing->room = "rooms/" + icon.id;
    target->SetActive(true);
    constexpr float longest = 5;
    const double end = FrameClock::Current().realTime + longest;
    // The wait ends for one of two reasons, so IsShown is asked once more: after five seconds
    // without a room it goes on to the clean-up below.
    co_await Until([=] { return thing->IsShown() || FrameClock::Current().realTime > end; });
    if (thing->IsShown()) co_return target;
  } else if (const std::shared_ptr<const RoleModel> model = co_await RoleModel::Load(icon.id)) {
    target->Add<ModelRenderer>()->Show(std::make_shared<Mesh>(model->Content()), model->Materials());
    co_return target;
  }
  target->Destroy();
  co_return nullptr;
}

Task<int> IconRenderControl::ProcessIconRender() {
  IconRenderList list;
  std::string text;
  const std::string path = GameFolders().readOnly + "/../../content/art/render_icons.json";
  if (!Gpu::IsOn() || !Files::Read(path, text)) {
    LogError("Data file not found.");
    co_return 0;
  }
  ReadJson(text, list);
  int taken = 0;
  for (const IconData& icon : list.target) {
    const Ref<SceneObject> target = co_await Place(icon);
    if (!target) continue;
    // The argument is worked out first, so the thing is already turned when Capture measures its
    // bounds.
    taken += Capture(icon.id, *target, AdjustParameters(list, icon.type, *target));
    target->Destroy();
  }
  co_return taken;
}

START_UP_STEP("IconRenderControl.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Dress_Wardrobe)
      ->AddDefaultPrefabs("Icons")
      ->AddButton("Capture", [] {
        DebugLayer::Close();
        IconRenderControl::ProcessIconRender().Forget();
      });
})
