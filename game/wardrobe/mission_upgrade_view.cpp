/*
 * Offers stars for one worn piece and tells the caller whether they were bought. Ask opens the
 * panel, hands it the offer through Init and waits on End, which is completed only when the panel
 * is destroyed. Upgrade pays, plays the result and the wardrobe's gain, then closes the panel, so
 * a bought upgrade and a refusal reach the caller by the same path.
 */
#include "game/wardrobe/mission_upgrade_view.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"
#include "game/wardrobe/level_button.h"
#include "game/wardrobe/star_up_price.h"
#include "game/wardrobe/star_up_result.h"

REGISTER_TYPE(MissionStarUpgradeView)

static const char* const button = "upgrade_offer_end_mission";

Task<bool> NextStar::Ask(int starsReached) const {
  // Copied before the first wait, since the caller's NextStar may be gone by the time the panel
  // has loaded.
  const NextStar offer = *this;
  const Ref<MissionStarUpgradeView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<MissionStarUpgradeView>("ui/MissionUpgradeView");
  if (!view) co_return false;
  view->Init(offer, starsReached);
  co_return co_await view->End();
}

void MissionStarUpgradeView::OnCreated() {
  m_ButtonGiveUp->onClick.Add<&MissionStarUpgradeView::ClosePanel>(this);
  m_ButtonUpgrade->onClick.Add(this, [this] { Upgrade().Forget(); });
}

// However it ends, the result goes on.
void MissionStarUpgradeView::OnDestroyed() {
  end_.Succeed(isUpgraded_);
  UIPanel::OnDestroyed();
}

bool MissionStarUpgradeView::OnBackButtonPress() {
  // Back first ends the running effect, which lets Upgrade go on. Once the stars are bought and
  // the effect is hidden, it does nothing, and Upgrade closes the panel itself.
  if (m_StarUpEffect->Owner()->IsActive())
    m_StarUpEffect->Close();
  else if (!isUpgraded_)
    ClosePanel();
  return true;
}

void MissionStarUpgradeView::Init(const NextStar& offer, int starsReached) {
  offer_ = offer;
  const PropBagData& piece = *offer.piece;
  m_TextScoreNeed->SetText(
      GameMultilingualModule::GetLocalizationText("txt_MissionUpgrade_Title_Format", offer.missing));
  m_LeftLevel->SetText(std::to_string(piece.Star()));
  m_RightLevel->SetText(std::to_string(piece.Star() + offer.stars));
  m_TextScoreAdd->SetText("+" + NumberText(offer.gain));
  m_RightItem->ShowInWardrobe(piece, {});
  reached->SetCount(starsReached);
  // Children past the reached count are switched off, so with 2 reached only the first two stay
  // visible.
  for (std::size_t i = 0; i < reached->Owner()->Children().size(); ++i)
    reached->Owner()->Children()[i]->SetActive(int(i) < starsReached);
  if (offer.stars > 1)
    m_ButtonUpgrade->Owner()->GetInChildren<Text>(true)->SetText(
        GameMultilingualModule::GetLocalizationText("txt_Wardrobe_AddStars", offer.stars));
  const StarUpCost cost = *StarUp::CostOf(piece, offer.stars);
  price->Show(cost);
  counters->Show(cost.booster);
}

Task<> MissionStarUpgradeView::Upgrade() {
  const Ref<MissionStarUpgradeView> self = this;
  const std::optional<StarUpCost> cost = StarUp::CostOf(*offer_.piece, offer_.stars);
  // The cost is tested first, so isRising_ is set only when an attempt really starts; a second tap
  // during the purchase ends here.
  if (!cost || std::exchange(isRising_, true)) co_return;
  const bool canPay = co_await NoEnough::Cover(cost->Prices(), button);
  if (!self) co_return;
  isRising_ = false;
  // Read before Buy, because the effect needs the old count beside the new one.
  const int before = offer_.piece->Star();
  const std::optional<WardrobeGain> gain =
      canPay ? StarUp::Buy(*offer_.piece, offer_.stars, button) : std::nullopt;
  if (!gain) co_return;
  isUpgraded_ = true;
  popupResult = AnalyticsKey::PopupResult_Upgrade;
  sheet->SetActive(false);
  counters->Owner()->SetActive(false);
  co_await m_StarUpEffect->Show(*offer_.piece, before);
  if (!self) co_return;
  m_StarUpEffect->Owner()->SetActive(false);
  co_await LevelButton::ShowGain(*gain);
  if (self) ClosePanel();
}
