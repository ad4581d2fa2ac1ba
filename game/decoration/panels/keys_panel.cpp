/*
 * Builds the whole track once in OnInit, from the ground up, with top_ as the running height; then
 * it moves a key along it. HeightOf turns keys into a height and KeysAt turns a height back into
 * keys, and Stand draws everything that depends on the key's height. OnShow first stands the key
 * at the count seen last, then Rise animates it to the count owned now, marks that as shown and
 * opens the reward panel if pieces are pending. Each update also picks the background by the
 * scroll position.
 */
#include "game/decoration/panels/keys_panel.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoKeysPanel)

static constexpr float startHeight = 279.35f, studioHeight = 520, placeHeight = 364;
static constexpr float firstLine = 200,
                       lastLine = 210;  // the ladder begins above the ground, and ends below the clouds

static DecoKeys& Keys() { return GameEntry::GetModule<RoomDecoModule>().keys; }

void DecoKeysPanel::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  _closeBtn->onClick.Add<&DecoKeysPanel::ClosePanel>(this);
  const std::vector<DecoKeyStep>& steps = Keys().Steps();
  // The start row only takes up height: it has no step, and both conversions between keys and
  // heights begin at row 1.
  AddRow("parts/DecoKeyStart", startHeight, -1, nullptr);
  float lineFrom = firstLine;
  for (std::size_t i = 0; i < steps.size(); ++i) {
    const DecoKeyStep& step = steps[i];
    // A new studio ends the ladder of the one before it. The first studio has none before it, so
    // its ladder begins at firstLine, inside the start row.
    if (step.opensStudio && i > 0) {
      AddLine(lineFrom, top_, *steps[i - 1].studio);
      lineFrom = top_;
    }
    SceneObject* row = AddRow(step.opensStudio ? "parts/DecoKeyHouse" : "parts/DecoKeyStep",
                              step.opensStudio ? studioHeight : placeHeight, step.keys, &step);
    if ((rows_.back().house = row->Get<DecoKeysPanel_StudioItem>()))
      rows_.back().house->Show(step.studio, step.keys);
    if ((rows_.back().card = row->Get<DecoKeysPanel_PlacementItem>()))
      rows_.back().card->Show(step, i % 2 == 0);
  }
  // Must come before the next AddRow: top_ is still the lower edge of the last house, and the
  // ladder reaches 210 into it.
  if (!steps.empty()) AddLine(lineFrom, top_ + lastLine, *steps.back().studio);
  AddRow("parts/DecoKeyHouse", studioHeight, Keys().ComingSoon().keys, nullptr)
      ->Get<DecoKeysPanel_StudioItem>()
      ->Show(nullptr, 0);
  _listViewContent->Rect()->sizeDelta.y = top_;
  // Put last among the siblings, so the key is drawn over rows and ladders.
  _circleGo->SetAsLastSibling();
}

SceneObject* DecoKeysPanel::AddRow(const char* part, float height, int keys, const DecoKeyStep* step) {
  const Ref<SceneObject> row = Instantiate(part, _listViewContent.Get());
  row->Rect()->anchorMin = row->Rect()->anchorMax = {0.5f, 0};
  // Adds the part below the pivot, so the row's lower edge lies at top_ wherever its pivot is: a
  // row 364 high with pivot 0.5 is placed at top_ + 182.
  row->Rect()->anchoredPosition = {0, top_ + row->Rect()->Height() * row->Rect()->pivot.y};
  rows_.push_back({top_ + height / 2, keys, step, nullptr, nullptr});
  top_ += height;
  return row.Get();
}

// One ladder as it waits, and over it the part that is climbed, in the studio's colour.
void DecoKeysPanel::AddLine(float from, float to, const DecoStudio& studio) {
  for (const bool isClimbed : {false, true}) {
    const Ref<Image> ladder = Instantiate(line.Get(), _listViewContent.Get());
    ladder->Owner()->SetActive(true);
    ladder->Owner()->Rect()->anchoredPosition.y = from;
    ladder->Owner()->Rect()->sizeDelta.y = isClimbed ? 0 : to - from;
    ladder->Owner()->SetSiblingIndex(0);
    if (isClimbed) Color::Parse(studio.row->baseColor, ladder->color);
    if (isClimbed) lines_.push_back({from, to - from, ladder});
  }
  // Each ladder was put at index 0, which left the climbed one beneath its pair. Index 1 lifts it
  // above the waiting ladder but keeps both behind the rows.
  lines_.back().climbed->Owner()->SetSiblingIndex(1);
}

