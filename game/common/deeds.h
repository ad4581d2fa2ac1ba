// Deeds: what the player does that tasks of timed events count. Who lets her do it tells the message bus, and need not know
// who counts:
//
//   GlobalEvent::DispatchEvent(EEventMisType::CompleteClientMission, clientId);
//
// What comes with each deed stands beside it. Those without a word are never sent: their tasks count by another deed, or
// listen to the inventory and the wardrobe.
#pragma once
#include "engine/base/enumeration.h"

ENUM(EEventMisType, int, None = 0,  //
     CompleteClientMission = 1,     // a client's mission was passed: the client's id
     UpgradeItem = 2,               // a piece has got a star: its id, and how many it has now
     LevelUp = 3,                   // once for each level
     ReachWardrobeValue = 4,        //
     CompleteAllMissions = 5,       //
     UpgradeAnyItem = 6,            //
     EarnCoins = 7,                 //
     EarnBoosters = 8,              //
     EarnGems = 9,                  //
     UseItem = 10,          // a look was submitted: the ids of what she wears, as std::vector<std::string>
     UseTag = 11,           //
     LeaderboardOOTD = 12,  //
     CompleteMission = 13,  //
     SpendGems = 14,        //
     CompleteOOTDMission = 15,       // a battle of the look of the day is over
     CompleteContest = 16,           // she has entered a contest
     ClaimFirstWeekReward = 17,      // a present of the first week
     CompleteFirstWeek = 18,         //
     CompleteStarMission = 19,       // a mission was judged, passed or not: its stars
     PlayWIW = 20,                   // a round of "What I wear today" is won
     PlayTopStylist = 21,            // a battle of a tournament is over
     SpendCoins = 22,                //
     CollectStars = 23,              //
     CompleteTutorial = 24,          // a tour has ended: its name
     CompleteAnyClientMission = 25,  // a photo mission was passed
     UpgradeItemLevel = 26)
