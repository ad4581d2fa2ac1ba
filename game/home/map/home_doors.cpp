/*
 * Keeps the doors, the ways from the home to its features, and opens them by name. Registering a
 * door also derives a home popup and a dress shop entry from it where it asks for them, and these
 * find the door again by name when they run. Opening marks the door as known and its popup as
 * shown, then runs its action or waits for its panel.
 */
#include "game/common/home_doors.h"

#include "game/core/analytics/ui_interaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/ui/panels/ui_manager.h"

const HomeDoor* HomeDoors::Find(std::string_view name) {
  return Registry<HomeDoor>::Find(name, &HomeDoor::name);
}

// A door without a flag, or whose flag can't be had now, counts as known and so is never announced
// as new.
bool HomeDoors::IsKnown(const HomeDoor& door) {
  const bool* known = door.isKnown ? door.isKnown() : nullptr;
  return !known || *known;
}

void HomeDoors::SetKnown(std::string_view name) {
  const HomeDoor* door = Find(name);
  if (!door || IsKnown(*door)) return;
  GameEntry::GetModule<StorageManager>().Edit();  // it lies in the document, which is written now
  // The flag can't be null here, as IsKnown would have returned true for that.
  const_cast<bool&>(*door->isKnown()) = true;
  if (auto* buttons = GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>())
    buttons->Await(*door);
}

Task<PopupShowResult> HomeDoors::Open(std::string name, std::string source) {
  const HomeDoor* door = Find(name);
  SetKnown(name);
  // Marked before anything opens, so that Introduce doesn't bring the same popup again later.
  if (!door->popup.empty()) HomePopups::SetShown(door->popup);
  // Such a door has nothing to wait for, and its button isn't refreshed.
  if (door->go) {
    door->go();
    co_return PopupShowResult::Ended;
  }
  const PopupShowResult result = co_await door->open(std::move(source));
  co_await MapButtons::Refresh(std::move(name));  // it flies to its place, or leaves with what she has bought
  co_return result;
}

static Task<PopupShowResult> Introduce(std::string name) {
  const HomeDoor& door = *HomeDoors::Find(name);
  if (HomePopups::WasShown(door.popup) || !door.isOn()) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(std::move(name));
}

static bool ShowFor(const HomeDoor& door, std::string_view dressId) {
  if (!door.pieces.isActive(dressId)) return false;
  if (door.tellsPieces) SendUIInteraction("icon", std::string(dressId), "click");
  HomeDoors::Open(door.name, door.source.empty() ? "Dress_click" : door.source).Forget();
  return true;
}

bool HomeDoors::Register(HomeDoor door) {
  const std::string& name = door.name;
  if (!door.popup.empty())
    Registry<HomePopup>::Add(
        {door.popup, door.introduce ? door.introduce : [name] { return Introduce(name); }});
  if (door.pieces.isActive) {
    // A copy, since the door itself still has to go whole into its registry.
    DressShop shop = door.pieces;
    if (shop.name.empty()) shop.name = name;
    if (!shop.showPopup) shop.showPopup = [name](std::string_view id) { return ShowFor(*Find(name), id); };
    Registry<DressShop>::Add(std::move(shop));
  }
  // Moved last: the name used above is a reference into this door.
  return Registry<HomeDoor>::Add(std::move(door));
}
