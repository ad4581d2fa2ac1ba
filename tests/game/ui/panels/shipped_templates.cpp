// Everything that ships as a template: without mistakes, and without a text that leaves its box in any
// language.
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/display_list.h"
#include "engine/ui/event_system.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/currency_event_module.h"
#include "game/events/event_panel.h"
#include "tests/game/whole_game.h"

namespace {

// Runs against the whole game with its real templates. The helpers list the panels, hold one open
// for the length of a scope and measure its texts, so a new template is picked up without being
// named here.
class ShippedTemplatesTest : public WholeGame {
 protected:
  // The language is shared state that outlives a test, and putting it back in the destructor also
  // covers a test that stops at an ASSERT.
  ~ShippedTemplatesTest() override { GameMultilingualModule::SetCurrentLanguage(GameLanguage::English); }
  static std::vector<std::string> PanelPaths() {
    std::vector<std::string> panels;
    for (const std::string& path : Template::All()) {
      const std::vector<Ref<SceneObject>>& roots = Template::Load(path)->Roots();
      // The check for empty roots must come before front(), which has no defined result on an
      // empty vector. Templates under ui/ without a UIPanel on their first root are mere parts and
      // are left out.
      if (path.starts_with("ui/") && !roots.empty() && roots.front()->Get<UIPanel>()) panels.push_back(path);
    }
    return panels;
  }
  // One that belongs to the home stays open.
  class Opened {
   public:
    // Whether the panel was open is noted before OpenUI is called, since afterwards the answer
    // would be yes in both cases. The 30 frames give its show effect time; a panel may close
    // itself in them, so users of this class test the reference first.
    explicit Opened(const std::string& path) : wasOpen_(Panels().GetUI(path)) {
      panel = Panels().OpenUI(path).Result();
      panel->Owner()->SetActive(true);
      Frames(30);
    }
    ~Opened() {
      // No hide effect is played, and one more frame passes so that the panel is out of the way
      // before the next one opens.
      if (!wasOpen_ && panel) Panels().CloseUIWithoutPlayHide(panel.Get());
      Frames(1);
    }
    Ref<UIPanel> panel;

