/*
 * Fills two columns with the buttons of the doors that are due, and flies new ones to their
 * places. Show gathers the offers first, then updates each door, then sorts. A door that was just
 * met is awaited: Update reports it instead of adding it, until FlyIn or FlyInto takes it off that
 * list and adds its button. Once two or more older offers are known, they lose their own buttons
 * and share one. Views that leave destroy themselves, and their empty references are dropped at
 * the next sorting.
 */
#include "game/home/map/menu_map_btn_manager.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/map_button_config.h"
#include "game/items/flights/flight_path.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"

REGISTER_TYPE(MenuMapBtnManager)

static const auto& Places() {
  return StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
}
static const MapButtonConfig* PlaceOf(const HomeDoor& door) { return Places().Find(door.name); }

// Under this key lies the day on which Await was last called for the door, as counted by Today.
static std::string KeyOfFirstDay(const HomeDoor& door) { return "MapButton_" + door.name; }
static int Today() { return (GameGlobalUtil::Now() - DateTime()).Days(); }

// Needs a row in the table, so callers check that the door is on first.
static MapButtonView::Turn TurnOf(const HomeDoor& door) {
  using Turn = MapButtonView::Turn;
  Turn turn{.priority = PlaceOf(door)->priority};
  const DateTime now = GameGlobalUtil::Now(), end = door.endTime ? door.endTime() : DateTime();
  // The order decides: what is done today goes last even if it is new, and what is new stays new
  // even if it ends soon. An end 20 hours away gives Ending, sorted by its ticks; one 30 hours
  // away stays Usual.
  if (door.isDoneToday && door.isDoneToday())
    turn.group = Turn::Done;
  else if (Preferences::GetInt(KeyOfFirstDay(door)) == Today())
    turn.group = Turn::New;
  else if (end > now && end <= now.AddDays(1))
    turn = {Turn::Ending, end.ticks, turn.priority};
  return turn;
}

static bool IsOn(const HomeDoor& door) {
  // A door with a popup gets no button until it is known, so the popup comes first.
  return PlaceOf(door) && door.isOn() && (door.popup.empty() || HomeDoors::IsKnown(door));
}

bool MenuMapBtnManager::IsDue(const HomeDoor& door) const {
  // An offer that sits behind the shared button is not due a button of its own, even though it is
  // on.
  return std::ranges::find(offers_, &door) == offers_.end() && IsOn(door);
}

// What is new today stands in sight; a single one needs no other button before it.
void MenuMapBtnManager::GatherOffers() {
  offers_.clear();
  for (const HomeDoor& door : Registry<HomeDoor>::All())
    Guarded(door.name, [&] {
      const MapButtonConfig* place = PlaceOf(door);
      // Offers met today are left out, so they keep their own button until the day changes.
      const bool isOld = place && place->isOffer && Preferences::GetInt(KeyOfFirstDay(door)) != Today();
      if (isOld && !IsAwaited(door) && HomeDoors::IsKnown(door) && IsOn(door)) offers_.push_back(&door);
    });
  if (offers_.size() < 2) offers_.clear();
  std::ranges::stable_sort(offers_, {}, [](const HomeDoor* door) { return PlaceOf(*door)->priority; });
}

// Names the rows of the table for which no door is registered.
static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const auto& [name, place] : Places())
    if (!HomeDoors::Find(name)) names.push_back(name);
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"map buttons", &WithoutOwner});

std::pair<MenuMapBtnPosition, int> HomeDoor::Place() const {
  const MapButtonConfig* const place = PlaceOf(*this);
  // A door without a row sorts behind those with one.
  return place ? std::pair(place->position, place->priority)
               : std::pair(MenuMapBtnPosition::TopRight, INT_MAX);
}

// The offers must be gathered before the updates, since IsDue looks at them: a door that has just
// joined them loses its button here, and one that has left them gets it back.
void MenuMapBtnManager::Show() {
  GatherOffers();
  for (const HomeDoor& door : Registry<HomeDoor>::All()) Guarded(door.name, [&] { Update(door); });
  Arrange();
}

