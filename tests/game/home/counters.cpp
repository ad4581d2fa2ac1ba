// A panel names the counters that it wants to see above itself; what opens later covers them.
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "game/home/game_main_manager.h"
#include "game/home/top_bar/menu_role_info_view.h"
#include "game/ui/panels/panel_effect.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, APanelSeesTheCountersThatItNames) {
  const SceneObject& bars = *GameMainManager::Instance()->TopBar()->bars;
  const auto order = [&](const char* name) {
    const SceneObject* counter = bars.Find(name);
    const Canvas* canvas = counter && counter->IsActiveSelf() ? counter->Get<Canvas>() : nullptr;
    return canvas && canvas->overrideSorting ? canvas->order : -1;
  };
  const Ref<SceneObject> event = SceneObject::Create("ui/Event");
  event->Add<RectTransform>();
  const Ref<UIPanel> panel = event->Add<UIPanel>();
  panel->_layerName = "PageLayer";
  event->Add<EmptyPanelEffect>()->counters = {"MazeCoin"};
  Panels().OpenUI(panel.Get());
  const Ref<UIPanel> popup = Panels().OpenUI("ui/SettingsPanel").Result();
  EXPECT_GT(order("MazeCoin"), panel->PanelCanvas()->order);
  EXPECT_LT(order("MazeCoin"), popup->PanelCanvas()->order);
  EXPECT_EQ(order("SoftCurrency"), -1);  // where it always is, behind the panel

  panel->ClosePanel();
  EXPECT_FALSE(bars.Find("MazeCoin")->IsActiveSelf());
}
