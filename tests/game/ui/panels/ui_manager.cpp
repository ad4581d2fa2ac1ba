/*
 * Checks how panels are opened, sorted, closed and given the back key, along with the events that
 * go out on the way. A recording panel writes its steps into one shared string, and the tests take
 * that string and compare it as a whole, so the order of calls is checked and not just their
 * presence. Panels without an effect finish showing and closing within the call; those with a
 * scale effect need frames, and that gap is used to open, close or press again halfway. Handlers
 * put into global services are taken out at the end of their test, since they refer to its locals.
 */
#include "game/ui/panels/ui_manager.h"

#include "engine/base/type_info.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/global_event.h"
#include "tests/game/ui/ui_test.h"

static std::string life;  // what panels and callbacks did

// Writes a word for each step of its life. OnShow writes before it calls the base, so "show"
// stands ahead of "shown" even when the base finishes showing inside that call.
class TestPanel : public UIPanel {
 public:
  void OnInit(const std::string& name) override { UIPanel::OnInit(name), life += "init "; }
  void AddUIEventListener() override { life += "bind "; }
  void OnShow(const Arguments& args) override {
    life += "show" + args.Get<std::string>(0) + " ";
    UIPanel::OnShow(args);
  }
  void RemoveUIEventListener() override { life += "unbind "; }
  void OnDispose() override { UIPanel::OnDispose(), life += "dispose "; }
  COMPONENT(UIPanel)

 protected:
  void OnPlayShowEnd() override { UIPanel::OnPlayShowEnd(), life += "shown "; }
  bool OnBackButtonPress() override {
    // Returning true marks the key as used, so panels further down don't see it.
    ClosePanel();
    return true;
  }
};
// The templates ask for this class by its name, which needs the registration.
REGISTER_TYPE(TestPanel)

