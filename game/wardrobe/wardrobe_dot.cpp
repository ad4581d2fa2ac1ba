/*
 * Shows or hides a dot according to the wardrobe module's HasMenuDot. It is read at creation,
 * after each addition the module reports, and after a click on the button, which clears the mark
 * first.
 */
#include "game/wardrobe/wardrobe_dot.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/start/game_entry.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(WardrobeDot)

void WardrobeDot::OnCreated() {
  GameWardrobeModule& wardrobe = GameEntry::GetModule<GameWardrobeModule>();
  wardrobe.OnNewAddAction.Add(this, [this](const std::string&) { Refresh(); });
  Owner()->Get<QzButton>()->onClick.Add(this, [this, &wardrobe] {
    wardrobe.ClearMenuDot();
    Refresh();
  });
  Refresh();
}

void WardrobeDot::Refresh() { dot->SetActive(GameEntry::GetModule<GameWardrobeModule>().HasMenuDot()); }
