// Guides: what other features and the tutorial tell each other. game/tutorial defines it.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/basics/global_event.h"

// What the player does, as far as guides, stage gates and reports follow it. More moments come with their features.
ENUM(EFtueTriggerType, int, None = 0, OnDressUpNextButtonClicked = 5, StylistRewardClaimed = 10,
     MissionRewardClaimed = 12, MissionDialogFinish = 14, MissionStart = 18, MissionEnterDialogEnd = 19,
     DressUp_SubmitClick = 35, LevelUp = 53, StylistXpUIOpen = 60, ClientRewardPopupOpen = 64,
     ClientRewardPopupClose = 65, WeekReward_Claimed = 72, Mission_ScoreShow = 73, ShopMainViewOpen = 76,
     SevenDayPopupClose = 81, Selfie_SetName = 90, Selfie_SelectAPose = 91, Selfie_PoseConfirm = 92,
     Selfie_PosePost = 93)

struct FTUETrigger {
  static void Dispatch(EFtueTriggerType moment) { GlobalEvent::DispatchEvent("FTUE_EVENT_TRIGGER", moment); }
};

struct Guides {
  static bool IsFirstPlayDue();  // a new player chooses herself first, and is paid for it
  static bool IsRunning();       // one has the screen: nothing else comes by itself
  static bool IsSpeaking();      // her words are on the screen: nobody else has something to say
  // Whatever happens to the game from here on, what she has now stays hers. Else a game that dies in the middle of a
  // guide goes back (guide_list.h tells how far).
  static void KeepProgress();
};
