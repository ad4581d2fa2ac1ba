/*
 * Runs one festival's board of cards in two steps that are saved apart. PayCard takes the coins
 * and sets inPick; OpenCard clears it, draws a present and adds it to playedList. What the other
 * methods say about progress comes from these saved fields and not from members, so an event that
 * is built anew from the same key goes on where she stopped.
 */
#include "game/events/festival/festival_event.h"

#include <algorithm>

#include "game/core/basics/random_tool.h"
#include "game/core/tables/general_data.h"
#include "game/events/festival/festival_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

FestivalEvent::FestivalEvent(FestivalModule& module, std::string key, const FestivalEventConfig& row)
    : CurrencyEvent(module, std::move(key), row),
      config_(row),
      presents_(FestivalTables::GetRewardList(row.id)) {}

// Needs a saved run under this key, since the result of Find is dereferenced at once.
const FestivalItemSaveData& FestivalEvent::Data() const { return *FestivalModule::Read().Dict.Find(key); }

int FestivalEvent::Price() { return GeneralDataMgr::GetInt("Festival_Play_Price"); }

const FestivalRewardConfig* FestivalEvent::GetPlayedRewardConfig(int position) const {
  const auto pick = std::ranges::find(Data().playedList, position, &FestivalPick::position);
  if (pick == Data().playedList.end()) return nullptr;
  // The save keeps only the id of the present, so its row is looked up again. Null therefore also
  // comes back for an open card whose row has left the tables.
  const auto present = std::ranges::find(presents_, pick->rewardId, &FestivalRewardConfig::id);
  return present == presents_.end() ? nullptr : *present;
}

// It is on the disk before she chooses: whoever is called away chooses later.
bool FestivalEvent::PayCard() {
  // Pay stands last because it takes the coins: with a card paid already, or all of them open, it
  // isn't reached.
  if (IsPaid() || IsAllOpen() || !Pay({{std::string(config_.Coin()), Price()}})) return false;
  FestivalModule::Edit().Dict[key].inPick = true;
  GameEntry::GetModule<StorageManager>().Save();
  return true;
}

Ref<GameReward> FestivalEvent::OpenCard(int position) {
  const std::vector<FestivalPick>& picks = Data().playedList;
  if (!IsPaid() || std::ranges::count(picks, position, &FestivalPick::position)) return nullptr;
  // A copy, so that presents_ stays whole. Presents she has won are struck out by id, and none
  // comes twice: after three picks from twelve presents, nine are left to draw from.
  FestivalPresents left = presents_;
  std::erase_if(left, [&picks](const FestivalRewardConfig* present) {
    return std::ranges::count(picks, present->id, &FestivalPick::rewardId);
  });
  std::vector<float> weights;
  for (const FestivalRewardConfig* present : left) weights.push_back(present->weights);
  // The weights were pushed in the order of left, so the number drawn is also the index of the
  // present. A negative one means that nothing could be drawn, and leads to the refund below.
  const int drawn = RandomTool::GetRandomByWeight(weights);
  FestivalItemSaveData& run = FestivalModule::Edit().Dict[key];
  run.inPick = false;
  const Ref<GameReward> reward = drawn < 0 ? nullptr
                                           : GameEntry::GetModule<RewardModule>().GenerateReward(
                                                 PropSource::MissionReward, left[std::size_t(drawn)]->reward);
  if (!reward) {  // tables were changed under her: she has her coins again
    GameEntry::GetModule<GamePropManager>().AddItem(config_.Coin(), Price());
    return nullptr;
  }
  run.playedList.push_back({position, left[std::size_t(drawn)]->id});
  reward->DoReward();
  return reward;
}

bool FestivalEvent::IsShopEnable() const {
  // Counts what all the closed cards cost together: with four closed at a price of 10, the shop is
  // open at 39 coins and shut at 40.
  return CurrencyCount() < Price() * (FestivalTables::MAP_SIZE - OpenCount());
}

int FestivalEvent::RewardFor(const Win& win) const {
  if (win.kind == WinKind::Battle) return config_.OOTDReward;
  if (win.kind == WinKind::Contest) return 0;
  return win.OfNewStars(config_.MissionStar1, config_.MissionStar2, config_.MissionStar3);
}

std::vector<RewardConfig> FestivalEvent::GetPresents() const {
  std::vector<RewardConfig> presents;
  for (const FestivalRewardConfig* present : presents_) presents.push_back(present->reward);
  return presents;
}

std::vector<std::string> FestivalEvent::Pictures() const {
  std::vector<std::string> pictures = CurrencyEvent::Pictures();
  pictures.push_back(config_.place + "_board");  // its lake or its tents
  return pictures;
}

CommonUIState FestivalEvent::uiState() const {
  // Asked before the state, so that a finished festival stays Complete even when it is no longer
  // Active.
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return OpenCount() ? CommonUIState::Active : CommonUIState::Ready;
}
