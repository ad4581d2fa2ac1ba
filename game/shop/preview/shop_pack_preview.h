// ShopPackPreview: the player herself wears what a pack holds. A tap takes a piece off or puts it on; a finger turns her, two bring her nearer.
//
//   co_await ShopPackPreview::Show(item->Rewards());   // until she goes back to the offer
//
// content/tables/.../dressPreviewShowConfig.txt says what she wears of an offer at first, where not all of it goes together.
#pragma once
#include <vector>

#include "game/assets/module/asset_progress.h"
#include "game/characters/role/role.h"
#include "game/core/device/touch_gesture.h"
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class CanvasGroup;
class QzButton;

struct DressPreviewShowConfig : GameStaticData {  // by the offer's name
  std::string linkId;                             // another offer with the same clothes
  std::vector<std::string> dressList;
  RECORD_OF(GameStaticData, linkId, dressList)
};
struct DressPreviewShowConfigJson {
  Dict<std::string, DressPreviewShowConfig> dressPreviewShowConfig;
  RECORD(dressPreviewShowConfig)
};

class ShopPackPreview : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<SceneObject> pieces;

  static bool CanShow(const RewardList& goods);  // there is something to wear, and she is there to wear it
  // Ends with what she still wears of it. `first` is what she has on at first; empty: what suits the offer.
  static Task<std::vector<std::string>> Show(RewardList goods, std::string offer = {},
                                             std::vector<std::string> first = {});
  // What is still on its way to this phone is fetched, and until it is here there is nothing to try on.
  static Ref<AssetProgress> Fetch(const std::string& packId, const RewardList& goods);
  static bool IsHere(const std::string& packId);
  void OnHide(std::function<void()> onPlayHideEnd) override;
  COMPONENT(UIPanel, back, pieces)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Begin(const std::vector<const PropItemConfig_Dress*>& dresses, std::vector<std::string> ids);
  void AddPiece(const PropItemConfig_Dress& dress);
  void Turn(const FGDragGesture& drag);
  void HideWhatIsBelow();
  void Tap(const PropItemConfig_Dress& dress);
  void MarkWorn();
  void GiveBack();

  // As it was before, to be given back.
  struct Before {
    std::string view;
    std::vector<std::string> worn;
    bool isPlayerShown = true, isClientShown = false;
  };
  std::optional<Before> before_;
  std::vector<Ref<CanvasGroup>> hidden_;
  std::vector<std::pair<Ref<SceneObject>, std::string>> cells_;
  Ref<Role> herself_;
  float turned_ = 0;
  std::vector<std::string> kept_;
  TaskSource<std::vector<std::string>> end_;
};
