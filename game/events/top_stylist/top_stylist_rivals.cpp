#include "game/events/top_stylist/top_stylist_rivals.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "game/bots/bot_data_initializer.h"
#include "game/bots/top_stylist_bot_generator.h"
#include "game/characters/role/role_factory.h"
#include "game/events/rival_clothes.h"
#include "game/events/rival_names.h"
#include "game/events/top_stylist/top_stylist_portrait.h"
#include "game/events/top_stylist/top_stylist_tables.h"
#include "game/items/catalogue/prop_item_config_dress.h"

TopStylists TopStylistRivals::Invite(int count) {
  RivalNames names;
  TopStylists rivals;
  for (const std::string& person : RivalClothes::People(count)) {
    const Ref<TopStylistCompetitor> rival = MakeRef<TopStylistCompetitor>();
    rival->id = person;
    rival->name = names.Next();
    rivals.push_back(rival);
  }
  return rivals;
}

Task<bool> TopStylistRivals::Come(Ref<TopStylistCompetitor> rival) {
  rival->role = co_await RoleFactory::Create(rival->id);
  if (!rival->role) co_return false;
  co_await TopStylistPortrait::Take(rival);
  co_return true;
}

// Made with the first battle after the start: it reads the whole catalogue.
static const TopStylistBotGenerator& Generator() {
  static TopStylistBotGenerator generator;
  static const BotDataModel* wardrobe = nullptr;
  if (const BotDataModel* now = &BotDataInitializer::DataModel(); now != wardrobe) {
    wardrobe = now;
    generator.Initialize(*now);
  }
  return generator;
}

MissionScore TopStylistRivals::ScoreOf(const OOTDBotResult& outfit) {
  MissionScore score;
  for (const OOTDBotResult::Item& item : outfit.items) {
    const PropItemConfig_Dress* dress = FindDress(item.itemId);
    const ScoreCategoryType category =
        dress ? ScoreDefine::GetScoreCategory(dress->clothesType) : ScoreCategoryType::None;
    if (category == ScoreCategoryType::None) continue;
    ScoreCategoryData& entry = score.Entry(category);
    entry.des = dress->clothesType;
    entry.score += item.basicScore;
    score.Entry(ScoreCategoryType::Bonus).score += item.bonusScore;
    score.totalScore += item.basicScore + item.bonusScore;
  }
  return score;
}

// Nobody wears what the player wears, nor what she has worn herself.
void TopStylistRivals::Dress(const TopStylists& all, const TopStylistRoundConfig& round, int number,
                             int place) {
  const std::vector<RequirementConfig> wishes = round.Requirements();
  TopStylistBotRequirement request{.exclude = FromRequirementConfigs(wishes), .bonusTags = round.BonusTags()};
  for (const RequirementConfig& wish : wishes) request.basics.push_back(ToBotMultiRequirement(wish));
  TopStylistRoundRequirement& plan = request.roundRequirement;
  plan.playerExpectedRanking = place;
  plan.botNakedChance = round.nakedBotChance;
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (!one->isPlayer) continue;
    plan.playerFinalScore = one->TotalWithRound();
    request.exclude.itemIds.insert(one->dressIds.begin(), one->dressIds.end());
    if (!one->isDressed) plan.botNakedChance = 0;
  }
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (one->isPlayer || one->status == TopStylistCompetitor::Out) continue;
    TopStylistRoundRequirement::BotInfo& bot = plan.botInfos.emplace_back();
    bot.botId = one->id;
    bot.startScore = one->total;
    for (const auto& [id, worn] : one->resting) bot.excludeItemIds.insert(id);
  }
  const TopStylistBotResult result = Generator().GenerateBot(request);
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (one->isPlayer) continue;
    const TopStylistBotResult::BotInfo* bot = result.botInfos.Find(one->id);
    std::vector<std::string> ids;
    if (bot)
      for (const OOTDBotResult::Item& item : bot->botResult.items) ids.push_back(item.itemId);
    one->SubmitRound(number, bot ? ScoreOf(bot->botResult) : MissionScore(), std::move(ids));
  }
  TopStylistRanking::Separate(all);
}

static Task<> ChangeOne(Ref<TopStylistCompetitor> one) {
  // Who isn't ready comes in what she came in.
  if (!one->isDressed) co_return;
  const std::vector<std::string> ids = co_await RivalClothes::Fetch(one->dressIds, one->id);
  if (one->role) co_await one->role->WearOnly(ids);
}

// One after the other: all at once would hold up what the player sees meanwhile.
Task<> TopStylistRivals::Change(TopStylists all) {
  for (const Ref<TopStylistCompetitor>& one : all)
    if (!one->isPlayer && one->status != TopStylistCompetitor::Out) co_await ChangeOne(one);
}

void TopStylistRivals::Leave(TopStylists& all) {
  for (const Ref<TopStylistCompetitor>& one : all)
    if (!one->isPlayer) RoleFactory::Delete(std::exchange(one->role, nullptr));
}