void MenuMapBtnManager::SetShown(bool isShown) {
  CanvasGroup* const group = Owner()->Get<CanvasGroup>();
  // Input changes at once, the look over 0.4 seconds.
  group->blocksInput = isShown;
  Tween::Fade(Owner(), isShown ? 1 : 0, 0.4f).Easing(Ease::SineInOut);
}

// A button that is there is refreshed or sent away; a missing one that is due is added, unless it
// is new. Only that last case returns true, and then no view exists yet.
bool MenuMapBtnManager::Update(const HomeDoor& door) {
  MapButtonView* const view = Find(door);
  const bool isDue = IsDue(door);
  if (view && isDue) {
    view->ShowDot();
    view->turn = TurnOf(door);
  }
  if (view && !isDue) view->Leave();
  if (view || !isDue) return false;
  if (IsAwaited(door) || !HomeDoors::IsKnown(door)) return true;
  Add(door);
  return false;
}

Task<PopupShowResult> MenuMapBtnManager::Refresh(const HomeDoor& door, bool isAnnounced) {
  co_return Update(door) ? co_await FlyIn(door, isAnnounced) : PopupShowResult::NotShow;
}

void MenuMapBtnManager::Await(const HomeDoor& door) {
  // Lives only as long as this panel: a later panel adds the button of a known door without a
  // flight.
  awaited_.insert(&door);
  Preferences::SetInt(KeyOfFirstDay(door), Today());
}

void MenuMapBtnManager::Drop(const HomeDoor& door) {
  if (MapButtonView* const view = Find(door)) view->Leave();
}

// Only the first one announces itself; what the others have to say comes by itself another time.
Task<PopupShowResult> MenuMapBtnManager::FlyInNew() {
  PopupShowResult result = PopupShowResult::NotShow;
  for (const HomeDoor& door : Registry<HomeDoor>::All()) {
    // Others may still announce until one flight has ended properly; from then on they fly in
    // silently.
    const Task<PopupShowResult> flight = Refresh(door, result == PopupShowResult::NotShow);
    // Waits for the end without taking the result, so a failed flight can be skipped below.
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

Task<PopupShowResult> MenuMapBtnManager::FlyIn(const HomeDoor& door, bool isAnnounced) {
  // Must be read before SetKnown, after which the door is no longer new.
  const bool isNew = !HomeDoors::IsKnown(door);
  HomeDoors::SetKnown(door.name);  // the popup may lead her away, and comes once
  if (isNew && isAnnounced && door.announce && co_await door.announce() == PopupShowResult::Interrupted)
    co_return PopupShowResult::Interrupted;
  // Asked again after the announcement: the offer may have ended, or the button may have come by
  // another way meanwhile.
  if (IsDying() || !IsDue(door) || Find(door)) co_return PopupShowResult::Ended;  // she may have bought it
  awaited_.erase(&door);
  if (const Ref<MapButtonView> view = Add(door)) {
    // Keeps touches off until this block ends, whichever way it is left.
    const TouchLock lock("MapButtonAppears");
    const Ref<SceneObject> flying = Instantiate(view->body.Get(), Owner());
    // Only the drawing is hidden; the button keeps its place in the column, which is where the
    // copy will land.
    view->body->SetActive(false);
    RectTransform& place = *flying->Rect();  // in the middle, as large as in its column
    place.anchorMin = place.anchorMax = {0.5f, 0.5f};
    place.SetSize(view->Owner()->Rect()->Size());
    flying->SetPosition(Owner()->Position());
    Tween::Scale(flying.Get(), 1.6f, 0.4f).Easing(Ease::BackOut);
    // The copy grows for 0.4 seconds and then rests as long again before it sets off.
    co_await Seconds(0.8f);
    if (IsDying()) co_return PopupShowResult::Ended;
    co_await Fly(flying, view);
  }
  co_return PopupShowResult::Ended;
}

// Flies a copy of something already on screen into the button, adding the button first if it is
// due. The original stays as it is.
Task<> MenuMapBtnManager::FlyInto(const HomeDoor& door, Ref<SceneObject> from) {
  Ref<MapButtonView> view = Find(door);
  if (!view && IsDue(door)) view = Add(door);
  if (!view || !from) co_return;
  HomeDoors::SetKnown(door.name);
  awaited_.erase(&door);
  const Ref<SceneObject> flying = Instantiate(from.Get(), Owner());
  // The copy becomes a child of the panel, so the panel's scale is divided out: 0.5 in a panel at
  // 2 gives 0.25.
  const float size = from->WorldScale().x / Owner()->WorldScale().x;  // as large as it was
  flying->SetLocalScale({size, size, 1});
  flying->SetPosition(from->Position());
  co_await Fly(flying, view);
}

// Takes over the flying copy and destroys it on every path that runs to its end. The target's
// drawing is shown again if the target still exists.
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
  // Either may have been destroyed during the frame waited.
  if (thing && target) {
    SceneObject* const flying = thing.Get();
    const float seconds = ::Fly(flying, BezierPathMode::MapButton, target->Owner()->Position());
    // Lasts as long as the flight, so it lands at its normal size.
    Tween::Scale(flying, 1, seconds);
    co_await Seconds(seconds);
  }
  if (thing) thing->Destroy();
  if (!target) co_return;
  target->body->SetActive(true);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::LightImpact);
  EventVideos::MarkArrived(target->Door().name);
}

