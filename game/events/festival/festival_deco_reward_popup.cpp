/*
 * Shows a page for each bought piece and lets the caller wait until the popup is closed. Show
 * opens the panel and hands the pieces to ShowUI, which clones the original page for each of them,
 * and only then waits for the end. The view's pages, dots and dragging all follow from the number
 * of pieces.
 */
#include "game/events/festival/festival_deco_reward_popup.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_page.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(FestivalDecoRewardPopup)

Task<> FestivalDecoRewardPopup::Show(std::vector<FestivalPiece> pieces) {
  const auto popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<FestivalDecoRewardPopup>("ui/FestivalDecoRewardPop");
  if (!popup) co_return;
  popup->ShowUI(pieces);
  co_await popup->End();
}

void FestivalDecoRewardPopup::ShowUI(const std::vector<FestivalPiece>& pieces) {
  const bool isOne = pieces.size() == 1;
  title->SetText(GameMultilingualModule::GetLocalizationText(isOne ? "txt_Festival_Deco_Reward_One_Title"
                                                                   : "txt_Festival_Deco_Reward_More_Title"));
  for (const FestivalPiece& piece : pieces) {
    // The clones stand beside the original under the same parent, so it has to live until the loop
    // is done. It goes afterwards, as it would be a page that nobody has filled.
    const Ref<SceneObject> one = Instantiate(page.Get(), page->Parent());
    one->Find("icon")->Get<LoadablePicture>()->Show("pictures/" + piece.id + "_home");
    one->Find("itemName")->Get<Text>()->SetText(piece.name);
    one->Find("categoryText")->Get<Text>()->SetText(piece.kind);
  }
  page->Destroy();
  dots->SetActive(!isOne);
  view->SetPageCount(int(pieces.size()));
  view->SetPage(0, false);
  view->SetUseDrag(!isOne);
}
