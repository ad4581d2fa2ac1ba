/*
 * Keeps the points of a battle and makes places from them. A round goes through BeginRound,
 * SubmitRound and CountRound. Separate belongs between the last two, as it works on total plus
 * round, and after counting the round would be in there twice. Refresh needs the counted totals,
 * and SendHome the places that Refresh has given.
 */
#include "game/events/top_stylist/top_stylist_competitor.h"

#include <algorithm>
#include <ranges>

#include "game/events/resting_clothes.h"

void TopStylistCompetitor::BeginRound() {
  score = {};
  dressIds.clear();
  isDressed = false;
}

// Whoever isn't dressed gets nothing, and nothing of it rests.
void TopStylistCompetitor::SubmitRound(int round, MissionScore points, std::vector<std::string> ids) {
  // Read before the points are moved away in the next line.
  isDressed = points.totalScore > 0;
  score = isDressed ? std::move(points) : MissionScore();
  dressIds = std::move(ids);
  if (isDressed) RestClothes(resting, dressIds, round);
  // Opens the round for counting. BeginRound doesn't, so CountRound adds nothing until points have
  // been submitted.
  isCounted_ = false;
}

void TopStylistCompetitor::CountRound() {
  // The flag is set as it is read, so a second call leaves the total alone.
  if (!std::exchange(isCounted_, true)) total += score.totalScore;
  if (status == Waiting) status = InBattle;
}

TopStylists TopStylistRanking::ByTotal(const TopStylists& all, int (*points)(const TopStylistCompetitor&)) {
  TopStylists sorted = all;
  std::ranges::stable_sort(sorted, {}, [points](const Ref<TopStylistCompetitor>& one) {
    // Negated for the highest first; at equal points false comes before true, so somebody in
    // battle stands ahead of somebody who is Out. The sort works on a copy, and the order on the
    // stage stays.
    return std::pair(-points(*one), one->status != TopStylistCompetitor::InBattle);
  });
  return sorted;
}

void TopStylistRanking::Refresh(const TopStylists& all) {
  int place = 0;
  for (const Ref<TopStylistCompetitor>& one :
       ByTotal(all, [](const TopStylistCompetitor& each) { return each.total; })) {
    if (one->status == TopStylistCompetitor::InBattle) one->place = place;
    // Others use up a number too, but keep the place they had: 500 in battle, 450 Out and 400 in
    // battle give places 0 and 2.
    ++place;
  }
}

void TopStylistRanking::SendHome(const TopStylists& all, int goingOn) {
  for (const Ref<TopStylistCompetitor>& one : all)
    if (one->status == TopStylistCompetitor::InBattle && one->place >= goingOn)
      one->status = TopStylistCompetitor::Out;
}

void TopStylistRanking::MakeLast(TopStylistCompetitor& player, const TopStylists& all) {
  if (player.status == TopStylistCompetitor::Out) return;
  // She is still in this count, hence the 1 taken off: among four she gets place 3. Her status may
  // change only afterwards.
  player.place = int(std::ranges::count_if(all,
                                           [](const Ref<TopStylistCompetitor>& one) {
                                             return one->status != TopStylistCompetitor::Out;
                                           })) -
                 1;
  player.status = TopStylistCompetitor::Out;
}

// From the last one up: whoever would stand beside her gets a point more than she has.
void TopStylistRanking::Separate(const TopStylists& all) {
  TopStylists ranked = ByTotal(all, [](const TopStylistCompetitor& one) { return one.TotalWithRound(); });
  // Whoever isn't dressed has no points this round and mustn't get any here.
  std::erase_if(ranked, [](const Ref<TopStylistCompetitor>& one) {
    return one->status == TopStylistCompetitor::Out || !one->isDressed;
  });
  int last = 0;
  for (const Ref<TopStylistCompetitor>& one : std::views::reverse(ranked)) {
    // Totals of 300, 300 and 300 become 302, 301 and 300, as a raised total pushes the next one
    // up. A gap that is there already, as from 280 to 300, adds nothing.
    const int more = std::max(0, last + 1 - one->TotalWithRound());
    // Entry and sum grow together, or the parts would no longer add up to the total.
    one->score.Entry(ScoreCategoryType::Bonus).score += more;
    one->score.totalScore += more;
    last = one->TotalWithRound();
  }
}
