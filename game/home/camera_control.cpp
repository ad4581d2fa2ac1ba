/*
 * Turns two kinds of camera signal into named views of the stage. OnCreated subscribes both
 * handlers; the menu signal leads to the home view, and the dress signal is resolved either by the
 * category of clothes or by a fixed table. While ignoresSignals is set, neither moves the camera.
 */
#include "game/home/camera_control.h"

#include <algorithm>
#include <iterator>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/dressup.h"
#include "game/common/stage/camera_signals.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_state.h"

REGISTER_TYPE(CameraControl)

constexpr std::pair<DressCameraType, std::string_view> views[] = {
    {DressCameraType::Start, "dressing"},          {DressCameraType::Full, "dressing"},
    {DressCameraType::RolePreview, "preview"},     {DressCameraType::Reward, "won"},
    {DressCameraType::DressUpRewardEnd, "result"}, {DressCameraType::FTUE, "choosing"},
    {DressCameraType::ChallengePK, "challenge"},   {DressCameraType::TopStylistBattle, "topStylist"}};

void CameraControl::OnCreated() {
  GlobalEvent::AddEvent<&CameraControl::OnMenu>(CameraControlType::Menu, this);
  GlobalEvent::AddEvent<&CameraControl::OnDress>(CameraControlType::Dress, this);
}

void CameraControl::OnMenu(const Arguments& state) {
  const GameStateType place = state.Get<GameStateType>(0);
  if (!ignoresSignals && (place == GameStateType::Home || place == GameStateType::Mission))
    Stage::Current()->Look("home");
}

void CameraControl::OnDress(const Arguments& typeAndCategory) {
  if (ignoresSignals) return;
  const DressCameraType type = typeAndCategory.Get<DressCameraType>(0);
  // The second argument is read for this type alone; for the others it needn't be there.
  if (type == DressCameraType::DressCategory) {
    const std::string view = Dressup::KindOf(typeAndCategory.Get<DressCategory>(1)).view;
    // A kind whose view is empty leaves the camera where it is.
    if (!view.empty()) Stage::Current()->Look(view);
    return;
  }
  const auto found = std::ranges::find(views, type, &std::pair<DressCameraType, std::string_view>::first);
  // Start and Full share the view "dressing". A type that isn't in the table finds nothing, and
  // the camera stays.
  if (found != std::end(views)) Stage::Current()->Look(found->second);
}
