/*
 * Makes one toggle for each tab type and tells the owner which one was chosen. A toggle that goes
 * on leads to Choose, which clears its dot and ends in onChoose, so that must be set before the
 * first tap. Mark moves the selection from outside without taking this path.
 */
#include "game/wardrobe/wardrobe_tabs.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(WardrobeTab)
REGISTER_TYPE(WardrobeTabs)

static const char* NameKey(WardrobeCollectionType type) {
  // Basic takes the default, with a key other than the one for its title in the list.
  switch (type) {
    case WardrobeCollectionType::Premium:
      return "txt_Wardrobe_CategoryName_001";
    case WardrobeCollectionType::Events:
      return "txt_Wardrobe_CategoryName_002";
    case WardrobeCollectionType::Boosters:
      return "txt_Wardrobe_CategoryName_004";
    default:
      return "txt_Wardrobe_CategoryName_Basic";
  }
}

void WardrobeTabs::Show(const std::vector<WardrobeCollectionType>& types) {
  // Show can be called again: the old tabs go first, or they would stay beside the new ones.
  for (const Ref<WardrobeTab>& tab : tabs_) tab->Owner()->Destroy();
  tabs_.clear();
  for (const WardrobeCollectionType type : types) {
    const Ref<WardrobeTab> tab = Instantiate<WardrobeTab>("parts/WardrobeTab", Owner());
    tab->Owner()->name = NameOf(type);
    tab->type = type;
    tab->Owner()->GetInChildren<Text>()->SetText(GameMultilingualModule::GetLocalizationText(NameKey(type)));
    Toggle& toggle = *tab->Owner()->Get<Toggle>();
    toggle.group = Owner();
    // The toggle that goes off reports as well, and must not count as a choice.
    toggle.onChanged.Add(this, [this, tab](bool isOn) {
      if (isOn) Choose(tab);
    });
    tabs_.push_back(tab);
  }
  RefreshDots();
}

void WardrobeTabs::Choose(const Ref<WardrobeTab>& tab) {
  if (tab->dot->IsActiveSelf()) GameEntry::GetModule<GameWardrobeModule>().ClearDot(tab->type);
  RefreshDots();
  SendUIInteraction("shortcut", "WardrobeShortcut" + NameOf(tab->type), "click", "wardrobe shortcut");
  onChoose(tab->type);
}

void WardrobeTabs::Mark(WardrobeCollectionType type) {
  // With notice, marking would run Choose and make the list jump while she is scrolling it.
  for (const Ref<WardrobeTab>& tab : tabs_)
    tab->Owner()->Get<Toggle>()->SetOnWithoutNotice(tab->type == type);
}

void WardrobeTabs::RefreshDots() {
  for (const Ref<WardrobeTab>& tab : tabs_)
    tab->dot->SetActive(GameEntry::GetModule<GameWardrobeModule>().HasDot(tab->type));
}
