#include "game/home/map/menu_map_btn_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/map_button_config.h"
#include "game/items/flights/flight_path.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"

REGISTER_TYPE(MenuMapBtnManager)

static std::vector<MapButton>& Registered() {
  static std::vector<MapButton> buttons;
  return buttons;
}

static const MapButton* FindRegistered(std::string_view name) {
  const auto found = std::ranges::find(Registered(), name, &MapButton::name);
  return found == Registered().end() ? nullptr : &*found;
}

static const auto& Places() {
  return StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
}
static const MapButtonConfig* PlaceOf(const MapButton& button) { return Places().Find(button.name); }
static int PriorityOf(const MapButton& button) { return PlaceOf(button)->priority; }
static bool IsDue(const MapButton& button) { return PlaceOf(button) && button.isDue(); }

static const bool isAsked = Unowned::Register("map buttons", [] {
  Unowned::Names names;
  for (const auto& [name, place] : Places())
    if (!FindRegistered(name)) names.push_back(name);
  return names;
});

// In the order in which they come: that of the table's rows.
static std::vector<const MapButton*> AllButtons() {
  std::vector<const MapButton*> buttons;
  for (const auto& [name, place] : Places())
    if (const MapButton* button = FindRegistered(name)) buttons.push_back(button);
  return buttons;
}

void MenuMapBtnManager::Show() {
  for (const MapButton* button : AllButtons()) Guarded(button->name, [&] { Update(*button); });
}

void MenuMapBtnManager::SetShown(bool isShown) {
  CanvasGroup* const group = Owner()->Get<CanvasGroup>();
  group->blocksInput = isShown;
  Tween::Fade(Owner(), isShown ? 1 : 0, 0.4f).Easing(Ease::SineInOut);
}

bool MenuMapBtnManager::Update(const MapButton& button) {
  MapButtonView* const view = Find(button);
  const bool isDue = IsDue(button);
  if (view && isDue) view->ShowDot();
  if (view && !isDue) view->Leave();
  if (view || !isDue) return false;
  if (button.isNew && button.isNew()) return true;
  Add(button);
  return false;
}

Task<PopupShowResult> MenuMapBtnManager::Refresh(const MapButton& button, bool isIntroduced) {
  co_return Update(button) ? co_await FlyIn(button, isIntroduced) : PopupShowResult::NotShow;
}

void MenuMapBtnManager::Drop(const MapButton& button) {
  if (MapButtonView* const view = Find(button)) view->Leave();
}

// Only the first one introduces itself; what the others have to say comes by itself another time.
Task<PopupShowResult> MenuMapBtnManager::FlyInNew() {
  PopupShowResult result = PopupShowResult::NotShow;
  for (const MapButton* button : AllButtons()) {
    const Task<PopupShowResult> flight = Refresh(*button, result == PopupShowResult::NotShow);
    co_await flight.Ended();
    if (flight.Status() != TaskStatus::Succeeded) continue;  // the log says why; the others come all the same
    const PopupShowResult one = flight.Result();
    if (one == PopupShowResult::Interrupted || IsDying()) co_return one;
    if (one == PopupShowResult::Ended) result = one;
  }
  if (result == PopupShowResult::Ended)  // where they flew to, the first ones may have left the view
    for (const Ref<ScrollView>& column : {left, right}) ScrollRectMoveTool(column.Get()).MovePositionY(0);
  co_return result;
}

Task<PopupShowResult> MenuMapBtnManager::FlyIn(const MapButton& button, bool isIntroduced) {
  if (isIntroduced && button.introduce && co_await button.introduce() == PopupShowResult::Interrupted)
    co_return PopupShowResult::Interrupted;
  if (IsDying() || !IsDue(button) || Find(button))
    co_return PopupShowResult::Ended;  // she may have bought it
  if (const Ref<MapButtonView> view = Add(button)) {
    const TouchLock lock("MapButtonAppears");
    const Ref<SceneObject> flying = Instantiate(view->body.Get(), Owner());
    view->body->SetActive(false);
    RectTransform& place = *flying->Rect();  // in the middle, as large as in its column
    place.anchorMin = place.anchorMax = {0.5f, 0.5f};
    place.SetSize(view->Owner()->Rect()->Size());
    flying->SetPosition(Owner()->Position());
    Tween::Scale(flying.Get(), 1.6f, 0.4f).Easing(Ease::BackOut);
    co_await Seconds(0.8f);
    if (IsDying()) co_return PopupShowResult::Ended;
    co_await Fly(flying, view);
  }
  if (button.markSeen) button.markSeen();
  co_return PopupShowResult::Ended;
}