MapButtonView* MenuMapBtnManager::Find(const HomeDoor& door) const {
  // Views that are leaving don't count, so a door can get a new button while its old one still
  // folds up.
  for (const Ref<MapButtonView>& view : views_)
    if (view && !view->IsLeaving() && &view->Door() == &door) return view.Get();
  return nullptr;
}

MapButtonView* MenuMapBtnManager::Add(const HomeDoor& door) {
  const MapButtonConfig& place = *PlaceOf(door);
  // Whatever isn't TopLeft goes to the right column.
  const ScrollView& column = place.position == MenuMapBtnPosition::TopLeft ? *left : *right;
  SceneObject* const content = column.content->Owner();
  const Ref<MapButtonView> view =
      Instantiate<MapButtonView>(place.panel.empty() ? "parts/MapButton" : place.panel, content);
  if (!view) return nullptr;
  view->Owner()->name = door.name;
  view->Show(door, place);
  // Set before Arrange, which sorts by it.
  view->turn = TurnOf(door);
  views_.push_back(view);
  Arrange();
  return view.Get();
}

void MenuMapBtnManager::Arrange() {
  // Destroyed views must go first, as the sorting and the loop below use each one.
  std::erase_if(views_, [](const Ref<MapButtonView>& view) { return !view; });
  std::ranges::stable_sort(views_, {}, [](const Ref<MapButtonView>& view) { return view->turn; });
  // Putting each one last in turn leaves the children in sorted order. One pass does for both
  // columns, because each view moves only within its own parent.
  for (const Ref<MapButtonView>& view : views_)
    view->Owner()->SetSiblingIndex(int(view->Owner()->Parent()->Children().size()) - 1);
}

// What waits for her further down shows at the arrow.
void MenuMapBtnManager::OnUpdate() {
  UIPanel::OnUpdate();
  if (IsDying()) return;
  looksAgainIn_ -= FrameClock::Current().delta;
  if (looksAgainIn_ <= 0) {
    looksAgainIn_ = 1;
    const auto hasEnded = [](const HomeDoor* offer) { return !IsOn(*offer); };
    // Show gathers anew: if one of two offers ends, the list is cleared and the other gets its own
    // button.
    if (std::ranges::any_of(offers_, hasEnded)) Show();  // the last one stands there by itself
  }
  for (const Ref<ScrollView>& column : {left, right}) {
    // The lower edge of the visible column; a button counts as below when its centre lies under
    // it.
    const float end = column->Owner()->Rect()->WorldBounds().y;
    const bool hasNews = std::ranges::any_of(views_, [&](const Ref<MapButtonView>& view) {
      return view && view->Owner()->Parent() == column->content->Owner() &&
             view->Owner()->Rect()->WorldBounds().Center().y < end && view->HasDot();
    });
    column->Owner()->Find("newsBelow")->SetActive(hasNews);
  }
}

void MenuMapBtnManager::MoveIntoSight(const MapButtonView& view) {
  const ScrollView* column = view.Owner()->Parent() == left->content->Owner() ? left.Get() : right.Get();
  ScrollRectMoveTool(const_cast<ScrollView*>(column)).MoveToViewPort(view.Owner()->Rect());
}
