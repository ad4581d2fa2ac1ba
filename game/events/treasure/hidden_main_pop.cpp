/*
 * Shows the current board and plays what happens on it. ShowBoard builds the case, the lines, the
 * lost things and the sand; a tap goes through OnClickTile to the event, which pays and saves at
 * once. The animations follow: Find lets the sand go, Fly carries the thing to its hollow, and
 * Finish presents the box and shows the next board or ends the treasure. As the saved state runs
 * ahead of the screen, stage_ keeps the board that is shown, and inAir_ counts finds still under
 * way. The panel can close during a wait, so the tasks check `self` afterwards.
 */
#include "game/events/treasure/hidden_main_pop.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/stage_boxes.h"
#include "game/events/treasure/hidden_analytics.h"
#include "game/events/treasure/hidden_main_tile_view.h"
#include "game/events/treasure/hidden_module.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(HiddenMainPop)

static constexpr float boardSize = 800, slot = 140, caseWidth = 700, caseHeight = 280;

static HiddenModule& Treasure() { return GameEntry::GetModule<HiddenModule>(); }

void HiddenMainPop::ShowEvent() {
  cost->SetText(Format(GameMultilingualModule::GetLocalizationText("txt_HiddenTreasure_Main_Pop_Des"),
                       event_->Config().MoveCost));
  ShowBoard().Forget();
}

Task<> HiddenMainPop::ShowBoard() {
  // Held until the last row of sand is there, so a half-built board takes no taps.
  const TouchLock lock("Hidden_Stage_Tiles");
  const Ref<HiddenMainPop> self = this;
  // OpenTile moves the event's stage on at once; this copy stays until the finished board has been
  // played out.
  stage_ = event_->Stage();
  // Finish calls this again for the next board, so the old parts go first.
  for (const Ref<SceneObject>& layer : {head, grid, items, tiles})
    for (const Ref<SceneObject>& old : layer->Children()) old->Destroy();
  // When all is paid, the number passed is one past the last stage, as Finish also does at the
  // end.
  m_GiftItemViews->Show(event_->Config(), event_->IsAllRewarded() ? stage_ + 1 : stage_);
  const HiddenBoard& board = event_->Board(stage_);
  // A board of 5 gives fields of 160.
  const float field = boardSize / float(board.Size());
  ShowLines(board.Size());
  for (const HiddenThing& thing : board.Things()) ShowThing(thing, field);
  for (int y = 0; y < board.Size(); ++y) {  // a row in each frame, so that it opens at once
    for (int x = 0; x < board.Size(); ++x) {
      // A finished treasure shows no sand at all, not even on fields she never swept.
      if (event_->IsOpenTile(stage_, {x, y}) || event_->IsAllRewarded()) continue;
      const Ref<HiddenMainTileView> tile = Instantiate<HiddenMainTileView>("parts/SandField", tiles.Get());
      // Rounded up so that no gaps show: 800 / 7 is about 114.3 and becomes 115.
      tile->Init({x, y}, std::ceil(field));
      // Places count from the middle and upwards, rows from above, hence the turned sign for y. On
      // a board of 5, field {0, 0} lies at (-320, 320).
      tile->Owner()->Rect()->anchoredPosition = {(float(x) + 0.5f) * field - boardSize / 2,
                                                 boardSize / 2 - (float(y) + 0.5f) * field, 0};
      tile->Owner()->Get<QzButton>()->onClick.Add(this, [this, tile] { OnClickTile(*tile); });
    }
    co_await Frames(1);
    if (!self) co_return;
  }
  m_GiftItemViews->ShowBubble(stage_);
}

void HiddenMainPop::ShowLines(int size) {
  for (int i = 1; i < size; ++i) {
    // Inner lines only: a board of 4 has them at -200, 0 and 200.
    const float place = boardSize * float(i) / float(size) - boardSize / 2;
    const Ref<SceneObject> down = Instantiate("parts/SandLine", grid.Get()),
                           across = Instantiate("parts/SandLine", grid.Get());
    // The square lies around the middle, so one number serves as x for the upright line and as y
    // for the level one.
    down->Rect()->anchoredPosition.x = across->Rect()->anchoredPosition.y = place;
    // The same part lies on its side, with width and height swapped.
    across->Rect()->SetSize({down->Rect()->Height(), down->Rect()->Width()});
  }
}

static Ref<SceneObject> Lay(const HiddenThing& thing, SceneObject* layer, Vector2 size, Vector2 middle) {
  const Ref<SceneObject> object = Instantiate("parts/LostThing", layer);
  // Fly finds the thing and its hollow by this name, so both must carry the id.
  object->name = thing.config->id;
  object->Rect()->SetSize(size);
  object->Rect()->anchoredPosition = {middle.x, middle.y, 0};
  object->Find("icon")->Get<Image>()->sprite = Sprites::Find(thing.config->ResIcon);
  return object;
}

// In its hollow one sees what is missing as a shadow.
static void ShowFound(SceneObject& place, bool isFound) {
  place.Find("glow")->SetActive(isFound);
  place.Find("icon")->SetActive(isFound);
  place.Find("m_Mask")->SetActive(!isFound);
}

