// A panel names the counters that it wants to see above itself; what opens later covers them.
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/home/game_main_manager.h"
#include "game/home/top_bar/menu_role_info_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/panel_effect.h"
#include "tests/game/whole_game.h"

static SceneObject* Counter(const char* name) {  // null while it doesn't show
  SceneObject* counter = GameMainManager::Instance()->TopBar()->bars->Find(name);
  return counter && counter->IsActiveSelf() ? counter : nullptr;
}

static int OrderOf(const char* name) {
  const Canvas* canvas = Counter(name) ? Counter(name)->Get<Canvas>() : nullptr;
  return canvas && canvas->overrideSorting ? canvas->order : -1;
}

static Ref<UIPanel> OpenPage(std::vector<std::string> counters) {
  const Ref<SceneObject> page = SceneObject::Create("ui/Event");
  page->Add<RectTransform>();
  const Ref<UIPanel> panel = page->Add<UIPanel>();
  panel->_layerName = "PageLayer";
  page->Add<EmptyPanelEffect>()->counters = std::move(counters);
  GameEntry::GetModule<UIManager>().OpenUI(panel.Get());
  return panel;
}

TEST_F(WholeGame, APanelSeesTheCountersThatItNames) {
  const Ref<UIPanel> panel = OpenPage({"MazeCoin"});
  const Ref<UIPanel> popup = Panels().OpenUI("ui/SettingsPanel").Result();
  EXPECT_GT(OrderOf("MazeCoin"), panel->PanelCanvas()->order);
  EXPECT_LT(OrderOf("MazeCoin"), popup->PanelCanvas()->order);
  EXPECT_EQ(OrderOf("SoftCurrency"), -1);  // where it always is, behind the panel

  panel->ClosePanel();
  EXPECT_FALSE(Counter("MazeCoin"));
}

TEST_F(WholeGame, WhereATicketPaysHerTicketsAreCounted) {
  const Ref<UIPanel> panel = OpenPage({});
  const Ref<SceneObject> button = Instantiate("parts/VideoButton", panel->Owner());
  Frames(2);
  EXPECT_FALSE(Counter("SkipAds"));  // a video pays
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::SkipAds, 2);
  Frames(2);
  EXPECT_GT(OrderOf("SkipAds"), panel->PanelCanvas()->order);
  button->SetActive(false);
  EXPECT_FALSE(Counter("SkipAds"));
}