float DecoKeysPanel::HeightOf(int keys) const {
  for (std::size_t i = 1; i + 1 < rows_.size(); ++i) {
    const Row &row = rows_[i], &next = rows_[i + 1];
    // Between two rows the height grows evenly with the keys: with 0 keys at 539.35 and 10 at
    // 981.35, 4 keys stand at 716.15. Two rows with equal keys never pass this test, so the
    // division can't meet a zero.
    if (keys >= row.keys && keys < next.keys)
      return row.middle + (next.middle - row.middle) * float(keys - row.keys) / float(next.keys - row.keys);
  }
  return rows_.back().middle;
}

int DecoKeysPanel::KeysAt(float height) const {
  for (std::size_t i = 1; i + 1 < rows_.size(); ++i) {
    const Row &row = rows_[i], &next = rows_[i + 1];
    if (height < row.middle || height > next.middle) continue;
    const float share = (height - row.middle) / (next.middle - row.middle);
    // The small addition keeps a share such as 3.9999 from being cut to 3 when a height made by
    // HeightOf is turned back into keys.
    return row.keys + int(share * float(next.keys - row.keys) + 0.001f);
  }
  return 0;
}

// The key stands there: the ladder below it is climbed, and what it has passed is open.
void DecoKeysPanel::Stand(float height) {
  _circleGo->Rect()->anchoredPosition.y = height;
  const int keys = KeysAt(height);
  _circleXp->SetText(std::to_string(keys));
  // A ladder that starts at 200 is 300 long when the key stands at 500; one that starts above the
  // key stays at 0, and a passed one at its full length.
  for (const Line& each : lines_)
    each.climbed->Owner()->Rect()->sizeDelta.y = std::clamp(height - each.from, 0.f, each.length);
  for (const Row& row : rows_) {
    if (!row.step) continue;
    // With 20 keys shown and the key at 35, rows at 10 and 20 are Known, one at 30 is Reached and
    // one at 40 is Locked.
    const bool isReached = keys >= row.keys;
    if (row.house) row.house->Reach(isReached);
    if (row.card)
      row.card->Reach(!isReached           ? DecoKeysPanel_PlacementItem::State::Locked
                      : row.keys <= shown_ ? DecoKeysPanel_PlacementItem::State::Known
                                           : DecoKeysPanel_PlacementItem::State::Reached);
    // Stand runs at each step of the animation, so chimed_ lets a row sound only once, and rows
    // that she had seen before stay silent.
    if (isReached && row.keys > std::max(shown_, chimed_)) {
      chimed_ = row.keys;
      GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/se_bar_checkpoint");
      if (row.card) GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/se_level_unlock");
      GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
          VibrationPresetType::SoftImpact);
    }
  }
  // Keeps the key at 45% of the visible height, except near the ends: with 1000 visible of 3000, a
  // key at 1450 moves the content to -1000, and one at 300 leaves it at 0. The inner max keeps the
  // clamp's range valid when the track is shorter than the view.
  const float seen = _listView->Rect()->Height();
  _listViewContent->Rect()->anchoredPosition.y =
      -std::clamp(height - seen * 0.45f, 0.f, std::max(0.f, top_ - seen));
}

void DecoKeysPanel::OnShow(const Arguments& closesItself) {
  UIPanel::OnShow(closesItself);
  popupOpenType = closesItself.Count() > 0 ? "auto" : "click";
  // Must be set before Stand, which would otherwise chime for steps that she already knows.
  shown_ = Keys().Shown();
  Stand(HeightOf(shown_));
  Rise(closesItself.Count() > 0 && closesItself.Get<bool>(0)).Forget();
}

