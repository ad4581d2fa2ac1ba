// Everything that ships as a template: without mistakes, and without a text that leaves its box in any
// language.
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animation_clip.h"
#include "engine/ui/button.h"
#include "engine/ui/display_list.h"
#include "engine/ui/event_system.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/style.h"
#include "engine/ui/text.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/tables/multilingual_module.h"
#include "tests/game/ui/ui_test.h"

namespace {

class ShippedTemplatesTest : public CoreTest {
 protected:
  ShippedTemplatesTest() {
    EndAllFrames();
    GameFolders().readOnly = SOURCE_DIR "/build/content";
    Style::Load(GameFolders().readOnly + "/style/style.json");
    Fonts::Load(GameFolders().readOnly + "/fonts");
    Sprites::Load(GameFolders().readOnly + "/sprites");
    ForgetTexts();
    GameMultilingualModule::LoadMultilingualData();
  }
  ~ShippedTemplatesTest() override {
    EndAllFrames();
    Sprites::Unload();
    Fonts::Unload();
    ForgetTexts();
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) RunFrame(1.0 / 60);
  }
  static std::vector<std::string> Panels() {
    std::vector<std::string> panels;
    for (const std::string& path : Template::All()) {
      const std::vector<Ref<SceneObject>>& roots = Template::Load(path)->Roots();
      if (path.starts_with("ui/") && !roots.empty() && roots.front()->Get<UIPanel>()) panels.push_back(path);
    }
    return panels;
  }
  static bool ScrollsAside(const SceneObject* object) {
    for (; object; object = object->Parent())
      if (const ScrollView* scroll = object->Get<ScrollView>(); scroll && scroll->horizontal) return true;
    return false;
  }
  // A button that lies over a text which isn't its own.
  static const Button* ButtonOver(const Text& text) {
    std::vector<UiHit> hits;
    EventSystem::Raycast(text.Owner()->Rect()->WorldBounds().Center(), hits);
    const Button* button = hits.empty() ? nullptr : hits.front().object->GetInParents<Button>();
    return button && !text.Owner()->IsBelow(button->Owner()) ? button : nullptr;
  }
  // The UI root that ships, and the document that panels show.
  static UIManager& StartUi() {
    GameEntry::GetModule<StorageManager>().InitModule();
    for (const Ref<SceneObject>& root : Template::Load("scenes/Init")->Roots())
      if (root->Get<UIInspector>()) Instantiate(root.Get(), nullptr);
    UIManager& manager = GameEntry::GetModule<UIManager>();
    manager.Init(Scenes::FindComponent<UIInspector>());
    return manager;
  }
  int Errors() const {
    return static_cast<int>(std::ranges::count_if(log.messages, [](const LogMessage& message) {
      return message.kind == LogKind::Error && !message.text.starts_with("PlaySfx") &&
             !message.text.starts_with("SingletonUtil");
    }));
  }
};

TEST_F(ShippedTemplatesTest, HaveNoMistakes) {
  ASSERT_GT(Template::All().size(), 20u);
  for (const std::string& path : Template::All())
    for (const std::string& error : Template::Load(path)->errors) ADD_FAILURE() << error;
}

TEST_F(ShippedTemplatesTest, PanelsOpenAndTakeTheBackKey) {
  UIManager& manager = StartUi();
  for (const std::string& path : Panels()) {
    SCOPED_TRACE(path);
    const Ref<UIPanel> below = manager.OpenUI("ui/ConfirmPopup").Result();
    const Ref<UIPanel> panel = manager.OpenUI(path).Result();
    ASSERT_TRUE(panel);
    EXPECT_NE(&manager.layerManager()->GetLayerByName(panel->LayerName()),
              &manager.layerManager()->GetLayerByName(""));
    Frames(60);
    Input::Feed({.kind = InputEvent::Back});
    Frames(60);
    if (panel) manager.CloseUI(panel.Get());  // one that must be answered
    if (below) manager.CloseUI(below.Get());
    Frames(60);
    EXPECT_FALSE(panel);
    EXPECT_EQ(Errors(), 0);
  }
}

TEST_F(ShippedTemplatesTest, FingersHitWhatCanBePressed) {
  UIManager& manager = StartUi();
  Screen::SetSize({886, 1920});  // a pixel for each authored unit
  for (const std::string& path : Panels()) {
    const Ref<UIPanel> panel = manager.OpenUI(path).Result();
    panel->Owner()->SetActive(true);
    Frames(30);
    for (const Selectable* control : panel->Owner()->GetAllInChildren<Selectable>()) {
      if (!control->IsInteractable()) continue;
      Vector2 largest;
      for (const Graphic* part : control->Owner()->GetAllInChildren<Graphic>())
        if (part->takesInput) {
          const Vector2 size = part->Owner()->Rect()->Size();
          largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
        }
      EXPECT_TRUE(largest.x >= 103 && largest.y >= 103)
          << control->Owner()->Path() << " answers on " << largest.x << " x " << largest.y;
    }
    manager.CloseUIWithoutPlayHide(panel.Get());
    Frames(1);
  }
}

TEST_F(ShippedTemplatesTest, TextsStayInTheirBoxes) {
  UIManager& manager = StartUi();
  for (const Vector2 screen : {Vector2{720, 1560}, Vector2{720, 1280}, Vector2{1200, 1600}}) {
    Screen::SetSize(screen);
    for (const GameLanguage language : AllOf<GameLanguage>()) {
      GameMultilingualModule::SetCurrentLanguage(language);
      for (const std::string& path : Panels()) {
        const Ref<UIPanel> panel = manager.OpenUI(path).Result();
        panel->Owner()->SetActive(true);
        Frames(30);
        for (const Text* text : panel->Owner()->GetAllInChildren<Text>()) {
          if (text->text.empty()) continue;
          const TextLayout& shown = text->Shown();
          const Vector2 box = text->Owner()->Rect()->Size();
          const Rect place = text->Owner()->Rect()->WorldBounds();
          const bool isOnScreen = ScrollsAside(text->Owner()) || (place.x >= 0 && place.Right() <= screen.x);
          EXPECT_TRUE(!shown.isCut && isOnScreen && shown.size.x <= box.x + 1 && shown.size.y <= box.y + 6)
              << text->Owner()->Path() << " in " << NameOf(language) << " on " << screen.x << " x "
              << screen.y << ": \"" << text->text << "\" takes " << shown.size.x << " x " << shown.size.y
              << " of " << box.x << " x " << box.y;
          if (const Button* button = ButtonOver(*text))
            ADD_FAILURE() << button->Owner()->Path() << " covers \"" << text->text << "\" in "
                          << NameOf(language) << " on " << screen.x << " x " << screen.y;
        }
        manager.CloseUIWithoutPlayHide(panel.Get());
        Frames(1);
      }
    }
  }
}

}  // namespace
