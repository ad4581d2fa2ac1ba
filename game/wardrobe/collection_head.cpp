/*
 * Fills one head of the list from a collection and its event. Show sets name, icon, progress, the
 * mark for new ones and the price, then ShowEvent sets countdown and discount. Parts that don't
 * apply are hidden in each call, so a head can be shown again with another collection.
 */
#include "game/wardrobe/collection_head.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/dressup_switches.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/number_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/inventory/price.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CollectionHead)

void CollectionHead::Show(const WardrobeCollection& collection) {
  const WardrobeCollectionConfig& config = *collection.config;
  const bool isLocked = !collection.ShowsInDressup();
  const int owned = collection.OwnedPieces(), all = int(collection.pieces.size());
  name->SetText(config.childTitle.empty() ? config.GetName()
                                          : GameMultilingualModule::GetLocalizationText(config.childTitle));
  if (GameDebugDressup::Dressup_ShowID) name->SetText(config.id);
  test->Owner()->SetActive(GameDebugDressup::SortByID);
  // Without this a second Show would add a second handler, and one tap would try on two
  // collections.
  test->onClick.RemoveAll(this);
  test->onClick.Add(this, [id = config.id] { GameDebugDressup::TryOn(id); });
  icon->LoadSprite(config.collectionIcon);
  icon->image()->grey = isLocked;
  icon->Owner()->Get<CanvasGroup>()->alpha = isLocked ? 0.7f : 1;
  lock->SetActive(isLocked);
  // 3 of 12 pieces give 0.25; a collection without pieces gives 0 instead of a division by zero.
  bar->SetValue(all > 0 ? float(owned) / float(all) : 0);
  // 0 means that no level has to be named: the bar and "3/12" stay, even on a locked one. Above 0
  // the level's text replaces both.
  const int level = isLocked ? WardrobeCollections::OpeningLevel(config.id) : 0;
  bar->Owner()->SetActive(level == 0);
  count->SetText(level > 0 ? GameMultilingualModule::GetLocalizationText("txt_Wardrobe_OpensAtLevel", level)
                           : Format("{0}/{1}", owned, all));

  // She sees it as new during one visit.
  GameWardrobeModule& wardrobe = GameEntry::GetModule<GameWardrobeModule>();
  isNew->SetActive(!isLocked && wardrobe.IsNewInVisit(config.id));
  // Only a mark that was shown is used up; a locked collection keeps its own.
  if (isNew->IsActiveSelf()) wardrobe.RemoveNew(config.id);

  // A price needs a locked premium collection and a lockId that has one; otherwise the offer is
  // hidden.
  const std::optional<Price> cost = isLocked && config.IsPremium() ? PriceOf(config.lockId) : std::nullopt;
  offer->SetActive(cost.has_value());
  if (cost) price->SetText(NumberText(cost->count));
  ShowEvent(collection);
}

void CollectionHead::ShowEvent(const WardrobeCollection& collection) {
  const std::optional<EventCollection>& event = collection.event;
  const CollectionEventStatus status = event ? event->Status() : CollectionEventStatus::None;
  const bool isComplete = collection.OwnedPieces() == int(collection.pieces.size());
  // Once she owns every piece the event no longer matters to her, so countdown and sale go even
  // before its end.
  const bool isRunning = event && !isComplete && status != CollectionEventStatus::End;
  time->SetActive(isRunning);
  // isRunning includes the test for an event, so it can be read here.
  if (isRunning) time->GetInChildren<GameTimeText>()->SetCountDown(event->NextChange());
  sale->SetActive(isRunning && status == CollectionEventStatus::Sale);
  if (event) saleText->SetText(Format("−{0}%", IntUtil::GetSaleInt(event->discount)));
}
