/*
 * Runs two popups. The first hands over the gift: the collect button and the back button both end
 * in Collect, which gives the piece, marks the opening as played and closes. The second takes its
 * picture and texts from two arguments and does nothing but close. The visitor on stage is hidden
 * while the gift's card stands.
 */
#include "game/decoration/panels/news_panels.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/room_deco_module.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoGiftPanel)
REGISTER_TYPE(DecoExpansionPanel)

template <class... Values>
static std::string Translated(const char* key, const Values&... values) {
  return GameMultilingualModule::GetLocalizationText(key, values...);
}

static constexpr StepReport told{"Tutorial Room Decoration"};

void DecoGiftPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  collectButton->onClick.Add<&DecoGiftPanel::Collect>(this);
  told(1);
}

// Who has brought it is on the card: she doesn't stand behind it a second time.
static void ShowVisitor(bool isShown) {
  // There may be no stage, or nobody in the client's place; then nothing is shown or hidden.
  const Role* visitor = Stage::Current() ? Stage::Current()->Who(Stage::Client) : nullptr;
  if (visitor) visitor->Owner()->SetActive(isShown);
}

void DecoGiftPanel::OnPlayShowEnd() {
  UIPanel::OnPlayShowEnd();
  ShowVisitor(false);
}

void DecoGiftPanel::Collect() {
  // A second press while the panel hides must not give the piece again, nor may one after the
  // introduction.
  if (InHide() || GameEntry::GetModule<RoomDecoModule>().IsIntroduced()) return;
  RoomDecoModule::GiveFirst(RoomDecoModule::FirstPiece(), 1);
  RoomDecoSaveData::SetPlayed(DecoGuideName::Opening);
  told(3);
  ShowVisitor(true);
  ClosePanel();
}

void DecoExpansionPanel::OnShow(const Arguments& opensStudioAndPlaces) {
  UIPanel::OnShow(opensStudioAndPlaces);
  // Opening a studio outweighs the count: the number of places only decides between the singular
  // and the plural name when no studio opens.
  const bool opensStudio = opensStudioAndPlaces.Get<bool>(0), isOne = opensStudioAndPlaces.Get<int>(1) == 1;
  _imageIcon->LoadSprite(opensStudio ? "room_deco/icon/icon_gift_02" : "room_deco/icon/icon_gift_01");
  _rewardName->SetText(Translated(opensStudio ? "txt_RoomDeco_Expansion_RewardName_Studio"
                                  : isOne     ? "txt_RoomDeco_Expansion_RewardName_Placement"
                                              : "txt_RoomDeco_Expansion_RewardName_Placements"));
  _rewardDes->SetText(Translated(opensStudio ? "txt_RoomDeco_Expansion_RewardDes_Studio"
                                             : "txt_RoomDeco_Expansion_RewardDes_Placement"));
  _claimButton->onClick.Add<&DecoExpansionPanel::ClosePanel>(this);
}

bool DecoExpansionPanel::OnBackButtonPress() {
  // While the panel is still coming in, the press is swallowed without closing it.
  if (isShowEnd()) ClosePanel();
  return true;
}
