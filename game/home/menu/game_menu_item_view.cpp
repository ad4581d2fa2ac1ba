/*
 * Decides whether a menu place exists, and shows whether it is chosen.
 */
#include "game/home/menu/game_menu_item_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/menu_places.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(GameMenuItemView)

bool GameMenuItemView::Exists() const {
  // All three must hold; an empty panel path or stage None passes its own test.
  return (panel.empty() || UIManager::LoadObjByName(panel) != nullptr) &&
         MenuPlaces::Exists(m_GameStateType) &&
         (stage == EFtueStageType::None || NewFTUESaveData::IsOpen(stage));
}

void GameMenuItemView::SetSelect(bool isSelected) {
  if (selectUI) selectUI->SetActive(isSelected);
  if (label) label->color = isSelected ? chosenColor : color;
}