void HiddenMainPop::ShowThing(const HiddenThing& thing, float field) {
  const bool isFound = event_->IsFound(stage_, thing);
  const float width = float(thing.config->SizeX) * field, height = float(thing.config->SizeY) * field;
  // The case is 5 x 2 slots of 140, placed from its middle: slotX = 2 gives 280 - 350 = -70.
  const Ref<SceneObject> hollow =
      Lay(thing, head.Get(), {slot * float(thing.slotWidth), slot * float(thing.slotHeight)},
          {slot * thing.slotX - caseWidth / 2, caseHeight / 2 - slot * thing.slotY});
  hollow->Find("m_Mask")->Get<Image>()->sprite = Sprites::Find(thing.config->ResIcon);
  ShowFound(*hollow, isFound);
  // What is found lies in the case only; the copy under the sand is there for Fly to pick up.
  if (!isFound)
    Lay(thing, items.Get(), {width, height},
        {float(thing.place.x) * field + width / 2 - boardSize / 2,
         boardSize / 2 - float(thing.place.y) * field - height / 2});
}

void HiddenMainPop::OnClickTile(HiddenMainTileView& tile) {
  if (!event_) return ClosePanel();
  // Turns away taps on a board that is finished but still shown. Usually the event's stage has
  // moved on; on the last board it stays, and IsStageDone catches it.
  if (event_->Stage() != stage_ || event_->IsStageDone(stage_) || event_->IsOpenTile(stage_, tile.field))
    return;
  const auto sweep = event_->OpenTile(tile.field);
  // The other reasons for a refusal were ruled out above, so what she lacks here is brushes.
  if (!sweep) return CurrencyEventWays::GetMore(Treasure(), "hidden_tile_click");
  HiddenAnalytics::SendSweep(stage_, tile.field, event_->Config().MoveCost);
  if (sweep->found) HiddenAnalytics::SendFind(stage_, tile.field, *sweep->found);
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/tap_dialog");
  tile.SetOpen();
  // Not waited for: she can go on sweeping while it flies, unless it was the board's last thing.
  if (sweep->found) Find(*sweep).Forget();
}

// Takes the sweep by value, since the caller's copy is gone after the first wait. The thing it
// points to belongs to the cached board and lives on.
Task<> HiddenMainPop::Find(HiddenEvent::Sweep sweep) {
  const Ref<HiddenMainPop> self = this;
  std::optional<TouchLock> lock;  // she doesn't leave a finished board before its box
  if (sweep.isStageDone) lock.emplace("Hidden_Tile_Stage");
  // Counted before the first wait, so that Finish also waits for finds whose sand is still going.
  ++inAir_;
  co_await Seconds(0.6f);  // the sand goes first
  if (!self) co_return;
  co_await Fly(*sweep.found);
  if (!self) co_return;
  // Before Finish, which waits for zero and would otherwise wait for this very flight.
  --inAir_;
  lock.reset();
  if (sweep.isStageDone) co_await Finish(std::move(sweep.box));
}

Task<> HiddenMainPop::Fly(const HiddenThing& thing) {
  const Ref<HiddenMainPop> self = this;
  const Ref<SceneObject> flying = items->Find(thing.config->id), hollow = head->Find(thing.config->id);
  // Without one of them there is no flight, but Find still goes on to the box.
  if (!flying || !hollow) co_return;
  // ShowBoard doesn't clear this layer, so the thing has to be destroyed below.
  flying->SetParent(play.Get());
  // Measured in the layer's own units, which the speed counts in too.
  const Vector3 way = play->ToLocal(hollow->Position()) - play->ToLocal(flying->Position());
  constexpr float speed = 700, least = 0.5f;
  // A way of 700 takes 1 second; one of 210 would take 0.3 and is raised to 0.5.
  const float seconds = std::max(least, std::hypot(way.x, way.y) / speed);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::LightImpact);
  Tween::Move(flying.Get(), hollow->Position(), seconds).Easing(Ease::CubicInOut);
  Tween::Resize(flying.Get(), hollow->Rect()->Size(), seconds).Easing(Ease::CubicInOut);
  // The sound comes 0.4 seconds before the landing: after 0.6 for a flight of 1 second, after 0.1
  // for the shortest.
  co_await Seconds(std::max(seconds - 0.4f, 0.1f));
  if (!self) co_return;
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/ht_diamond_ching");
  co_await Seconds(0.4f);
  if (!self || self->IsDying()) co_return;  // it closes in this frame: its parts can't be found any more
  if (flying) flying->Destroy();
  if (hollow) ShowFound(*hollow, true);
}

Task<> HiddenMainPop::Finish(RewardList box) {
  const Ref<HiddenMainPop> self = this;
  // Told before the first wait, while the box is still whole: OpenTile has already given it, even
  // if the panel closes now.
  HiddenAnalytics::SendBox(stage_, box);
  {
    const TouchLock lock("Hidden_play_gift");
    // Earlier finds may still be flying. A closed panel ends the wait as well, for its count would
    // no longer change.
    co_await Until([self] { return !self || self->inAir_ == 0; });
    if (!self) co_return;
    // Clears the sand that was left around the things.
    for (HiddenMainTileView* tile : tiles->GetAllInChildren<HiddenMainTileView>()) tile->BombTile();
    co_await Seconds(1);
    if (!self) co_return;
  }
  // The lock's block has ended, so touches are free while the box is shown. The box is moved here
  // and can't be used afterwards.
  co_await m_GiftItemViews->Present(stage_, std::move(box),
                                    {.name = HiddenAnalytics::BoxOf(stage_),
                                     .result = "nice",
                                     .location = HiddenAnalytics::LocationOf(stage_)});
  if (!self || !event_) co_return;
  // The event already stands at the next stage, which ShowBoard now takes over.
  if (!event_->IsAllRewarded()) co_return co_await ShowBoard();
  m_GiftItemViews->Show(event_->Config(), stage_ + 1);
  co_await CollectionFinishPopup::Open("ui/HiddenMainFinishPopup", *event_);
  if (self) ClosePanel();
}
