// AnalyticsKey: the words that analytics events share, and where in the game the player is.
#pragma once
#include <string>

// Fixed texts for analytics events, and the question where the player is. The constants are plain
// character pointers, so comparing two of them with == compares addresses; make one a std::string
// or string_view first.
struct AnalyticsKey {
  static constexpr const char *PopupOpenType_Auto = "auto", *PopupOpenType_Click = "click",
                              *PopupOpenType_RequiredClick = "requiredClick",
                              *PopupOpenType_BuyButton = "buy_button";

  // The spelling follows no single pattern ("ResourceBuy", "try it", "rv_watch"), so use the
  // constants instead of typing the texts.
  static constexpr const char *PopupResult_Close = "close", *PopupResult_Upgrade = "upgrade",
                              *PopupResult_ResourceBuy = "ResourceBuy", *PopupResult_Buy = "buy",
                              *PopupResult_TryIt = "try it", *PopupResult_RvWatch = "rv_watch",
                              *PopupResult_Play = "play";

  // The loading and main scenes also serve as the answers when no AnalyticsPlace gives a name.
  static constexpr const char *Location_Loading = "loading scene", *Location_MainScene = "main scene",
                              *Location_DressView = "dressup scene", *Location_Scoring = "scoring",
                              *Location_WardrobeView = "wardrobe scene",
                              *Location_StylistXpPanel = "StylistXpPanel",
                              *Location_ActivityMainView = "ActivityMainView",
                              *Location_MainShop = "MainShop",
                              *Location_FashionContest = "fashion_contest_scene",
                              *Location_Maze = "maze_scene", *Location_FashionWeek = "fashion_week_scene",
                              *Location_Hidden = "hidden_treasure_scene",
                              *Location_Festival = "thematic_event_gameplay",
                              *Location_Festival_Unclaimed = "thematic_unclaimed",
                              *Location_Decoration_Room = "decorative_room";

  // ButtonID_TryIt reads the same as PopupResult_TryIt; only the parameter that carries it tells a
  // button from a result.
  static constexpr const char *Reason_Use = "use", *Reason_Collect = "collect", *ButtonID_TryIt = "try it";
  // "auto" stands here, among the shop sources and among the popup open types alike.
  static constexpr const char *ButtonSource_Auto = "auto", *ButtonSource_ItemBuy = "button_item_buy",
                              *ButtonSource_Upgrade = "button_grade",
                              *ButtonSource_DressClick = "Dress_click";
  static constexpr const char *ShopSource_Auto = "auto", *ShopSource_ButtonClick = "button_click",
                              *ShopSource_HomeIconClick = "HomeIcon_click", *ShopSource_ShopIcon = "ShopIcon";
  // SendUIInteraction writes this text as a literal of its own, so a change has to be made in both
  // places.
  static constexpr const char* EventName_UI_Interaction = "ui_interaction";

  // Never empty, as a fallback location answers when nothing else does.
  static std::string SceneLocation();  // where the player is: analytics_place.h

  // A popup that wasn't automatic counts as "requiredClick", not as "click".
  static const char* GetOpenType(bool isAuto) {
    return isAuto ? PopupOpenType_Auto : PopupOpenType_RequiredClick;
  }
};