namespace {

class UIManagerTest : public UITest {
 protected:
  // The string is shared by the whole program, so leftovers of an earlier test are thrown away
  // first.
  UIManagerTest() { life.clear(); }
  // Hands out the record and empties it in one step, so that each comparison covers just what
  // happened since the last one.
  static std::string Take() { return std::exchange(life, {}); }
  static int OrderOf(const Ref<UIPanel>& panel) { return panel->PanelCanvas()->order; }
  const std::string popup = AddPanel("A", "TestPanel", R"(_layerName="PopupLayer")");
  const std::string scaled = AddPanel("S", "TestPanel", R"(_layerName="PopupLayer")",
                                      R"(<component type="ScalePanelEffect" _mScaleTime="0.2"/>)");
};

TEST_F(UIManagerTest, RunsTheLifeOfAPanelInOrder) {
  const Ref<UIPanel> panel = Open(popup, Arguments("1"));
  panel->OnCloseAction.Add([](UIPanel*) { life += "closed "; });
  panel->OnCloseAutoAction = [] { life += "auto "; };
  // Registered with the manager for this one panel, unlike the two above, which sit on the panel
  // itself. The expected string below shows that it runs after the panel has been disposed.
  manager.OnPanelCloseAction.Add(panel.Get(), [] { life += "gone "; });
  EXPECT_EQ(Take(), "init bind show1 shown ");
  EXPECT_EQ(Open(popup, Arguments("2")), panel);  // the same panel again
  // A second opening shows the panel with new arguments but doesn't initialise or bind it again;
  // double binding would make its buttons act twice.
  EXPECT_EQ(Take(), "show2 shown ");

  manager.CloseUI(popup, [] { life += "callback "; });
  EXPECT_EQ(Take(), "closed unbind dispose gone callback auto ");
  EXPECT_FALSE(manager.GetUI(popup));
  // A closed panel is forgotten at once, so opening builds a new one, while the old object goes
  // with the next frame.
  EXPECT_NE(Open(popup), panel);
  Frames(1);
  EXPECT_FALSE(panel);
}

TEST_F(UIManagerTest, KeepsAPanelUntilItsEffectHasPlayed) {
  const Ref<UIPanel> panel = Open(scaled);
  EXPECT_FALSE(panel->isShowEnd());
  Frames(15);
  EXPECT_TRUE(panel->isShowEnd());
  int closed = 0;
  manager.CloseUI(panel.Get(), [&] { ++closed; });
  // The second call must neither start the hide again nor run its callback: the count ends at 1,
  // not 2.
  manager.CloseUI(panel.Get(), [&] { ++closed; });  // it is closing already
  // For the manager the panel is gone as soon as closing begins, though its object lives until the
  // effect of 0.2 s has played: still there after 5 frames, gone after 15.
  EXPECT_FALSE(panel->IsAvailable());
  EXPECT_FALSE(manager.HasPopup());
  Frames(5);
  EXPECT_TRUE(panel);
  Frames(10);
  EXPECT_FALSE(panel);
  EXPECT_EQ(closed, 1);
}

TEST_F(UIManagerTest, KeepsAPanelThatIsOpenedWhileItCloses) {
  const Ref<UIPanel> panel = Open(scaled);
  Frames(15);
  panel->ClosePanel();
  Frames(3);
  EXPECT_EQ(Open(scaled), panel);
  // Long enough for the interrupted hide to have ended. If it were still pending, it would destroy
  // the panel or leave it at a smaller scale than 1.
  Frames(30);
  EXPECT_TRUE(panel);
  EXPECT_TRUE(panel->IsAvailable());
  EXPECT_FLOAT_EQ(panel->Owner()->LocalScale().x, 1);
}

// Opens up the protected answer and its task so that the test can give the one and watch the
// other.
class Question : public AnsweredPanel<> {
 public:
  Task<bool> End() { return answer_.Task(); }
  void Say(bool answer) { Answer(answer); }
  COMPONENT(UIPanel)
};
REGISTER_TYPE(Question)

TEST_F(UIManagerTest, AsksAnewWhileAQuestionCloses) {
  const std::string path = AddPanel("Q", "Question", R"(_layerName="PopupLayer")",
                                    R"(<component type="ScalePanelEffect" _mScaleTime="0.2"/>)");
  const Ref<Question> first = Open<Question>(path);
  Frames(15);
  first->Say(true);
  Frames(3);
  const Ref<Question> second = Open<Question>(path);
  // A plain panel comes back when it is opened while closing, but here the task is already
  // finished with the first answer, so a new panel has to be made.
  ASSERT_NE(second, first);
  EXPECT_FALSE(second->End().IsDone()) << "the first answer isn't hers";
  Frames(30);
  EXPECT_FALSE(first);
  // Both panels share one path. The end of the first must not remove the entry that by now belongs
  // to the second.
  EXPECT_EQ(manager.GetUI(path), second.Get());
  EXPECT_TRUE(second->IsAvailable());
  second->Say(false);
  EXPECT_FALSE(second->End().Result());
}

TEST_F(UIManagerTest, SortsPanelsByLayerAndAge) {
  const Ref<UIPanel> first = Open(popup);
  // The second popup carries two canvases of its own: "inner" is to be sorted along with the
  // panel, "own" asks to be left alone.
  const Ref<UIPanel> second = Open(
      AddPanel("B", "UIPanel", R"(_layerName="PopupLayer")",
               R"(<Object name="inner"><component type="Canvas" overrideSorting="true" order="2"/></Object>
                                               <Object name="own"><component type="Canvas" overrideSorting="true" order="7"/>
                                                 <component type="UIIgnoreSortSubLayer"/></Object>)"));
  const Ref<UIPanel> top = Open(AddPanel("C", "UIPanel", R"(_layerName="TopLayer")"));
  const Ref<UIPanel> lost = Open(AddPanel("D", "UIPanel", R"(_layerName="Nowhere")"));
  // The popup layer starts at 1000 and each further panel adds 100. The inner canvas gets 1100
  // plus 20 for its order of 2, which makes 1120, while the one with UIIgnoreSortSubLayer keeps
  // its 7.
  EXPECT_EQ(OrderOf(first), 1000);
  EXPECT_EQ(OrderOf(second), 1100);
  EXPECT_EQ(second->Owner()->Find("inner")->Get<Canvas>()->order, 1120);
  EXPECT_EQ(second->Owner()->Find("own")->Get<Canvas>()->order, 7);
  EXPECT_EQ(OrderOf(top), 2000);
  // An unknown layer name isn't an error: the panel goes into the default layer, beneath the
  // others.
  EXPECT_EQ(OrderOf(lost), -1000);
  EXPECT_EQ(lost->Owner()->Parent()->name, "Default");

  // Indexes go on from the highest that is left, and from 0 when all have gone.
  manager.CloseUI(first.Get());
  // The place of the first panel isn't filled again. The highest index left is 1, so the next is
  // 2: 1000 + 2 x 100.
  EXPECT_EQ(OrderOf(Open(popup)), 1200);
  manager.CloseAllUIByLayer("PopupLayer");
  EXPECT_EQ(OrderOf(Open(popup)), 1000);

  manager.SetLayer(manager.GetUI(popup), "TopLayer");
  // The top layer already holds one panel, so the one that moves in gets index 1 there: 2000 +
  // 100.
  EXPECT_EQ(manager.GetUI(popup)->PanelCanvas()->order, 2100);
  EXPECT_EQ(manager.GetUIByLayer("TopLayer").size(), 2u);
}

TEST_F(UIManagerTest, AnswersNoneForWhatIsNoPanel) {
  int loads = 0;
  for (const char* event : {"LoadUIStart", "LoadUIEnd"})
    GlobalEvent::AddEvent(event, &manager, [&](const Arguments&) { ++loads; });
  EXPECT_FALSE(Open("ui/Missing"));
  AddTemplate("ui/Plain", "<Object/>");
  EXPECT_FALSE(Open("ui/Plain"));
  // Two failed openings with a start and an end each. The end has to come after a failure too, or
  // whoever waits for it would hang.
  EXPECT_EQ(loads, 4);
  struct Other : UIPanel {};
  // The type is checked after the panel has been opened, so a wrong one yields none but leaves the
  // panel on the screen.
  EXPECT_FALSE(Open<Other>(popup));
  EXPECT_TRUE(manager.GetUI(popup));  // it opened all the same
  bool called = false;
  manager.CloseUI("ui/Missing", [&] { called = true; });
  // The callback runs even if there is nothing to close, so a caller can build its next step on
  // it.
  EXPECT_TRUE(called);
  for (const char* event : {"LoadUIStart", "LoadUIEnd"}) GlobalEvent::RemoveEvents(event, &manager);
}

TEST_F(UIManagerTest, ClosesWhatShouldGoWithTheScene) {
  // Has no UIPanelParameter, and without one a panel goes with the scene.
  const Ref<UIPanel> goes = Open(popup);
  const Ref<UIPanel> stays = Open(AddPanel(
      "Stays", "UIPanel", "", R"(<component type="UIPanelParameter" autoCloseWhenJumpScene="false"/>)"));
  manager.CloseWhenJumpScene();
  Frames(1);
  EXPECT_FALSE(goes);
  EXPECT_TRUE(stays);
}

TEST_F(UIManagerTest, ClosesAPanelOnceThoughAnotherTakesItAlong) {
  const Ref<UIPanel> parent = Open(AddPanel("P", "UIPanel", R"(_layerName="PopupLayer")")),
                     child = Open(popup);
  // Closing the parent closes the child while the manager is still working through the same layer.
  // The child must survive being met twice.
  parent->OnCloseAction.Add([&](UIPanel*) { manager.CloseUIWithoutPlayHide(child.Get()); });
  Take();
  manager.CloseAllUIByLayer("PopupLayer");
  // The parent is a plain UIPanel and writes nothing, so these words come from the child, once
  // each.
  EXPECT_EQ(Take(), "unbind dispose ");
}

TEST_F(UIManagerTest, GivesTheBackKeyToThePanelShownLast) {
  const Ref<UIPanel> below = Open(popup), above = Open(scaled);
  Frames(1);
  PressBack();
  EXPECT_TRUE(above->InHide());
  EXPECT_FALSE(below->InHide());
  // A panel that is already closing no longer takes the key, so the second press goes on to the
  // one below.
  PressBack();  // while the upper one still plays its effect
  EXPECT_FALSE(below);
  const Ref<UIPanel> deaf = Open(AddPanel("Deaf", "UIPanel"));
  const Ref<UIPanel> hidden = Open(popup);
  hidden->Owner()->SetActive(false);
  PressBack();  // the hidden one lets it pass, the deaf one takes it and does nothing
  EXPECT_TRUE(hidden && deaf);
}

class Home : public Object, public IBackButtonListener {
 public:
  int quits = 0;
  // The count goes up before it is returned, so the result is true from the first press on and the
  // key counts as used.
  bool HandleBackButtonPress() override { return ++quits; }
};

TEST_F(UIManagerTest, TheHomeAnswersTheBackKeyLastThoughItCameLater) {
  const Ref<UIPanel> panel = Open(popup);
  const Ref<Home> home = MakeRef<Home>();
  // Added after the panel, yet asked after it: the first press closes the panel and only the
  // second gets here.
  UIBackService::AddLastListener(home);
  PressBack();
  EXPECT_FALSE(panel);
  EXPECT_EQ(home->quits, 0);
  PressBack();
  EXPECT_EQ(home->quits, 1);
  UIBackService::RemoveListener(home);
}

class Guide : public Object {
 public:
  bool isRunning = true;
  bool IsRunning() const { return isRunning; }
};

TEST_F(UIManagerTest, LetsAGuideSwitchTheBackKeyOff) {
  const Ref<Guide> guide = MakeRef<Guide>();
  // The condition is asked anew at each press, so changing the flag is enough to give the key
  // back.
  UIBackService::AddDisable<&Guide::IsRunning>(guide.Get());
  const Ref<UIPanel> panel = Open(popup);
  PressBack();
  EXPECT_TRUE(panel);
  guide->isRunning = false;
  PressBack();
  EXPECT_FALSE(panel);
  // The guide runs again before it is removed, so the last press proves that the removal works and
  // not just the flag.
  guide->isRunning = true;
  UIBackService::RemoveDisable<&Guide::IsRunning>(guide.Get());
  const Ref<UIPanel> next = Open(popup);
  PressBack();
  EXPECT_FALSE(next);
}

TEST_F(UIManagerTest, TellsAnalyticsHowAPopupWasLeft) {
  std::string told;
  const unsigned id =
      GameAnalytics::OnEvent().Add([&](const std::string& name, const GameAnalytics::Parameters& values) {
        told += name;
        for (const auto& [key, value] : values) told += " " + key + "=" + value.Text();
      });
  const Ref<UIPanel> panel = Open(popup);
  // Has to be set before closing, because the event goes out during the close and the text is
  // compared without a frame in between.
  panel->popupResult = "claim";
  panel->ClosePanel();
  EXPECT_EQ(told, "popup popup_name=A popup_result=claim popup_open_type=auto popup_location=loading scene");
  GameAnalytics::OnEvent().Remove(id);
}

TEST_F(UIManagerTest, HidesTheHomeSceneWhileAPanelAsksForIt) {
  std::string said;
  GlobalEvent::AddEvent("Key_EnvActive", &manager,
                        [&](const Arguments& a) { said += a.Get<bool>(0) ? "on " : "off "; });
  const Ref<UIPanel> panel =
      Open(AddPanel("Full", "UIPanel", "", R"(<component type="EmptyPanelEffect" hideEnv="true"/>)"));
  // Opening sends a single "off", and closing answers it with a single "on".
  EXPECT_EQ(said, "off ");
  manager.CloseUIWithoutPlayHide(panel.Get());
  EXPECT_EQ(said, "off on ");
  GlobalEvent::RemoveEvents("Key_EnvActive", &manager);
}

}  // namespace