Task<> MenuMapBtnManager::FlyInto(const MapButton& button, Ref<SceneObject> from) {
  Ref<MapButtonView> view = Find(button);
  if (!view && IsDue(button)) view = Add(button);
  if (!view || !from) co_return;
  const Ref<SceneObject> flying = Instantiate(from.Get(), Owner());
  const float size = from->WorldScale().x / Owner()->WorldScale().x;  // as large as it was
  flying->SetLocalScale({size, size, 1});
  flying->SetPosition(from->Position());
  co_await Fly(flying, view);
  if (button.markSeen) button.markSeen();
}

Task<> MenuMapBtnManager::Fly(Ref<SceneObject> thing, Ref<MapButtonView> target) {
  if (!thing || !target) {  // its offer has ended meanwhile
    if (thing) thing->Destroy();
    if (target) target->body->SetActive(true);
    co_return;
  }
  const TouchLock lock("MenuMapBtnCondition_FlyButton");
  MoveIntoSight(*target);
  target->body->SetActive(false);
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/icon_flying");
  co_await Frames(1);  // the column makes room first
  if (thing && target) {
    SceneObject* const flying = thing.Get();
    const float seconds = ::Fly(flying, BezierPathMode::MapButton, target->Owner()->Position());
    Tween::Scale(flying, 1, seconds);
    co_await Seconds(seconds);
  }
  if (thing) thing->Destroy();
  if (!target) co_return;
  target->body->SetActive(true);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::LightImpact);
  EventVideos::MarkArrived(target->Button().name);
}

MapButtonView* MenuMapBtnManager::Find(const MapButton& button) const {
  for (const Ref<MapButtonView>& view : views_)
    if (view && !view->IsLeaving() && view->Button().name == button.name) return view.Get();
  return nullptr;
}

MapButtonView* MenuMapBtnManager::Add(const MapButton& button) {
  std::erase_if(views_, [](const Ref<MapButtonView>& view) { return !view; });
  const ScrollView& column = PlaceOf(button)->position == MenuMapBtnPosition::TopLeft ? *left : *right;
  SceneObject* const content = column.content->Owner();
  const Ref<MapButtonView> view = Instantiate<MapButtonView>(button.path(), content);
  if (!view) return nullptr;
  view->Owner()->name = button.name;
  view->Show(button);
  const auto comesBefore = [&](const Ref<MapButtonView>& other) {
    return other->Owner()->Parent() == content && PriorityOf(other->Button()) <= PriorityOf(button);
  };
  view->Owner()->SetSiblingIndex(int(std::ranges::count_if(views_, comesBefore)));
  views_.push_back(view);
  return view.Get();
}

void MenuMapBtnManager::MoveIntoSight(const MapButtonView& view) {
  const ScrollView* column = view.Owner()->Parent() == left->content->Owner() ? left.Get() : right.Get();
  ScrollRectMoveTool(const_cast<ScrollView*>(column)).MoveToViewPort(view.Owner()->Rect());
}

// ---- what features say

static MenuMapBtnManager* Panel() {
  return GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>();
}

bool MapButtons::Register(const MapButton& button) {
  Registered().push_back(button);
  return true;
}

Task<> MapButtons::Refresh(std::string name) {
  const MapButton* button = FindRegistered(name);
  const Ref<MenuMapBtnManager> panel = Panel();
  if (button && panel) co_await panel->Refresh(*button);
}

Task<> MapButtons::Replace(std::string name) {
  const MapButton* button = FindRegistered(name);
  const Ref<MenuMapBtnManager> panel = Panel();
  if (!button || !panel) co_return;
  panel->Drop(*button);
  co_await panel->Refresh(*button);
}

Task<> MapButtons::FlyInto(std::string name, Ref<SceneObject> from) {
  const MapButton* button = FindRegistered(name);
  const Ref<MenuMapBtnManager> panel = Panel();
  if (button && panel) co_await panel->FlyInto(*button, from);
}

static Task<PopupShowResult> FlyInNewButtons() {
  const Ref<MenuMapBtnManager> panel = Panel();
  co_return panel ? co_await panel->FlyInNew() : PopupShowResult::NotShow;
}
HOME_POPUP("Event_Feature_Icon_Fly_Home", FlyInNewButtons)
