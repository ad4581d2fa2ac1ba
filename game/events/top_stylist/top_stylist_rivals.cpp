#include "game/events/top_stylist/top_stylist_rivals.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "game/bots/bot_data_initializer.h"
#include "game/bots/top_stylist_bot_generator.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/events/rival_clothes.h"
#include "game/events/rival_names.h"
#include "game/events/top_stylist/top_stylist_portrait.h"
#include "game/events/top_stylist/top_stylist_tables.h"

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
  const Ref<Role> role = co_await RoleFactory::Create(rival->id);
  if (rival->hasLeft) RoleFactory::Delete(role);  // the search was given up meanwhile
  if (!role || rival->hasLeft) co_return false;
  rival->role = role;
  co_await TopStylistPortrait::Take(rival);
  co_return true;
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
  // Nobody runs away from the others: who wears her best pieces first has less for the duel, and it shall still be open.
  // The duel itself ends closely at one time, and clearly at another.
  constexpr int duel = 2;  // competitors
  plan.expandFactor = 0.03f;
  if (round.competitors <= duel) plan.leastApart = GameRandom().Range(0.0f, 0.12f);
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (!one->isPlayer) continue;
    plan.playerFinalScore = one->TotalWithRound();
    request.exclude.itemIds.insert(one->dressIds.begin(), one->dressIds.end());
    if (one->isDressed) continue;
    plan.botNakedChance = 0;
    for (const std::string& id : AvatarDressData::Load().AllIds())
      request.exclude.itemIds.insert(id);  // she came in them
  }
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (one->isPlayer || one->status == TopStylistCompetitor::Out) continue;
    TopStylistRoundRequirement::BotInfo& bot = plan.botInfos.emplace_back();
    bot.botId = one->id;
    bot.startScore = one->total;
    for (const auto& [id, worn] : one->resting) bot.excludeItemIds.insert(id);
  }
  const TopStylistBotResult result = BotDataInitializer::Ready<TopStylistBotGenerator>().GenerateBot(request);
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (one->isPlayer) continue;
    const TopStylistBotResult::BotInfo* bot = result.botInfos.Find(one->id);
    std::vector<std::string> ids;
    if (bot)
      for (const OOTDBotResult::Item& item : bot->botResult.items) ids.push_back(item.itemId);
    one->SubmitRound(number, bot ? RivalClothes::Worth(bot->botResult) : MissionScore(), std::move(ids));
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
  for (const Ref<TopStylistCompetitor>& one : all) {
    if (one->isPlayer) continue;
    one->hasLeft = true;
    RoleFactory::Delete(std::exchange(one->role, nullptr));
  }
}
