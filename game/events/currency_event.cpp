/*
 * Answers what the game asks about one run of a currency event: its times, texts, scenes, pieces
 * and pictures. The object holds no progress of its own: the run is looked up in the module by
 * key, and the rest comes from the config row, the module's form and the inventory. What differs
 * between events is left to the subclasses.
 */
#include "game/events/currency_event.h"

#include <algorithm>

#include "game/assets/game/game_asset_util.h"
#include "game/common/asset_moments.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/currency_event_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

static std::string Text(const std::string& key) { return GameMultilingualModule::GetLocalizationText(key); }

// IEvent is the first base and so already constructed when the selfie handle receives it; key,
// module_ and row_ are not. Module and row are held by reference and must outlive the event.
CurrencyEvent::CurrencyEvent(CurrencyEventModule& module, std::string key, const CurrencyEventConfig& row)
    : IEventSelfieHandle(static_cast<const IEvent&>(*this)),
      key(std::move(key)),
      module_(module),
      row_(row) {}

// The module must hold a run under this key whenever the event is asked, as times and popup flags
// are read through here.
const CurrencyRun& CurrencyEvent::Run() const { return *module_.FindRun(key); }
int CurrencyEvent::CurrencyCount() const {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(module_.Currency());
}
std::string CurrencyEvent::Sign() const { return SpriteOfCurrency(module_.Currency()); }
GameEventType CurrencyEvent::eventType() const { return module_.Form().type; }
DateTime CurrencyEvent::startTime() const { return module_.StartOf(Run()); }
DateTime CurrencyEvent::endTime() const { return module_.EndOf(Run()); }

std::string CurrencyEvent::name() const {
  const std::string_view title = module_.Form().title;
  // Without a title in the form, a CollectionId of Rose gives the key txt_Rose.
  return Text(title.empty() ? "txt_" + row_.CollectionId : std::string(title));
}
std::string CurrencyEvent::GetStory() const { return Text("txt_" + row_.id + "_Story"); }

EventScene CurrencyEvent::GetScene(EventMoment moment) const {
  switch (moment) {
    case EventMoment::Opens:
      return {row_.place, row_.guest, name(), GetStory()};
    case EventMoment::Runs:
      return {row_.place, row_.waits, name(), {}};
    case EventMoment::Sells:
      return {row_.place, row_.sells, module_.TextOf("Shop_Title"), {}};
    case EventMoment::Ends:
      return module_.SceneAtEnd(key);
  }
}

std::vector<std::string> CurrencyEvent::GetPieces() const { return row_.Pieces(); }

bool CurrencyEvent::HasAllPieces() const {
  // True for an empty list too; IsLastPiece is still false then, as it has to find the id first.
  return std::ranges::all_of(GetPieces(), [](const std::string& piece) {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(piece) > 0;
  });
}

// Ask after the piece has been added: with A and B owned out of A, B and C, it is false for C
// until C is in the inventory, and from then on true for all three.
bool CurrencyEvent::IsLastPiece(std::string_view id) const {
  const std::vector<std::string> pieces = GetPieces();
  return std::ranges::find(pieces, id) != pieces.end() && HasAllPieces();
}

CommonUIState CurrencyEvent::uiState() const {
  return state() == EventState::Finish || IsAllRewarded() ? CommonUIState::Complete : CommonUIState::None;
}

bool CurrencyEvent::IsAssetReady() const {
  return AssetMoments::IsHere({.groupId = row_.id,
                               .assetIds = Pictures(),
                               .priority = GameAssetUtil::GROUP_PRIORITY_FESTIVAL,
                               .interactionId = row_.id});
}

bool CurrencyEvent::IsOpen() const {
  return IsShow() && EventsToggle::IsEnableSubFeature(module_.Form().toggle, FeatureSubType::EventSelfie);
}
void CurrencyEvent::SetPopupShown() { module_.EditRun(key).selfiePopupPlayed = true; }