Task<> DecoKeysPanel::Rise(bool closesItself) {
  const Ref<DecoKeysPanel> self = this;
  const int owned = Keys().Owned();
  // Without new keys the panel simply stays open, even if it was asked to close itself.
  if (owned == shown_) co_return;
  isRising_ = true;
  _uiMask->SetActive(true);
  co_await Seconds(0.5f);
  if (!self || IsDying()) co_return;
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/se_bar_raise");
  // A longer climb takes a little more time: 150 new keys give 1.3 + 0.3 = 1.6 seconds.
  const float seconds = 1.3f + float(owned - shown_) / 100 * 0.2f;
  Tween::Value(Owner(), HeightOf(shown_), HeightOf(owned), seconds, [this](float height) {
    Stand(height);
  }).Easing(Ease::SineInOut);
  // Taken before MarkShown and kept, since the report and the reward panel below still need it.
  const DecoKeyBatch batch = Keys().Pending();
  co_await Seconds(seconds + (batch.IsEmpty() ? 0.5f : 1.4f));
  if (!self || IsDying()) co_return;
  Keys().MarkShown();
  if (!batch.IsEmpty() && !RoomDecoSaveData::Read().WasPlayed(DecoGuideName::FirstPiece))
    StepReport{"Tutorial Room Decoration"}(11);
  if (!batch.IsEmpty())
    co_await HomePopups::UntilClosed(
        "ui/room_deco/DecoRewardPanel",
        Arguments(batch.studio->row->id, batch.placements, batch.hasLastPlacement));
  if (!self || IsDying()) co_return;
  // ClosePanel refuses while this is set, so it has to be cleared before the last line.
  isRising_ = false;
  _uiMask->SetActive(false);
  // Raised only now, so the new steps stay marked as Reached during the climb and behind the
  // reward panel; the Stand that follows turns them to Known.
  shown_ = owned;
  Stand(HeightOf(owned));
  if (closesItself && !batch.IsEmpty()) ClosePanel();
}

void DecoKeysPanel::OnUpdate() {
  UIPanel::OnUpdate();
  ShowOutside();
}

// Of the studio in the middle of the screen; the last picture gives way softly.
void DecoKeysPanel::ShowOutside() {
  // The content's offset is zero or negative while Stand sets it, so subtracting it gives the
  // height on the track at mid-screen: an offset of -1000 in a view of 1000 gives 1500.
  const float middle = _listView->Rect()->Height() / 2 - _listViewContent->Rect()->anchoredPosition.y;
  const DecoKeyStep* nearest = nullptr;
  // The rows run upwards, so the last one at or below the middle wins. The first step serves when
  // even that lies higher.
  for (const Row& row : rows_)
    if (row.step && (!nearest || row.middle <= middle)) nearest = row.step;
  if (!nearest || nearest->studio->row->bgImage == outside_) return;
  const bool isFirst = outside_.empty();
  outside_ = nearest->studio->row->bgImage;
  // The old picture has to be copied to the upper image before the new one replaces it below. The
  // upper one then fades out; the very first picture has nothing to fade from.
  _bgEffect->sprite = _bg->sprite;
  _bg->sprite = Sprites::Find(outside_);
  _bgEffect->Owner()->SetActive(!isFirst);
  // On a quick scroll the last fade may still run, and it would work on the same alpha as the new
  // one.
  Tween::CancelAll(_bgEffect->Owner());
  _bgEffect->color.a = 1;
  Tween::Fade(_bgEffect->Owner(), 0, 0.3f).OnDone([this] { _bgEffect->Owner()->SetActive(false); });
}

void DecoKeysPanel::ClosePanel() {
  // The close button, the back key and Rise all come through here. A refused call returns before
  // the event, so listeners hear only of a close that goes ahead.
  if (!isShowEnd() || isRising_ || InHide()) return;
  UIPanel::ClosePanel();
  GameEntry::GetModule<RoomDecoModule>().events.onKeysPanelClose();
}

bool DecoKeysPanel::OnBackButtonPress() {
  ClosePanel();
  return true;
}
