/*
 * Lets the player's own figure try on the clothes of a pack. Begin notes in before_ how stage and
 * figure were, hides the layers below and dresses her; each tap then puts a piece on or takes it
 * off, and the figure's onChanged updates the marks through MarkWorn. GiveBack undoes all of it
 * once, on hiding or at the latest on destruction. Show returns the ids of the pack's pieces that
 * she still wore at that moment.
 */
#include "game/shop/preview/shop_pack_preview.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/assets/game/asset_download_control.h"
#include "game/common/asset_moments.h"
#include "game/common/dressup.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/device/input_module.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopPackPreview)
REGISTER_TYPE(DressPreviewShowConfig)
TABLE_HOLDER(DressPreviewShowConfigJson)

static std::vector<const PropItemConfig_Dress*> DressesOf(const RewardList& goods) {
  std::vector<const PropItemConfig_Dress*> dresses;
  // Rewards that aren't clothes have no dress and drop out.
  for (const Ref<GameReward>& reward : goods)
    if (const PropItemConfig_Dress* dress = FindDress(reward->ID())) dresses.push_back(dress);
  // Stable, so pieces with the same sort order stay in the order of the pack.
  std::ranges::stable_sort(dresses, {}, [](auto* dress) { return GetSortOrder(dress->clothesType); });
  return dresses;
}

// Must hold before Show is called: Begin uses the stage and the player without asking whether they
// exist.
bool ShopPackPreview::CanShow(const RewardList& goods) {
  return Home::Player() && Stage::Current() && !DressesOf(goods).empty();
}

Ref<AssetProgress> ShopPackPreview::Fetch(const std::string& packId, const RewardList& goods) {
  std::vector<std::string> ids;
  for (const PropItemConfig_Dress* dress : DressesOf(goods)) ids.push_back(dress->id);
  AssetDownloadControl& downloads = AssetDownloadControl::Instance();
  // The ids and packId are captured by value, so the function doesn't depend on the locals of
  // Fetch if it is called later.
  downloads.Download({packId, [ids, packId] {
                        const Ref<AssetGroup> group = AssetMoments::GroupOf(ids, packId);
                        return group ? std::vector{group} : std::vector<Ref<AssetGroup>>();
                      }});
  return downloads.Progress(packId);
}

bool ShopPackPreview::IsHere(const std::string& packId) {
  return !GameAssetLogic::Instance().IsRunning() ||  // what ships is all there is
         AssetDownloadControl::Instance().IsAssetReady(packId);
}

// Empty: all of it.
static std::vector<std::string> FirstLookOf(const std::string& offer) {
  // A row fits by its own id or by its linkId, and the first that fits decides. An empty offer
  // fits none, so that a row without a linkId isn't taken for it.
  for (const auto& [id, row] :
       StaticDataService<DressPreviewShowConfigJson>::Instance().GameData.dressPreviewShowConfig)
    if (!offer.empty() && (id == offer || row.linkId == offer)) return row.dressList;
  return {};
}

Task<std::vector<std::string>> ShopPackPreview::Show(RewardList goods, std::string offer,
                                                     std::vector<std::string> first) {
  const Ref<ShopPackPreview> preview =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ShopPackPreview>("ui/ShopPackPreview");
  if (!preview) co_return {};
  SendUIInteraction("button", "try_it", "click");
  // What the caller wants worn first goes before the table. If both are empty, Begin puts on the
  // whole pack.
  preview->Begin(DressesOf(goods), first.empty() ? FirstLookOf(offer) : std::move(first));
  co_return co_await preview->end_.Task();
}

void ShopPackPreview::OnCreated() {
  back->onClick.Add<&ShopPackPreview::ClosePanel>(this);
  InputModule::ListenGesture<&ShopPackPreview::Turn>(this);
}

void ShopPackPreview::OnHide(std::function<void()> onPlayHideEnd) {
  // Her own clothes come back as the panel starts to hide. The call in OnDestroyed is for a panel
  // that goes without hiding; after this one it does nothing.
  GiveBack();
  UIPanel::OnHide(std::move(onPlayHideEnd));
}

void ShopPackPreview::OnDestroyed() {
  InputModule::UnListenGesture<&ShopPackPreview::Turn>(this);
  GiveBack();
  // Has to follow GiveBack, which fills kept_.
  end_.Succeed(std::move(kept_));
  UIPanel::OnDestroyed();
}

