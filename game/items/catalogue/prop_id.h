// The props that code calls by name.
#pragma once
#include <array>
#include <string_view>

namespace PropID {

// These are the keys under which tables are searched, so the text must match the row's id exactly.
// The views point at literals, which live as long as the program.
constexpr std::string_view SoftCurrency = "SoftCurrency", HardCurrency = "HardCurrency",
                           StylistPoint = "StylistPoint", WardrobePoint = "WardrobePoint",
                           ContestCurrency = "ContestCurrency", Energy = "Energy", SkipAds = "SkipAds";

// WardrobeDefine::GetBoosterID builds such ids as "Booster_" plus the name of a dress category, so
// a kind named Dress leads to Booster_Dress. Changing one side alone breaks the match.
constexpr std::string_view Booster_Dress = "Booster_Dress", Booster_Shoes = "Booster_Shoes",
                           Booster_Coat = "Booster_Coat", Booster_Shirt = "Booster_Shirt",
                           Booster_Skirt = "Booster_Skirt", Booster_Pants = "Booster_Pants",
                           Booster_Bag = "Booster_Bag", Booster_Earrings = "Booster_Earrings",
                           Booster_Necklace = "Booster_Necklace", Booster_Ring = "Booster_Ring",
                           Booster_Bracelet = "Booster_Bracelet", Booster_Shades = "Booster_Shades",
                           MysteryBooster = "MysteryBooster";
// FlyEffectRoot::InitBooster prepares one emitter for each id in this list. MysteryBooster is not
// among the twelve, so it gets none there.
constexpr std::array BoosterIds = {Booster_Dress,    Booster_Shoes, Booster_Coat,     Booster_Shirt,
                                   Booster_Skirt,    Booster_Pants, Booster_Bag,      Booster_Earrings,
                                   Booster_Necklace, Booster_Ring,  Booster_Bracelet, Booster_Shades};

// FortuneWheelCoin is the one whose text differs from its constant: it holds "Spinner", like the
// enumerator PropCategory::Spinner.
constexpr std::string_view FWButton = "FWButton", MazeCoin = "MazeCoin", FortuneWheelCoin = "Spinner",
                           Brush = "Brush", HalloweenCoin = "HalloweenCoin",
                           FestivalCoin_A = "FestivalCoin_A", FestivalCoin_B = "FestivalCoin_B",
                           RoomDecoKey = "RoomDecoKey", RoomDecoKey_1 = "RoomDecoKey_1",
                           SortingPiece = "SortingPiece", ZodiacCoin_A = "ZodiacCoin_A",
                           ZodiacCoin_B = "ZodiacCoin_B";

constexpr std::string_view Feature_Hidden = "Feature_Hidden", Feature_FortuneWheel = "Feature_FortuneWheel",
                           Feature_OOTD = "Feature_OOTD", Feature_Sorting = "Feature_Sorting",
                           Feature_Halloween = "Feature_Halloween";

}  // namespace PropID
