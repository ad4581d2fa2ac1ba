/*
 * Fits the zodiac into the shared currency events. At start-up it registers its form, a second
 * coin for moon signs and the assets of both groups. At run time the latest sign decides coin,
 * packs and board, while the overrides below turn table rows into events, thresholds and forgotten
 * presents. Sun is the default wherever no sign is found.
 */
#include "game/events/zodiac/zodiac_module.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/events/currency_event_doors.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(ZodiacItemSaveData)
REGISTER_TYPE(ZodiacSaveData)
GAME_MODULE(ZodiacModule)

static constexpr std::string_view moonPacks = "Zodiac_CoinGroup_B";
// Coin and packs here are the sun's. They also serve as the fallback in Currency and Packs.
static constexpr CurrencyEventForm form = {.type = GameEventType::Zodiac,
                                           .feature = FeatureID::Zodiac,
                                           .toggle = ToggleFeature::Zodiac,
                                           .name = "Zodiac",
                                           .currency = PropID::ZodiacCoin_A,
                                           .packs = "Zodiac_CoinGroup_A",
                                           .exchangeRate = "Zodiac_Exchange_Rate",
                                           .title = "txt_Zodiac_Title_Big",
                                           .currencyTitle = "txt_Zodiac_EventRv_Title",
                                           .bannerText = "txt_Zodiac_Notification_Des",
                                           .bannerButton = "txt_General_ButtonContent_GO",
                                           .banner = AcNotificationType::Zodiac,
                                           .hasRowForDate = true,
                                           .reports = {.name = "zodiac",
                                                       .preview = "zodiac_Info",
                                                       .progress = "zodiac_progression",
                                                       .button = "zodiac_icon",
                                                       .shopButton = "zodiac_pack_icon",
                                                       .shop = "zodiac_packoffer",
                                                       .exchange = "zodiac_conversion",
                                                       .endRewards = "zodiac_unclaimed"}};

// The value matters less than its initialisation, which does the registering before the game asks
// for it. The moon's coin is added only if the form was registered.
static const bool hasDoors =
    CurrencyEventDoors<ZodiacModule>::Register(form) &&
    Registry<EventCurrency>::Add({.id = PropID::ZodiacCoin_B,
                                  .isOpen =
                                      [] {
                                        const ZodiacModule& zodiac = GameEntry::GetModule<ZodiacModule>();
                                        // Both coins are registered all the time, so the moon's is
                                        // open only while the shop is active and the latest sign
                                        // uses it.
                                        return zodiac.IsShopActive() &&
                                               zodiac.Currency() == PropID::ZodiacCoin_B;
                                      },
                                  .packs = moonPacks,
                                  .moreTitle = form.currencyTitle});

// The places and guests of all sun signs come together, and so do those of the moon.
static FeatureAssets AssetsOf(const char* group) {
  return {
      .groupId = group, .catalogueGroups = {group}, .priority = 25, .interactionId = group, .fromLevel = [] {
        // Two levels ahead of the feature: if it opens at 10, the assets are wanted from level 8.
        return Features::OpenLevel(FeatureID::Zodiac) - 2;
      }};
}
// Used both to register the groups and to ask for them in IsAssetReady, so the names have to
// agree.
static constexpr const char *sunAssets = "Zodiac_A_Remote", *moonAssets = "Zodiac_B_Remote";
static const bool areAssetsFetched =
    Registry<FeatureAssets>::Add(AssetsOf(sunAssets)) && Registry<FeatureAssets>::Add(AssetsOf(moonAssets));

bool ZodiacEvent::IsAssetReady() const {
  return AssetMoments::IsFeatureHere(config_.IsSun() ? sunAssets : moonAssets);
}

ZodiacModule::ZodiacModule() : SavedCurrencyEvent(form) {}

std::string_view ZodiacModule::Currency() const { return Sign() ? Sign()->Coin() : form.currency; }
// Goes by the run's own sign, since an earlier run may have used the other coin than the latest
// one. Only a run whose row isn't found takes the current coin.
std::string_view ZodiacModule::CurrencyOf(const CurrencyRun& run) const {
  const ZodiacEventConfig* sign = ZodiacTables::Find(run.configIndex);
  return sign ? sign->Coin() : Currency();
}
std::string_view ZodiacModule::Packs() const { return Sign() && !Sign()->IsSun() ? moonPacks : form.packs; }

// IsSound demands a full track with rising costs, on which the one-view-per-star board and the
// thresholds of TrackOf rely.
bool ZodiacModule::IsSound(const CurrencyEventConfig& row) const {
  return ZodiacTables::IsSound(ZodiacTables::GetRewardList(row.id));
}

std::unique_ptr<CurrencyEvent> ZodiacModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  // The cast holds because FindRow gives out only ZodiacEventConfig rows.
  return std::make_unique<ZodiacEvent>(*this, std::move(key), static_cast<const ZodiacEventConfig&>(row));
}

// One threshold per star, in track order: costs of 5, 12 and 20 become needs of 5, 12 and 20 in
// all, not on top of each other.
RewardTrack ZodiacModule::TrackOf(const CurrencyEventConfig& row) const {
  std::vector<int> needs;
  for (const ZodiacRewardConfig* star : ZodiacTables::GetRewardList(row.id)) needs.push_back(star->expAmount);
  return RewardTrack(std::move(needs));
}

// Works from the row and the saved run alone, so it needs no ZodiacEvent. At level 3 with stars 1
// and 2 collected, only the third star's present is waiting. The run must be a ZodiacItemSaveData,
// as the cast doesn't check it.
std::vector<RewardConfig> ZodiacModule::WaitingOf(const CurrencyEventConfig& row, const TrackRun& run) const {
  std::vector<RewardConfig> waiting;
  for (const ZodiacRewardConfig* star : ZodiacTables::GetRewardList(row.id))
    if (star->index <= run.curLevel && !static_cast<const ZodiacItemSaveData&>(run).IsClaimed(*star))
      waiting.push_back(star->reward);
  return waiting;
}

static Task<PopupShowResult> ShowForgotten() {
  return GameEntry::GetModule<ZodiacModule>().ShowEndRewards("txt_Zodiac_Title_Big",
                                                             "txt_Zodiac_EndReward_Des");
}
HOME_POPUP("Zodiac_End", ShowForgotten)
