/*
 * Picks rivals whose faces are on the device, adds up what an outfit is worth, and brings its
 * pieces onto the device. Fetch() starts the download and watches for the pieces themselves, while
 * TellOffline() holds it up as long as the popup is open. What is still missing after that is
 * replaced through Standin(), so the ids that come back can differ from those asked for.
 */
#include "game/events/rival_clothes.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/bots/ootd_bot_generator.h"
#include "game/characters/role/role_look.h"
#include "game/common/asset_moments.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/panels/no_internet_popup.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(RivalFaceConfig)
TABLE_HOLDER(RivalFaceConfigJson)

std::vector<std::string> RivalClothes::People(int count) {
  std::vector<std::string> people;
  for (const auto& [id, row] : StaticDataService<RivalFaceConfigJson>::Instance().GameData.rivalFaceConfig)
    if (AssetMoments::IsPersonHere(row.person)) people.push_back(row.person);
  // An empty list would make the modulo below divide by zero.
  if (people.empty()) people.push_back("mila");
  people = ListUtil::RandomSortList(people);
  std::vector<std::string> chosen;
  // With more rivals than faces the shuffled list starts over: 5 out of 3 people are places 0, 1,
  // 2, 0, 1.
  for (int i = 0; i < count; ++i) chosen.push_back(people[std::size_t(i) % people.size()]);
  return chosen;
}

std::string RivalClothes::Person() { return People(1).front(); }

MissionScore RivalClothes::Worth(const OOTDBotResult& outfit) {
  MissionScore score;
  score.Entry(ScoreCategoryType::Bonus);
  for (const OOTDBotResult::Item& item : outfit.items) {
    const PropItemConfig_Dress* dress = FindDress(item.itemId);
    const ScoreCategoryType category =
        dress ? ScoreDefine::GetScoreCategory(dress->clothesType) : ScoreCategoryType::None;
    // This also guards the lines below against a null dress: a piece that the catalogue doesn't
    // know adds nothing, not even its bonus.
    if (category == ScoreCategoryType::None) continue;
    ScoreCategoryData& entry = score.Entry(category);
    entry.des = dress->clothesType;
    // Pieces of one category add up. One with 30 basic and 5 bonus puts 30 here, 5 under Bonus and
    // 35 into the total.
    entry.score += item.basicScore;
    score.Entry(ScoreCategoryType::Bonus).score += item.bonusScore;
    score.totalScore += item.basicScore + item.bonusScore;
  }
  return score;
}

// Any piece of its kind that is here; none: she goes without it.
static std::string Standin(const std::string& id) {
  const PropItemConfig_Dress* missing = FindDress(id);
  std::vector<std::string> others;
  if (missing)
    for (const PropItemConfig_Dress* dress :
         GameEntry::GetModule<GameConfigManager>().GetDressConfigData(missing->clothesType))
      if (AssetMoments::IsPieceHere(dress->id)) others.push_back(dress->id);
  return ListUtil::GetRandomItem(others);
}

Task<> RivalClothes::TellOffline(std::string title, std::string info) {
  const auto text = [](const std::string& key) { return GameMultilingualModule::GetLocalizationText(key); };
  const auto isOpen = [] {
    return GameEntry::GetModule<UIManager>().GetUI(NoInternetPopup::UIPath) != nullptr;
  };
  if (!isOpen())
    NoInternetPopup::Create({}, [=](NoInternetPopup* popup) { popup->SetTitle(text(title), text(info)); });
  co_await While(isOpen);
}

Task<std::vector<std::string>> RivalClothes::Fetch(std::vector<std::string> ids, std::string rival) {
  constexpr float patience = 7;
  constexpr int tries = 2;
  GameAssetLogic& assets = GameAssetLogic::Instance();
  // Refers to the coroutine's own copy of the ids, which lives through all the waits below.
  const auto isReady = [&] { return std::ranges::all_of(ids, &AssetMoments::IsPieceHere); };
  if (!assets.IsRunning() || assets.IsComplete()) co_return ids;  // what ships is all there is
  for (int i = 0; i < tries && !isReady(); ++i) {
    // The result of the download isn't read; what counts is whether the pieces are here.
    const Task<AsyncResult<>> fetching =
        assets.PrepareAsync({AssetMoments::GroupOf(ids, GameAssetUtil::GenerateBotDressAssetGroupId(rival))},
                            StrategicLogicUtil::GetOnDemandByPlayerTrigger(
                                GameAssetUtil::INTERACTION_OOTD_BOT_DRESS + rival, true));
    // Set anew in each round, so the time that she spends reading the popup doesn't use up the
    // second try.
    const double end = FrameClock::Current().time + patience;
    co_await Until([&] { return FrameClock::Current().time >= end || isReady(); });
    if (!isReady())
      co_await TellOffline("txt_Challenge_UI_Search_Timeout_Title", "txt_Challenge_UI_Search_Timeout_Info");
  }
  for (std::string& id : ids)
    if (!AssetMoments::IsPieceHere(id)) id = Standin(id);
  std::erase(ids, "");
  co_return ids;
}
