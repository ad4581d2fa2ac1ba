// When each popup of the home comes, and in which order.
#pragma once
#include <vector>

#include "game/common/home.h"
#include "game/core/tables/static_data.h"

ENUM(LocationType, int, HomeScreen = 0)

struct PopupTriggerTimingConfig {
  bool gameStart = false, missionComplete = false, missionExit = false, shopViewClose = false,
       activityViewClose = false, wardrobeViewClose = false, decorationViewClose = false;
  bool Has(TriggerTiming timing) const;
  bool HasAny() const;
  RECORD(gameStart, missionComplete, missionExit, shopViewClose, activityViewClose, wardrobeViewClose,
         decorationViewClose)
};

struct PopUpControllerConfig : GameStaticData {
  LocationType location = LocationType::HomeScreen;
  PopupTriggerTimingConfig triggerTiming;
  // It stays away when more popups than this came before it at the same moment. 0: it always comes; below 0: it also
  // doesn't count for the others.
  int locationLimit = 0;
  int order = 0;
  bool active = false;
  bool alone = false;  // when it comes, only others like it may follow
  bool offer = false;  // it has a price, or tells how far she is: one such is enough at a moment
  int rest = 0;        // for so many days it stays away once it has come; offers do anyway

  int RestDays() const;
  // What has a price never comes as she opens the game; what tells how far she is does.
  bool Sells() const { return offer && !triggerTiming.gameStart; }
  RECORD_OF(GameStaticData, location, triggerTiming, locationLimit, order, active, alone, offer, rest)
};

struct PopUpControllerConfigJson {
  Dict<std::string, PopUpControllerConfig> popUpControllerConfig;
  RECORD(popUpControllerConfig)
};

std::vector<PopUpControllerConfig> PopupsOf(TriggerTiming timing);  // the active ones, in their order
