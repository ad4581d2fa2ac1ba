/*
 * Lets her pick the studio that a piece is taken from and returns it to a waiting coroutine. Ask
 * opens the panel, Show lays out one page for each studio, and Ask then waits until the panel is
 * gone. Choose marks a house, End records it as the answer, and Drop plays the piece's fall before
 * closing.
 */
#include "game/decoration/panels/replace_pop.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/panels/studio_item.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoItemReplacePop)

Task<DecoStudio*> DecoItemReplacePop::Ask(DecoItem& piece, StudiosWithCopies studios, DecoStudio& to) {
  const auto panel = co_await GameEntry::GetModule<UIManager>().OpenUI<DecoItemReplacePop>(
      "ui/room_deco/DecoItemReplacePop");
  if (!panel) co_return nullptr;
  // Shares the answer before the wait, since the panel may no longer exist when it is read. It
  // starts as null and stays so unless she confirms.
  const std::shared_ptr<DecoStudio*> answer = panel->answer_;
  panel->Show(piece, studios, to);
  co_await Until([panel] { return !panel || panel->IsDying(); });
  co_return *answer;
}

void DecoItemReplacePop::Show(DecoItem& piece, const StudiosWithCopies& studios, DecoStudio& to) {
  here->Show(&to, to.row->selectionImage);
  pieceIcon->LoadSprite(piece.GetIcon());
  constexpr float apart = 244, all = 744;
  // Two studios need less than 744, so that width holds and the pages stand at (744 - 244) / 2 =
  // 250 and at 494. Four widen it to 976 and begin at 122.
  const float width = std::max(all, apart * float(studios.size()));
  pages->Rect()->sizeDelta.x = width;
  float place = (width - apart * float(studios.size() - 1)) / 2;
  for (const auto& [studio, count] : studios) {
    const Ref<SceneObject> page = Instantiate(page1.Get(), pages.Get());
    page->SetActive(true);
    page->Rect()->anchoredPosition.x = place;
    place += apart;
    DecoStudioItem& house = *page->GetInChildren<DecoStudioItem>();
    house.Show(studio, studio->row->selectionImage);
    house._onClick->Owner()->SetActive(true);
    house.onVisit = [this](DecoStudio& tapped) { Choose(tapped); };
    page->Find("_numberCountGo")->GetInChildren<Text>()->SetText(std::to_string(count));
    houses_.push_back({studio, page});
  }
  page1->SetActive(false);
  // The first studio is chosen from the start, so confirming always has one to give. The list must
  // not be empty.
  Choose(*studios.front().first);
  _confirmButton->onClick.Add(this, [this] { End(true); });
  for (const Ref<QzButton>& button : {_closeMask, _closeBtn})
    button->onClick.Add(this, [this] { End(false); });
}

void DecoItemReplacePop::Choose(DecoStudio& studio) {
  chosen_ = &studio;
  for (const auto& [each, page] : houses_) Tween::Scale(page.Get(), each == chosen_ ? 1 : 0.8f, 0.2f);
}

void DecoItemReplacePop::End(bool isWished) {
  // Presses count only once the panel has fully come in. The last test covers the time of Drop,
  // when an answer is given but the panel isn't hiding yet.
  if (!isShowEnd() || InHide() || *answer_) return;
  popupResult = isWished ? "confirm" : "close";
  if (!isWished) return ClosePanel();
  *answer_ = chosen_;
  Drop().Forget();
}

// Into the house below.
Task<> DecoItemReplacePop::Drop() {
  const Ref<DecoItemReplacePop> self = this;
  constexpr float seconds = 0.35f;
  Tween::Move(pieceIcon->Owner(), here->Owner()->Position(), seconds).Easing(Ease::CubicIn);
  Tween::Scale(pieceIcon->Owner(), 0.5f, seconds).Easing(Ease::CubicIn);
  co_await Seconds(seconds + 0.1f);
  // The panel can go away during the wait of 0.45 seconds, so self is tested before the panel is
  // touched.
  if (self && !IsDying()) ClosePanel();
}

bool DecoItemReplacePop::OnBackButtonPress() {
  End(false);
  return true;
}
