// The panel for maintainers: its rows, its tabs, and the calendar that it moves.
#include "game/debug/debug_layer.h"

#include "engine/device/window.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/style.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/settings.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/debug/debug_layer_date_time.h"
#include "game/debug/debug_layer_fields.h"
#include "tests/game/ui/ui_test.h"
#include "tests/source_folder.h"

namespace {

// Tests add their rows to the static DebugLayer::Config() first and open the panel afterwards. The
// destructor forgets that config, or the rows would turn up in the next test's panel.
class DebugLayerTest : public UITest {
 protected:
  DebugLayerTest() {
    GameFolders().readOnly = SourceFile("/build/content");
    Style::Load(GameFolders().readOnly + "/style/style.json");
    Options().isDebug = true;
  }
  ~DebugLayerTest() override { DebugLayer::ForgetConfig(); }

  // Lets three frames pass so that the rows exist before a test looks for them. The reference is
  // good only while the panel is open.
  SceneObject& OpenPanel() {
    const Ref<DebugLayer> panel = DebugLayer::Create();
    Frames(3);
    return *panel->Owner();
  }
  // Calls the click handler directly, without any pointer input, and then runs a frame for the
  // panel to follow.
  static void Press(SceneObject& panel, const std::string& name) {
    panel.Find(name)->GetInChildren<Button>()->onClick();
    Frames(1);
  }
  // Gives the number of widgets in each visible line of a row, from top to bottom; children
  // without a horizontal layout, such as a text, are left out.
  static std::vector<std::size_t> Lines(const DebugLayerChildLayer& row) {
    std::vector<std::size_t> lines;
    for (const Ref<SceneObject>& child : row.Owner()->Children())
      if (child->IsActive() && child->Get<HorizontalLayout>()) lines.push_back(child->Children().size());
    return lines;
  }
};

TEST(DebugLayerConfig, KeepsTabsOnceAndSortsRows) {
  DebugLayerConfig config;
  // GetTabData only looks a tab up, while GetTab makes it on first use and returns the same one
  // from then on.
  EXPECT_FALSE(config.GetTabData("Home"));
  EXPECT_EQ(config.GetTab("Home"), config.GetTab("Home"));
  EXPECT_EQ(config.tabList.size(), 1u);
  for (const auto& [name, order] : {std::pair{"a", 0}, {"b", 1}, {"c", 0}, {"d", 2}})
    config.AddDefaultPrefabs(name)->order = order;
  std::string names;
  for (const Ref<DebugLayer2PrefabsData>& row : config.GetSortList()) names += row->name;
  // A higher order comes first, and equal orders keep the sequence in which they were added: d
  // (2), b (1), then a and c (0).
  EXPECT_EQ(names, "dbac");
  // A null slider must not leave an empty row behind.
  config.AddSlider(nullptr);
  EXPECT_EQ(config.prefabsList.size(), 4u);
}

TEST_F(DebugLayerTest, LaysOutThreeWidgetsToALine) {
  DebugLayer2PrefabsData* seven = DebugLayer::Config().AddDefaultPrefabs("Seven");
  for (int i = 0; i < 7; ++i) seven->AddButton("button", [] {});
  DebugLayer::Config().AddDefaultPrefabs("Mixed", [](DebugLayerChildLayer& row) {
    row.AddButton("one", [] {});
    row.AddText("a line of text");
    for (const char* name : {"two", "three", "four"}) row.AddButton(name, [] {});
  });
  // The answer is false when the panel opens, so no row is built and only two are found.
  DebugLayer::Config().AddDefaultPrefabs("Absent")->ActiveFunc = [] { return false; };
  const std::vector<DebugLayerChildLayer*> rows = OpenPanel().GetAllInChildren<DebugLayerChildLayer>();
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(Lines(*rows[0]), (std::vector<std::size_t>{3, 3, 1}));
  // The text breaks the line but isn't counted, and the count of three runs on across it: "one"
  // stands alone, "two" and "three" complete the three, and "four" opens a new line.
  EXPECT_EQ(Lines(*rows[1]), (std::vector<std::size_t>{1, 2, 1}));
}

TEST_F(DebugLayerTest, BuildsATabWhenItIsFirstShown) {
  int built = 0, pressed = 0;
  // Rows added without naming a tab go to the one called "Main", which is shown first.
  DebugLayer::Config().AddDefaultPrefabs("System")->AddButton("first", [] {});
  DebugLayerConfig* home = DebugLayer::Config().GetTab("Home");
  home->AddDefaultPrefabs("Row", [&](DebugLayerChildLayer&) { ++built; })->AddButton("act", [&] {
    ++pressed;
    // The panel is closed from inside the click of one of its own buttons, which has to survive
    // that.
    DebugLayer::Close();
  });
  SceneObject& panel = OpenPanel();
  EXPECT_EQ(built, 0);
  Press(panel, "Home");
  // A tab that isn't shown is only switched off: its row is still found, but inactive.
  EXPECT_FALSE(panel.Find("first")->IsActive());
  Press(panel, "Main");
  EXPECT_TRUE(panel.Find("first")->IsActive());
  Press(panel, "Home");
  // Showing the tab a second time uses the row built the first time.
  EXPECT_EQ(built, 1);
  Press(panel, "act");
  EXPECT_EQ(pressed, 1);
  EXPECT_FALSE(DebugLayer::Current());
  EXPECT_TRUE(DebugLayer::Create());
}

TEST_F(DebugLayerTest, ARowOfChoicesKeepsOneOn) {
  std::string chosen = "b";
  DebugLayer2PrefabsData* row = DebugLayer::Config().AddDefaultPrefabs("Choice");
  for (const char* name : {"a", "b", "c"}) {
    // The toggle holds no choice of its own: the first function reads it from chosen, the second
    // writes it there.
    const auto choice = MakeRef<DebugLayerToggleData>(
        name, [&chosen, name] { return chosen == name; },
        [&chosen, name](bool isOn) {
          // A toggle going off must not write, or it could undo the choice just made.
          if (isOn) chosen = name;
        });
    choice->toggleButtonType = DebugLayerButtonType::ToggleButton;
    // The common root makes the three one group, so that lighting "c" puts out "b".
    choice->toggleRoot = row;
    row->AddToggle({choice});
  }
  SceneObject& panel = OpenPanel();
  // Joins the names of all lit toggles; two lit at once would show up as "bc".
  const auto lit = [&] {
    std::string names;
    for (const DebugLayerToggle* toggle : panel.GetAllInChildren<DebugLayerToggle>())
      if (toggle->IsOn()) names += toggle->buttonData->name;
    return names;
  };
  EXPECT_EQ(lit(), "b");
  Press(panel, "c");
  EXPECT_EQ(chosen, "c");
  EXPECT_EQ(lit(), "c");
}

TEST_F(DebugLayerTest, ASliderReachesFromItsStart) {
  float reported = 0;
  const auto data =
      MakeRef<DebugLayerSliderData>("Frames", [] { return 60.0f; }, [&](float value) { reported = value; });
  // The range is a start and a length, not two ends: 60 stands at (60 - 30) / 90 = 1/3, and the
  // far end is 30 + 90 = 120.
  data->range = {30, 90};
  DebugLayer::Config().AddSlider(data);
  Slider& slider = *OpenPanel().GetInChildren<DebugLayerSlider>()->slider;
  EXPECT_FLOAT_EQ(slider.value, 1 / 3.0f);
  slider.SetValue(1);
  EXPECT_FLOAT_EQ(reported, 120);
}

TEST_F(DebugLayerTest, OnlyAGoodDateMovesTheCalendar) {
  int moved = 0;
  DebugLayerDateTime::OnTimeUpdateAction().Add(&manager, [&] { ++moved; });
  DebugLayer::Config().Add("", "DebugLayer_DateTime");
  DebugLayerDateTime* row = OpenPanel().GetInChildren<DebugLayerDateTime>();
  // Fields count from the year: 0 is the year, 1 the month, 2 the day, 3 the hour. The last year
  // has too many digits for an int and is answered like a text.
  const struct {
    int field;
    const char *text, *answer;
  } wrong[] = {{1, "x", "ERROR : please input a number"},
               {1, "13", "ERROR : please input a valid date and time"},
               {3, "24", "ERROR : please input a valid date and time"},
               {0, "2126", "ERROR : the calendar moves by 68 years at most"},
               {0, "99999999999", "ERROR : please input a number"}};
  for (const auto& input : wrong) {
    InputField& field = *row->m_TextDates[static_cast<std::size_t>(input.field)];
    const std::string before = field.Value();
    field.SetValueWithoutNotice(input.text);
    row->SetDateOffset();
    EXPECT_EQ(row->m_TextInfo->text, input.answer) << input.text;
    // Puts the good value back, so that each round has just one wrong field.
    field.SetValueWithoutNotice(before);
    EXPECT_EQ(GameGlobalUtil::Now(), now);
  }
  EXPECT_EQ(moved, 0);
  // Spaces and a leading zero are accepted. The test's calendar starts on the first of a month, so
  // day 3 moves it by two days.
  row->m_TextDates[2]->SetValueWithoutNotice(" 03 ");
  row->SetDateOffset();
  EXPECT_EQ(moved, 1);
  EXPECT_EQ(GameGlobalUtil::Now(), now.AddDays(2));
  EXPECT_FALSE(DebugLayer::Current());
  // The offset counts only while the debug settings are enabled; switching them off brings the
  // real time back.
  DebugSettings::Instance().isEnabled = false;  // as it ships
  EXPECT_EQ(GameGlobalUtil::Now(), now);
}

TEST_F(DebugLayerTest, TakesNothingForASavedGameThatIsNone) {
  // Runs the one start step that adds the import button, without starting the whole game.
  GameEntry::RunStep("DebugDataMigration.AddDebugLayer");
  SceneObject& panel = OpenPanel();
  // Blank text, text that isn't JSON, and JSON that holds no saved game each get an answer of
  // their own; a version alone doesn't make a saved game.
  for (const auto& [text, answer] : {std::pair{" ", "Error: null"},
                                     {"null", "Error: format"},
                                     {"{", "Error: Exception"},
                                     {"{}", "Error: format"},
                                     {R"({"version":4300})", "Error: format"}}) {
    Window::SetClipboardText(text);
    Press(panel, "Import from Clipboard");
    EXPECT_EQ(panel.Find("Import from Clipboard")->GetInChildren<DebugLayerButton>()->Text(), answer) << text;
  }
}

}  // namespace