bool ShopPackPreview::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void ShopPackPreview::Begin(const std::vector<const PropItemConfig_Dress*>& dresses,
                            std::vector<std::string> ids) {
  Stage& stage = *Stage::Current();
  herself_ = Home::Player();
  // Taken before the first change below, or GiveBack would restore the preview's own state.
  before_ = {.view = std::string(stage.LooksAt()),
             .worn = herself_->Look().Ids(),
             .isPlayerShown = stage.playerRoot->IsActiveSelf(),
             .isClientShown = stage.clientRoot->IsActiveSelf()};
  HideWhatIsBelow();
  stage.Show(Stage::Client, false);
  stage.Show(Stage::Player, true);
  stage.Look("tryOnOpen");

  // Decided before the loop, because the loop itself fills ids: after the first piece it would no
  // longer be empty.
  const bool wearsAll = ids.empty();
  for (const PropItemConfig_Dress* dress : dresses) {
    AddPiece(*dress);
    if (wearsAll) ids.push_back(dress->id);
  }
  // After the cells are made and before Wear, so that the first look already marks its pieces.
  herself_->onChanged.Add<&ShopPackPreview::MarkWorn>(this);
  herself_->Wear(ids).Forget();
}

void ShopPackPreview::AddPiece(const PropItemConfig_Dress& dress) {
  const Ref<SceneObject> cell = Instantiate("parts/TryOnCell", pieces.Get());
  cell->name = "piece";
  LoadIcon(*cell->Find("icon")->Get<LoadableImage>(), &dress);
  ShowRarity(*cell, dress.rarity);
  cell->Find("owned")->SetActive(GameEntry::GetModule<GamePropManager>().GetItemCount(dress.id) > 0);
  cell->Get<QzButton>()->onClick.Add(this, [this, &dress] { Tap(dress); });
  cells_.push_back({cell, dress.id});
}

// The offer waits as it is, unseen, with all the panels around it.
void ShopPackPreview::HideWhatIsBelow() {
  // Layers are children of one parent, and the loop stops at the preview's own, so the later ones
  // stay visible.
  const SceneObject* own = Owner()->Parent();
  for (const Ref<SceneObject>& layer : own->Parent()->Children()) {
    if (layer.Get() == own) break;
    CanvasGroup* group = layer->GetOrAdd<CanvasGroup>();
    // A layer that was already invisible isn't noted, or GiveBack would make it appear.
    if (group->alpha == 0) continue;
    group->alpha = 0;
    group->blocksInput = false;
    hidden_.push_back(group);
  }
}

void ShopPackPreview::Tap(const PropItemConfig_Dress& dress) {
  if (!herself_) return;
  // A second tap on a worn piece takes it off, and view and pose stay as they are.
  if (herself_->Look().Has(dress.id)) return herself_->TakeOff({dress.id}).Forget();
  const DressKind kind = Dressup::KindOf(dress.clothesType);
  // The view for this kind of clothes, with "tryOn" in place of "dressing" in its name.
  Stage::Current()->Look(Replace(kind.view, "dressing", "tryOn"));
  herself_->Play(kind.pose);
  herself_->Wear({dress.id}).Forget();
}

void ShopPackPreview::MarkWorn() {
  for (const auto& [cell, id] : cells_) {
    const bool isWorn = herself_->Look().Has(id);
    cell->Find("worn")->SetActive(isWorn);
    cell->Find("tick")->SetActive(isWorn);
  }
}

void ShopPackPreview::Turn(const FGDragGesture& drag) {
  if (!herself_ || drag.Phase != GestureContinuousPhase::Updated || drag.IsUpright()) return;
  // A drag across the full width turns her by 260, across half of it by 130. The sum is kept in
  // turned_ because the rotation is set anew each time, and so the next drag goes on from there.
  turned_ += drag.DeltaMove.x / Screen::Size().x * 260;
  herself_->Owner()->SetLocalRotation(Quaternion::Euler({0, turned_, 0}));
}

void ShopPackPreview::GiveBack() {
  // Empty before Begin and after the first pass, which is what makes a second call harmless.
  if (!before_) return;
  // Must come before WearOnly, which takes the tried pieces off her again.
  for (const auto& [cell, id] : cells_)
    if (herself_ && herself_->Look().Has(id)) kept_.push_back(id);
  // A hidden layer may have been destroyed in the meantime.
  for (const Ref<CanvasGroup>& group : hidden_)
    if (group) group->alpha = 1, group->blocksInput = true;
  if (herself_) {
    // Removed before she changes back, so that this change no longer reaches MarkWorn.
    herself_->onChanged.RemoveAll(this);
    herself_->Owner()->SetLocalRotation({});
    herself_->Play("standby");
    herself_->WearOnly(before_->worn).Forget();
  }
  if (Stage* stage = Stage::Current()) {
    stage->Look(before_->view);
    stage->Show(Stage::Player, before_->isPlayerShown);
    stage->Show(Stage::Client, before_->isClientShown);
  }
  before_.reset();
}
