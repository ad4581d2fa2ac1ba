// SavedMoments: the one place that judges what the player's document remembers of the clock. A phone's clock can be wrong for a
// while; then a start, a claim or an end that can't be true would cost her things until that date, or bring them twice. Each area
// names its own moments, in whatever form they are kept. They are looked at when the game starts, and when its clock goes back:
//
//   static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
//     moments.Began(document.storeSaleSaveData->startDate);
//   }});
#pragma once
#include <type_traits>

#include "game/core/basics/game_day.h"
#include "game/core/saving/storage_data.h"
#include "game/core/start/registry.h"

class SavedMoments {
 public:
  static void JudgeAll(StorageData& document);
  static void FollowClock(StorageData& document);  // judges them when it has gone back since the last call

  // Each says whether it has changed the moment.

  // A start or a claim that lies in the future counts as now. What goes by dates is left alone for two days: she may have flown
  // into yesterday.
  template <class Moment>
  bool Began(Moment& moment, TimeSpan doubt = {}) {
    return Hold(moment, now + doubt, now);
  }
  // An end further ahead than its thing can last is cut to that.
  template <class Moment>
  bool Ends(Moment& moment, TimeSpan longest) {
    return Hold(moment, now + longest, now + longest);
  }
  // The same for what ends with a day; now it is the present one.
  template <class Moment>
  bool EndsWithDay(Moment& moment, TimeSpan longest = flight, int firstHour = 0) {
    const DateTime latest = now + longest;
    return Hold(moment, latest, std::min(latest, GameDay::Next(firstHour)));  // else it would be wrong again at once
  }

  static constexpr TimeSpan flight = TimeSpan::FromDays(2);
  const DateTime now = GameGlobalUtil::Now();

 private:
  template <class Moment>
  bool Hold(Moment& moment, DateTime latest, DateTime otherwise) {
    if (DateTime(moment) <= latest) return false;
    if constexpr (std::is_integral_v<Moment>)
      moment = otherwise.ticks;
    else
      moment = otherwise;
    return hasChanged_ = true;
  }
  bool hasChanged_ = false;
};

struct MomentJudge {
  void (*judge)(StorageData& document, SavedMoments& moments);
};
