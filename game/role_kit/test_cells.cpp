/*
 * Draws a wardrobe card from its dress and IsOn, and answers a tap by waiting for Switch before
 * all cards are refreshed.
 */
#include "game/role_kit/test_cells.h"

#include "engine/scene/scene_object.h"
#include "game/characters/role/role_look.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

void TestCells::InitItemView(SceneObject& view, const TestCell& cell, int) {
  const PropItemConfig_Dress* dress = FindDress(cell.id);
  ShowRarity(view, dress->rarity);
  LoadIcon(*view.Find("icon")->Get<LoadableImage>(), dress);
  view.Find("worn")->SetActive(IsOn(cell.id));
  view.Find("tick")->SetActive(IsOn(cell.id));
  QzButton* button = view.Get<QzButton>();
  // A view can be drawn again, so the handler of its former card has to go first.
  button->onClick.Clear();
  button->onClick.Add(this, [this, id = cell.id] { Tap(id).Forget(); });
}

Task<> TestCells::Tap(std::string id) {
  co_await Switch(std::move(id));
  // Switch may take many frames, and the list may be dying by then.
  if (!IsDying()) _mLoopListView->RefreshAll();
}
