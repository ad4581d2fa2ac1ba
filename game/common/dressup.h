// Dressup: the screen in which somebody is dressed. Whoever has a reason opens it and learns what she wears:
//
//   const DressupResult look = co_await Dressup::Open({.title = mission.Name(), .requirements = ..., .role = client});
//   if (look.isSubmitted) Judge(look.dressIds);
#pragma once
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/task.h"
#include "game/characters/role/role.h"
#include "game/common/dressup_interactor.h"
#include "game/common/mission/requirement.h"

struct DressupOrder {
  std::string mode;         // in analytics: "OOTD" is told as "dressup scene_OOTD"
  std::string title, note;  // note: a few letters beside the kind of mission, such as "1/3"
  std::vector<RequirementConfig> requirements;
  std::vector<DressTag1> bonusTags;
  Ref<Role> role;                      // stands on the stage as its client
  bool isHerself = false;              // the player: her body and skin may change too
  bool showsTurning = false;           // arrows at her feet: she turns under a finger
  bool pulsesWishes = false;           // an opened list shows what it could meet
  bool lightsWishes = false;           // the open ones, when she submits too soon
  bool tellsLeaving = false;           // analytics hear when the player goes away
  bool hidesBack = false;              // a guide leads on from here
  bool hasFailed = false;              // she was lost before: the player learns where to read about her
  std::function<void()> onInfo;        // tells about the mission; none: there is nothing to tell
  std::function<void(bool)> onSubmit;  // at each press of Submit; false: something is still missing
  std::set<DressCategory> without;     // kinds that nobody wears here
  Dict<std::string, int> resting;      // pieces that were worn in an earlier round, and in which: never twice
  std::string collection;              // whose pieces are all there is, owned or not
  std::string lent;                    // a collection that she may wear as if it were hers
  bool sellsLocked = false;            // also pieces of collections that she doesn't have yet
  std::string theme;                   // a collection that this is about: it comes first
  std::vector<std::string> worn;       // of her look, when she was being dressed before
  Dict<std::string, std::string> prizes;  // pieces that can be won elsewhere, and which client gives them
  std::function<Task<bool>(std::string)> onPrize;  // at a tap on one; true: the player leaves to win it
  std::shared_ptr<DressupInteractor> interactor;   // of a mode with rules of its own
  std::string step;                                // template of a DressupStep that comes after the clothes
  bool beginsWithStep = false;                     // she comes back to it
};

struct DressupResult {
  bool isSubmitted = false;  // false: she was left as she is
  bool wasPaying = false;    // when the time was up
  std::string prize;         // that the player left for
  std::vector<std::string> dressIds;
};

struct DressKind {
  std::string view, pose;  // how one looks at somebody who puts on such a piece, and how she stands
};

struct DressupHint {
  std::string button;   // leads to the list with the piece; empty: it is open
  std::string piece;    // that helps; empty: the look is complete
  bool isWorn = false;  // it is to be bought, or gets a star
};

// For as long as it lives, this comes first when a complete look is submitted.
struct BeforeSubmit {
  explicit BeforeSubmit(std::function<Task<>()> step) { current = std::move(step); }
  ~BeforeSubmit() { current = nullptr; }
  BeforeSubmit(const BeforeSubmit&) = delete;
  static inline std::function<Task<>()> current;
};

struct Dressup {
  static DressKind KindOf(DressCategory category);
  static DressupHint Hint();                  // for a player who doesn't know how to go on
  static std::vector<DressTag1> BonusTags();  // of the look that is being made; empty: of none
  static bool SellsLocked();                  // now, as its order says
  static void FlashWishes();                  // those that are still open
  static Task<DressupResult> Open(DressupOrder order);
  static void EndNow();  // as if she had submitted, without what isn't paid
};
