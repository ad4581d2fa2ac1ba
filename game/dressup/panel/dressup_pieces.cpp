// What she wears, and what happens to a piece that is tapped.
#include "game/dressup/panel/dressup_main_control.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/model_file.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup_switches.h"
#include "game/common/pieces/bought_piece.h"
#include "game/common/pieces/hair_color.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/dressup/panel/wish_card.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

// Without a role nothing is worn. Ids in own_ are left out: with a look of a, b and c and own_
// holding b, the result is a and c, in the order of the look.
std::vector<const PropItemConfig_Dress*> DressupMainControl::Worn() const {
  std::vector<const PropItemConfig_Dress*> worn;
  if (!order_.role) return worn;
  for (const std::string& id : order_.role->Look().Ids())
    if (std::ranges::find(own_, id) == own_.end()) worn.push_back(FindDress(id));
  return worn;
}

std::vector<std::string> DressupMainControl::Unpaid() const {
  std::vector<std::string> unpaid;
  if (GameDebugDressup::SortByID) return unpaid;  // testers wear what they like
  for (const PropItemConfig_Dress* worn : Worn()) {
    // An empty order_.lent lends nothing; without that check a piece with an empty collectionId
    // would pass as lent.
    const bool isLent = !order_.lent.empty() && worn->collectionId == order_.lent;
    if (!isLent && !GameEntry::GetModule<GamePropManager>().GetItemBagData(worn->id)->IsGained())
      unpaid.push_back(worn->id);
  }
  return unpaid;
}

// order_.role must be set here. The wish card follows the new look first, because Missing()
// further down asks it for the first open wish.
void DressupMainControl::OnChanged() {
  wishCard->Follow(Worn());
  list->hairColor = HairColorOf(*order_.role);
  list->Refresh();
  isReminded_ = false;
  idle_ = 0;
  // With a new dress, or anything else while she looks at dresses, its wings are there again.
  if (order_.role->HidesOrnament(menu->Chosen())) order_.role->ShowOrnament(menu->Chosen(), true);
  ShowOrnamentSwitch();
  // The old readiness is kept so that the button bounces only when the look has just become
  // complete, not on a later change that leaves it complete.
  const bool isReady = Missing().empty(), wasReady = std::exchange(isReady_, isReady);
  if (isReady && !wasReady) Tween::Scale(submit->Owner(), 1.04f, 0.12f).BackAndForth(2);
  // It also answers while it is pale: then it says what is missing.
  submit->frame->sprite = Sprites::Find(isReady ? "ui/button_main" : "ui/button_off");
  submit->label->color = isReady ? readyColor : waitingColor;
}

// False also when she has chosen something else meanwhile.
Task<bool> DressupMainControl::PutOn(Ref<Role> role, std::string id) {
  const bool isWorn = co_await role->Wear({id});
  const PropItemConfig_Dress* dress = FindDress(id);
  // Speaks up only when the model can explain the failure: the kind has one, the asset logic is
  // running and the model isn't prepared. Otherwise a false result stays silent.
  if (!isWorn && dress && HasModel(dress->clothesType) && GameAssetLogic::Instance().IsRunning() &&
      !AssetManager::IsAssetPrepared("models/" + id))
    Tell("txt_Addressable_Tooltip_002");
  co_return isWorn;
}

static MorphyType ShapeOf(std::string_view id) {
  return id == "body_shape_0002" ? MorphyType::Fat : MorphyType::Normal;
}

// A body shape is compared through the shape of the role, the other kinds by their id in her look.
bool DressupMainControl::IsWorn(const DressupPiece& piece) const {
  if (!order_.role) return false;
  return piece.dress->clothesType == DressCategory::BodyShape
             ? order_.role->Shape() == ShapeOf(piece.dress->id)
             : order_.role->Look().Has(piece.dress->id);
}

