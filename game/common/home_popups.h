// HomePopups: what comes by itself when the player gets her home back, one popup after the other. A feature gives its
// popup a name, and content/tables/popUpControllerConfig.txt says when it comes:
//
//   static Task<PopupShowResult> ShowSale() {
//     if (!IsSaleOn() || HomePopups::WasShown("StoreSale_InActive")) co_return PopupShowResult::NotShow;
//     co_return co_await HomePopups::UntilClosed("ui/StoreSalePopup");
//   }
//   HOME_POPUP("StoreSale_InActive", ShowSale)
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "game/common/home.h"
#include "game/core/basics/arguments.h"
#include "game/core/start/registry.h"

// Interrupted: it led her away from home, so nothing else may come.
ENUM(PopupShowResult, int, NotShow = 0, Ended = 1, Interrupted = 2)

enum class SingleShowMode { OnlyInIdle, WaitForIdle, Force };

struct HomePopup {
  std::string name;
  std::function<Task<PopupShowResult>()> show;
};

struct HomePopups {
  static Task<PopupShowResult> Run(TriggerTiming timing);                      // all of that moment
  static Task<PopupShowResult> RunOne(std::string name, SingleShowMode mode);  // whatever the table says
  static Task<PopupShowResult> UntilClosed(std::string panel, Arguments args = {});  // opens it
  static bool IsRunning();

  // Of what comes by itself with a price there is one in a visit, from the start of the game on or anew each day, and none after
  // a mission that she has lost.
  static bool MaySell();
  static void CountSale();   // such a popup has come
  static void BeginVisit();  // another may come

  // Since the start of the game. Features use it to show theirs once.
  static bool WasShown(std::string_view name);
  static void SetShown(std::string_view name, bool wasShown = true);
  // There is something new to show: it comes as if she had never seen it, and doesn't rest first.
  static void Renew(std::string_view name);
};

#define HOME_POPUP(name, show) \
  [[maybe_unused]] static const bool show##IsRegistered = Registry<HomePopup>::Add({name, show});