   private:
    bool wasOpen_;
  };
  static bool ScrollsAside(const SceneObject* object) {
    // Begins with the object itself and climbs to the root. Text inside a view that scrolls
    // sideways may lie beyond the screen, because the player can bring it in.
    for (; object; object = object->Parent())
      if (const ScrollView* scroll = object->Get<ScrollView>(); scroll && scroll->horizontal) return true;
    return false;
  }
  // A button that lies over a text which isn't its own.
  static const Button* ButtonOver(const Text& text) {
    std::vector<UiHit> hits;
    // Just the centre of the text is probed, and just the front hit counts. A button that covers
    // one end of a long text goes unnoticed.
    EventSystem::Raycast(text.Owner()->Rect()->WorldBounds().Center(), hits);
    const Button* button = hits.empty() ? nullptr : hits.front().object->GetInParents<Button>();
    // A text below the button in the tree is its own label and is no finding.
    return button && !text.Owner()->IsBelow(button->Owner()) ? button : nullptr;
  }
  static void CheckTexts(const UIPanel& panel, Vector2 screen, GameLanguage language) {
    for (const Text* text : panel.Owner()->GetAllInChildren<Text>()) {
      if (text->text.empty()) continue;
      const TextLayout& shown = text->Shown();
      const Vector2 box = text->Owner()->Rect()->Size();
      const Rect place = text->Owner()->Rect()->WorldBounds();
      // Only left and right are compared with the screen; a text beyond the top or bottom isn't
      // reported here.
      const bool isOnScreen = ScrollsAside(text->Owner()) || (place.x >= 0 && place.Right() <= screen.x);
      // One unit of slack in width and six in height: in a box of 200 x 40, a text of 201 x 46
      // passes and one of 202 x 40 fails.
      EXPECT_TRUE(!shown.isCut && isOnScreen && shown.size.x <= box.x + 1 && shown.size.y <= box.y + 6)
          << text->Owner()->Path() << " in " << NameOf(language) << " on " << screen.x << " x " << screen.y
          << ": \"" << text->text << "\" takes " << shown.size.x << " x " << shown.size.y << " of " << box.x
          << " x " << box.y;
      const Button* button = ButtonOver(*text);
      // Panels that were open before may lie on top of this one, so a button counts only if it
      // belongs to the panel under test.
      if (button && button->Owner()->IsBelow(panel.Owner()))
        ADD_FAILURE() << button->Owner()->Path() << " covers \"" << text->text << "\" in " << NameOf(language)
                      << " on " << screen.x << " x " << screen.y;
    }
  }
  int Errors() const {
    // Errors that begin with these two words are left out of the count; another error from any
    // source makes the back key test fail.
    return static_cast<int>(std::ranges::count_if(log.messages, [](const LogMessage& message) {
      return message.kind == LogKind::Error && !message.text.starts_with("PlaySfx") &&
             !message.text.starts_with("SingletonUtil");
    }));
  }
};

TEST_F(ShippedTemplatesTest, HaveNoMistakes) {
  // Without this, an empty or half-read template folder would let the loop below pass with little
  // or nothing checked.
  ASSERT_GT(Template::All().size(), 20u);
  for (const std::string& path : Template::All())
    for (const std::string& error : Template::Load(path)->errors) ADD_FAILURE() << error;
}

TEST_F(ShippedTemplatesTest, PanelsOpenAndTakeTheBackKey) {
  UIManager& manager = Panels();
  // Drops what starting the game has logged. The log isn't cleared again between panels, so an
  // error shows up under each path that follows too, and the first trace names the panel that
  // caused it.
  log.messages.clear();
  for (const std::string& path : PanelPaths()) {
    // Closing a panel that the running game holds open would disturb the rounds after it.
    if (manager.GetUI(path)) continue;
    SCOPED_TRACE(path);
    const Ref<UIPanel> below = manager.OpenUI("ui/ConfirmPopup").Result();
    const Ref<UIPanel> panel = manager.OpenUI(path).Result();
    ASSERT_TRUE(panel);
    // Compares addresses: a panel whose layer name is unknown would land in the same layer as the
    // empty name, and so would fail here.
    EXPECT_NE(&manager.layerManager()->GetLayerByName(panel->LayerName()),
              &manager.layerManager()->GetLayerByName(""));
    Frames(60);
    Input::Feed({.kind = InputEvent::Back});
    Frames(60);
    // The references turn false once a panel is destroyed, so what the back key has already closed
    // isn't closed again.
    if (panel) manager.CloseUI(panel.Get());  // one that must be answered
    if (below) manager.CloseUI(below.Get());
    Frames(60);
    EXPECT_FALSE(panel);
    EXPECT_EQ(Errors(), 0);
  }
}

TEST_F(ShippedTemplatesTest, FingersHitWhatCanBePressed) {
  for (const std::string& path : PanelPaths()) {
    const Opened opened(path);
    if (!opened.panel) continue;  // it closes by itself
    for (const Selectable* control : opened.panel->Owner()->GetAllInChildren<Selectable>()) {
      if (!control->IsInteractable()) continue;
      Vector2 largest;
      for (const Graphic* part : control->Owner()->GetAllInChildren<Graphic>())
        if (part->takesInput) {
          const Vector2 size = part->Owner()->Rect()->Size();
          // Width and height are taken separately over the parts that take input: parts of 120 x
          // 40 and 50 x 110 count as 120 x 110.
          largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
        }
      EXPECT_TRUE(largest.x >= 103 && largest.y >= 103)
          << control->Owner()->Path() << " answers on " << largest.x << " x " << largest.y;
    }
  }
}

TEST_F(ShippedTemplatesTest, TextsStayInTheirBoxes) {
  for (const Vector2 screen : {Vector2{720, 1560}, Vector2{720, 1280}, Vector2{1200, 1600}}) {
    Screen::SetSize(screen);
    for (const GameLanguage language : AllOf<GameLanguage>()) {
      // Has to come before the panels are opened, so that they fill in their texts in this
      // language.
      GameMultilingualModule::SetCurrentLanguage(language);
      for (const std::string& path : PanelPaths()) {
        const Opened opened(path);
        if (!opened.panel) continue;
        CheckTexts(*opened.panel, screen, language);
      }
    }
  }
}

TEST_F(ShippedTemplatesTest, CommonPopupsHaveRoomForTheWordsOfEachEvent) {
  const Vector2 screen(720, 1280);
  Screen::SetSize(screen);
  for (const GameLanguage language : AllOf<GameLanguage>()) {
    GameMultilingualModule::SetCurrentLanguage(language);
    for (const TimedEvent& event : Registry<TimedEvent>::All()) {
      const auto* const module = dynamic_cast<CurrencyEventModule*>(&event.control());
      // Events run by another kind of module don't have these popups and are skipped.
      if (!module) continue;
      // A scene sets just the field under test. ProgressPopup comes twice because its info line
      // shows two different texts, and both need room.
      const std::pair<const char*, EventScene> scenes[] = {
          {"ShopPopup", {.title = module->TextOf("Shop_Title")}},
          {"ExchangePopup", {.info = module->TextOf("Exchange_Des")}},
          {"ProgressPopup", {.info = module->TextOf("Progress_Info")}},
          {"ProgressPopup", {.info = module->TextOf("Progress_Done")}}};
      for (const auto& [popup, scene] : scenes) {
        const Opened opened(module->PathOf(popup));
        // The cast gives null for a panel that has closed itself as well as for one of the wrong
        // class, so the ASSERT catches both.
        auto* const panel = dynamic_cast<EventPanel*>(opened.panel.Get());
        ASSERT_TRUE(panel) << module->PathOf(popup);
        panel->ShowScene(scene);
        // A key that has no translation is shown as it is, so a text that still begins with "txt_"
        // tells of a missing entry.
        for (const Text* text : panel->Owner()->GetAllInChildren<Text>())
          EXPECT_FALSE(text->text.starts_with("txt_")) << "there is no text " << text->text;
        CheckTexts(*panel, screen, language);
      }
    }
  }
}

}  // namespace