Task<> DressupMainControl::Tap(const DressupPiece& piece) {
  if (isSubmitting_ || !order_.role) co_return;
  // Role, id and category are copied before the first wait; after it this code uses the copies,
  // not the piece it was given by reference.
  const Ref<Role> role = order_.role;
  const std::string id = piece.dress->id;
  const DressCategory category = piece.dress->clothesType;
  GameEntry::GetModule<GameWardrobeModule>().RemoveNew(id);
  list->Reveal(piece);
  if (category == DressCategory::BodyShape) {  // a second tap brings back her own
    // With Fat on and Normal saved as her own, a tap on Fat sets Normal, and the next one sets
    // Fat.
    const MorphyType shape = ShapeOf(id);
    LookFor(category);
    co_return co_await role->SetShape(role->Shape() == shape ? AvatarDressData::Load().morphyType : shape);
  }
  // This comes before the checks for resting, given and unpaid pieces, so those can still be taken
  // off.
  if (role->Look().Has(id)) {
    co_await role->TakeOff({id});
    co_return;
  }
  if (piece.wornInRound) co_return TellItRests(piece);
  if (!piece.giver.empty() && !piece.IsOwned()) co_return co_await GoForPrize(id);
  if (!piece.IsOwned()) {  // she tries on one unpaid thing at a time
    ++MissionAttempt::Current().triedPieces;
    std::vector<std::string> unpaid = Unpaid();
    // An unpaid piece of the tapped kind isn't counted, since the new one is to replace it. With
    // unpaid shoes on, an unpaid dress takes them off and shows the tip; other unpaid shoes do
    // neither here.
    std::erase_if(unpaid,
                  [category](const std::string& worn) { return FindDress(worn)->clothesType == category; });
    if (!unpaid.empty()) {
      Tell("txt_DressUp_OneAtATime");
      co_await role->TakeOff(unpaid);
    }
  }
  // While the piece was being put on, the panel may have begun to die or the role may have gone;
  // then camera, sparks and pose are left alone.
  if (!co_await PutOn(role, id) || IsDying() || !role) co_return;
  LookFor(category);
  Glitter(category);
  role->Play(DressupMenu::KindOf(category).pose);
}

// Another client gives it: the player may go there first, and finds this look as it was.
Task<> DressupMainControl::GoForPrize(std::string id) {
  const Ref<DressupMainControl> self = this;
  SendUIInteraction("button", "locked_item", "requiredClick", AnalyticsKey::SceneLocation(),
                    {{"mission_id", MissionAttempt::Current().id}});
  if (!co_await order_.onPrize(id) || !self) co_return;
  // Set before End(), which copies prize_ into the result.
  prize_ = id;
  End(false);
}

// What she wears is bought when it isn't hers yet, else it gets its next star.
Task<> DressupMainControl::Improve(const DressupPiece& piece) {
  const Ref<DressupMainControl> self = this;
  if (isImproving_ || isSubmitting_ || piece.isLent) co_return;
  if (const std::string refusal = order_.interactor ? order_.interactor->RefusesToSell(piece.IsOwned()) : "";
      !refusal.empty())
    co_return Tell(refusal);
  // The optional lets it end at reset(), before the wait for popups, instead of at the end of the
  // coroutine.
  std::optional<Busy> busy(std::in_place, *this, &DressupMainControl::isImproving_);
  // An owned piece skips the offer and goes on to StarUp; one that still isn't owned after the
  // offer opens nothing more.
  const bool isBought = !piece.IsOwned() && co_await PieceOffer::Ask(piece.dress->id);
  if (!isBought && piece.IsOwned()) co_await StarUp::Open(*piece.bag);
  if (!self) co_return;
  busy.reset();
  list->Refresh();
  if (!isBought) co_return;
  co_await Until([] { return !GameEntry::GetModule<UIManager>().HasPopup(); });  // it lies over the cells
  if (self) co_await FlyIntoCell(Owner(), list->CellOf(piece));
}
