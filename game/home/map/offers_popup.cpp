// The button "Offers" at home: the offers that are known by now share it, and stand side by side on its card.
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/map_button_config.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

// Empty while the home's panel isn't there. It is a copy, so a later gathering doesn't change the
// list being walked through.
static std::vector<const HomeDoor*> Offers() {
  const auto* buttons = GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>();
  return buttons ? buttons->Offers() : std::vector<const HomeDoor*>();
}

// Builds one button for each offer when it is shown. These buttons aren't among the panel's views,
// so its sorting and flights don't touch them, but each still leaves by itself when its offer
// ends.
class OffersPopup : public UIPanel {
 public:
  Ref<SceneObject> offers;
  COMPONENT(UIPanel, offers)

 protected:
  void OnShow(const Arguments& args) override {
    UIPanel::OnShow(args);
    const auto& places = StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
    for (const HomeDoor* door : Offers()) {
      const Ref<MapButtonView> offer = Instantiate<MapButtonView>("parts/MapButton", offers.Get());
      offer->Owner()->name = door->name;
      offer->body->SetLocalScale(Vector3(1, 1, 1) * 1.3f);  // there is more room than at home
      // The row is there, since only doors with one are gathered as offers.
      offer->Show(*door, *places.Find(door->name));
      // Comes in addition to the button's own Tap, so one touch opens the offer and closes this
      // card.
      offer->Owner()->Get<QzButton>()->onClick.Add<&OffersPopup::ClosePanel>(this);
    }
  }
};
REGISTER_TYPE(OffersPopup)

static const bool hasDoor =
    HomeDoors::Register({.name = "Offers",
                         .isOn = [] { return !Offers().empty(); },
                         .go = [] { GameEntry::GetModule<UIManager>().OpenUI("ui/OffersPopup").Forget(); },
                         .hasDot =
                             [] {
                               // An offer that has ended may still be listed for up to a second,
                               // so each is asked whether it is on.
                               return std::ranges::any_of(Offers(), [](const HomeDoor* door) {
                                 return door->isOn() && door->hasDot && door->hasDot();
                               });
                             }});
