// HomeDoor: the way from her home into something that is open for a while, be it a page, an event or an offer. It brings the round
// button beside her, the popup that introduces it, and its pieces, which lead there wherever clothes are shown:
//
//   static const bool hasDoor = HomeDoors::Register(
//       {.name = "StarterOffer",
//        .isOn = &IsOn,
//        .open = &Open,
//        .isKnown = [] { return &Read().isButtonFlyPlayed; },
//        .popup = "StarterOffer_ActivityPopup"});
//
// What has introduced itself has its button: that is saved before the popup opens, whatever becomes of the game meanwhile.
// content/tables/mapButtonConfig.txt says where the button stands and how it looks.
#pragma once
#include <functional>
#include <string>

#include "engine/base/date_time.h"
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/tables/map_button_config.h"

struct HomeDoor {
  std::string name;            // of its row in mapButtonConfig
  std::function<bool()> isOn;  // something is behind it now
  // Where it leads: to a page, or to popups, until all are closed. The source tells analytics how she came there: "auto",
  // "HomeIcon_click", "Dress_click".
  std::function<void()> go;
  std::function<Task<PopupShowResult>(std::string source)> open;

  // The field of her document that remembers that she has met it: from then on its button stands at home. Only the door sets it.
  // Null, or no such function: there is nothing to remember.
  std::function<const bool*()> isKnown;

  // It introduces itself by this popup, and its button waits for that. The popup is `open`, once after each start of the game,
  // unless `introduce` has more to say; that opens it by HomeDoors::Open.
  std::string popup;
  std::function<Task<PopupShowResult>()> introduce;
  // Or its button brings the popup along, if that hasn't come before it.
  std::function<Task<PopupShowResult>()> announce;

  std::function<bool()> hasDot;
  std::function<bool()> isDoneToday;  // she has had all of it: its button makes room for others
  std::function<DateTime()> endTime;  // shown as a countdown, at whose end the button leaves
  std::function<int()> kind;          // which of its icons and names it shows

  DressShop pieces{};        // without showPopup they lead to `go` or `open`
  bool tellsPieces = false;  // analytics hear of a tap on one
  std::string report;        // how they call a tap on the button; empty: it is told elsewhere
  std::string location;      // where she was then, where analytics know more than the place
  std::string source;        // what they call both, where it isn't as above

  std::pair<MenuMapBtnPosition, int> Place() const;
};

struct HomeDoors {
  static bool Register(HomeDoor door);  // before main begins

  static Task<PopupShowResult> Open(std::string name, std::string source = "auto");
  static void SetKnown(std::string_view name);  // something else introduces it now

  static const HomeDoor* Find(std::string_view name);  // null: there is none
  static bool IsKnown(const HomeDoor& door);
};
