/*
 * Fits the festivals into the shared handling of currency events, and answers for what differs
 * between the two kinds: coin, packs, sale, board and texts. The form holds the values for
 * lanterns; the overrides look at Latest() and switch to those for bonbons. They ask for the
 * latest festival and not for the running one, so the answers still hold once it is over. The runs
 * themselves live in the save, and events are built over them by key.
 */
#include "game/events/festival/festival_module.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/events/currency_event_doors.h"
#include "game/events/festival/festival_special_offer.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(FestivalPick)
REGISTER_TYPE(FestivalItemSaveData)
REGISTER_TYPE(FestivalSaveData)
GAME_MODULE(FestivalModule)

static constexpr std::string_view bonbonPacks = "Festival_CoinGroup_B";
static constexpr CurrencyEventForm form = {.type = GameEventType::Festival,
                                           .feature = FeatureID::Festival,
                                           .toggle = ToggleFeature::Festival,
                                           .name = "Festival",
                                           .currency = PropID::FestivalCoin_A,
                                           .packs = "Festival_CoinGroup_A",
                                           .exchangeRate = "Festival_Exchange_Rate",
                                           .currencyTitle = "txt_Festival_EventRv_Title",
                                           .bannerText = "txt_Festival_Notification_Des",
                                           .bannerButton = "txt_Festival_Notification_Play",
                                           .banner = AcNotificationType::Festival,
                                           .sale = StoreSaleType::Festival_A,
                                           .hasRowForDate = true,
                                           .reports = {.name = "thematic_event",
                                                       .video = "thematic",
                                                       .preview = "thematic_Info",
                                                       .progress = "thematic_progression",
                                                       .button = "thematic_icon",
                                                       .shopButton = "thematic_event_pack_icon",
                                                       .shop = "thematic_event_packoffer",
                                                       .exchange = "thematic_conversion",
                                                       .exchangeVideo = "time_limited_thematic_currency"}};

// Runs while the program starts. The form has room for one coin only, so the bonbon coin is added
// to the registry by hand, and the && does that only after the first registration has succeeded.
static const bool hasDoors =
    CurrencyEventDoors<FestivalModule>::Register(form) &&
    Registry<EventCurrency>::Add(
        {.id = PropID::FestivalCoin_B,
         .isOpen =
             [] {
               // IsCurrencyPaid doesn't say which coin is meant. Without the second test this coin
               // would also count as open during a festival with lanterns.
               const FestivalModule& festivals = GameEntry::GetModule<FestivalModule>();
               return festivals.IsCurrencyPaid() && festivals.Currency() == PropID::FestivalCoin_B;
             },
         .packs = bonbonPacks,
         .moreTitle = form.currencyTitle});

FestivalModule::FestivalModule() : SavedCurrencyEvent(form) {}

void FestivalModule::InitModule() { FestivalTables::NamePictures(); }

void FestivalModule::LaterInit() {
  SavedCurrencyEvent::LaterInit();
  FestivalSpecialOffer::Follow();
}

std::string_view FestivalModule::Currency() const { return Latest() ? Latest()->Coin() : form.currency; }

// No festival counts as one without bonbons, so before the first one packs, sale, board and texts
// are those of the form's kind.
static bool HasBonbons(const FestivalEventConfig* festival) { return festival && !festival->HasLanterns(); }

std::string_view FestivalModule::Packs() const { return HasBonbons(Latest()) ? bonbonPacks : form.packs; }
StoreSaleType FestivalModule::Sale() const {
  return HasBonbons(Latest()) ? StoreSaleType::Festival_B : form.sale;
}

bool FestivalModule::IsCurrencyPaid() const {
  // FestivalSale::Current() leaves the coin empty when there is no sale, and also in the hours
  // after the end, when the pieces have their ordinary price. Neither is a use for festival coins.
  return IsShopActive() || (IsActive() && !FestivalSale::Current().coin.empty());
}

int FestivalModule::Kind() const { return HasBonbons(Latest()) ? 1 : 0; }

std::string FestivalModule::BoardPath() const {
  return PathOf(HasBonbons(Latest()) ? "CardFlipLayer_B" : "CardFlipLayer");
}

std::string FestivalModule::TextOf(std::string_view use) const {
  // Puts the kind before the use: "Progress_Des_Earn" is passed on as "B_Progress_Des_Earn" for
  // bonbons, and with "A_" otherwise. Both texts have to exist in the tables.
  return SavedCurrencyEvent::TextOf(Format("{0}_{1}", HasBonbons(Latest()) ? "B" : "A", use));
}

bool FestivalModule::IsSound(const CurrencyEventConfig& row) const {
  // OpenCard draws without putting back, so each card needs a present of its own. With one too
  // few, the last card would find nothing left to draw.
  return FestivalTables::GetRewardList(row.id).size() >= FestivalTables::MAP_SIZE;
}

std::unique_ptr<CurrencyEvent> FestivalModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  // The cast holds because FindRow hands out rows of FestivalTables only, and these are
  // FestivalEventConfig. A change to FindRow has to keep that.
  return std::make_unique<FestivalEvent>(*this, std::move(key), static_cast<const FestivalEventConfig&>(row));
}

void FestivalModule::OnBegin(CurrencyRun& run) {
  const auto& offers =
      StaticDataService<FestivalSpecialOfferConfigJson>::Instance().GameData.festivalSpecialOfferConfig;
  // Goes from the run to its row, and from there to the offer whose clothes are announced as new.
  // If either is missing from the tables, nothing is added.
  const FestivalEventConfig* row = FestivalTables::Find(run.configIndex);
  if (const FestivalSpecialOfferConfig* offer = row ? offers.Find(row->specialOfferId) : nullptr)
    GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(offer->CollectionId);
}

// Of a festival that the tables have lost nobody knows what its coins were.
int FestivalModule::LeftOf(const CurrencyRun& run) const {
  return FindRow(run.configIndex) ? SavedCurrencyEvent::LeftOf(run) : 0;
}

DateTime FestivalModule::EndOfLatest() const { return LatestRun() ? EndOf(*LatestRun()) : DateTime(); }

std::unique_ptr<FestivalEvent> FestivalModule::GetEndFestivalEvent() {
  for (const auto& [key, run] : Read().Dict) {
    // Only runs with a paid card are looked up at all; the others stay null and are skipped below,
    // like a run whose row is gone.
    const FestivalEventConfig* row = run.inPick ? FestivalTables::Find(run.configIndex) : nullptr;
    // A festival that still runs is left out, even in its last moment, as its own board can still
    // open the card.
    if (!row || GameGlobalUtil::Now() <= EndOf(run)) continue;
    // The caller owns this event, but it works on the saved run of the same key: a card opened
    // through it is recorded there.
    auto ended = std::make_unique<FestivalEvent>(*this, key, *row);
    if (ended->IsPaid()) return ended;
  }
  return nullptr;
}
