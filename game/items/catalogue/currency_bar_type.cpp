/*
 * Translates between counters, prop ids and prop categories. Built-in currencies stand in one
 * table, which CounterWith searches by whichever field is known. An event's own currency is coined
 * and not in the table: its counter and category share one number, so a cast leads from one to the
 * other, and its id is the enumerator's name. Boosters share one category, so only their id leads
 * to a counter.
 */
#include "game/items/catalogue/currency_bar_type.h"

#include "engine/base/coined.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config.h"

namespace {

// One currency under its three names. Type and id differ from row to row, while the category
// repeats for boosters.
struct Counter {
  CurrencyBarType type;
  std::string_view propId;
  PropCategory category;
};
using Bar = CurrencyBarType;
constexpr Counter counters[] = {
    {Bar::SoftCurrency, PropID::SoftCurrency, PropCategory::SoftCurrency},
    {Bar::HardCurrency, PropID::HardCurrency, PropCategory::HardCurrency},
    {Bar::Energy, PropID::Energy, PropCategory::Energy},
    {Bar::ContestCurrency, PropID::ContestCurrency, PropCategory::ContestCurrency},
    {Bar::SkipAds, PropID::SkipAds, PropCategory::SkipAds},
    {Bar::StylistPoint, PropID::StylistPoint, PropCategory::StylistPoint},
    {Bar::Booster_Dress, PropID::Booster_Dress, PropCategory::WardrobeBooster},
    {Bar::Booster_Shoes, PropID::Booster_Shoes, PropCategory::WardrobeBooster},
    {Bar::Booster_Coat, PropID::Booster_Coat, PropCategory::WardrobeBooster},
    {Bar::Booster_Shirt, PropID::Booster_Shirt, PropCategory::WardrobeBooster},
    {Bar::Booster_Skirt, PropID::Booster_Skirt, PropCategory::WardrobeBooster},
    {Bar::Booster_Pants, PropID::Booster_Pants, PropCategory::WardrobeBooster},
    {Bar::Booster_Bag, PropID::Booster_Bag, PropCategory::WardrobeBooster},
    {Bar::Booster_Earrings, PropID::Booster_Earrings, PropCategory::WardrobeBooster},
    {Bar::Booster_Necklace, PropID::Booster_Necklace, PropCategory::WardrobeBooster},
    {Bar::Booster_Ring, PropID::Booster_Ring, PropCategory::WardrobeBooster},
    {Bar::Booster_Bracelet, PropID::Booster_Bracelet, PropCategory::WardrobeBooster},
    {Bar::Booster_Shades, PropID::Booster_Shades, PropCategory::WardrobeBooster},
    {Bar::FWButton, PropID::FWButton, PropCategory::FWButton},
    {Bar::MazeCoin, PropID::MazeCoin, PropCategory::MazeCoin},
    {Bar::Brush, PropID::Brush, PropCategory::Brush},
    {Bar::SpinCoin, PropID::FortuneWheelCoin, PropCategory::Spinner},
    {Bar::HalloweenCoin, PropID::HalloweenCoin, PropCategory::HalloweenCoin},
    {Bar::FestivalCoin_A, PropID::FestivalCoin_A, PropCategory::FestivalCoin_A},
    {Bar::FestivalCoin_B, PropID::FestivalCoin_B, PropCategory::FestivalCoin_B},
    {Bar::RoomDecoKey, PropID::RoomDecoKey, PropCategory::RoomDecoKey},
    {Bar::SortingPiece, PropID::SortingPiece, PropCategory::SortingPiece},
    {Bar::ZodiacCoin_A, PropID::ZodiacCoin_A, PropCategory::ZodiacCoin_A},
    {Bar::ZodiacCoin_B, PropID::ZodiacCoin_B, PropCategory::ZodiacCoin_B}};

// Returns the first row whose given field has this value: by category, Brush finds the row of
// Bar::Brush. Without a match it returns a row of None and an empty id, so callers can read a
// field without checking.
template <class Value>
Counter CounterWith(Value Counter::* field, Value value) {
  for (const Counter& counter : counters)
    if (counter.*field == value) return counter;
  return {Bar::None, {}, PropCategory::None};
}

}  // namespace

// Counter and category of an event's own currency have its name, and thereby the same number.
std::string_view ToPropID(CurrencyBarType type) {
  if (!IsCoined(type)) return CounterWith(&Counter::type, type).propId;
  // The number of a coined type is looked up among the enumerators, and the name found there is
  // the prop id.
  for (const auto& [name, value] : Enumerators(EnumText(type)))
    if (value == static_cast<int>(type)) return name;
  return {};
}
PropCategory ToPropCategory(CurrencyBarType type) {
  return IsCoined(type) ? PropCategory(type) : CounterWith(&Counter::type, type).category;
}
// The table goes first, then the names of coined counters. IsCoined keeps the enumerator name of a
// built-in counter from passing as a prop id; own is read only once ParseEnum has filled it.
CurrencyBarType ToCurrencyBarType(std::string_view propId) {
  const CurrencyBarType type = CounterWith(&Counter::propId, propId).type;
  CurrencyBarType own;
  return type == Bar::None && ParseEnum(propId, own) && IsCoined(own) ? own : type;
}

CurrencyBarType ToCurrencyBarType(PropCategory category) {
  if (IsCoined(category)) return CurrencyBarType(category);
  // A search by the boosters' category would stop at its first row and give Booster_Dress for
  // every booster, hence None.
  return category == PropCategory::WardrobeBooster ? Bar::None
                                                   : CounterWith(&Counter::category, category).type;
}

// The whole config is enough for boosters too: they go by their id, the others by category.
CurrencyBarType ToCurrencyBarType(const IPropItemConfig& config) {
  const PropCategory category = config.GetCategory();
  return category == PropCategory::WardrobeBooster ? ToCurrencyBarType(config.ConfigId())
                                                   : ToCurrencyBarType(category);
}
