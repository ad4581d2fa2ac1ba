/*
 * Drives the confirm popup, the no-internet popup, the queued tips and the tip bubble from small
 * templates written in code, and checks what is shown and what the asker gets back. The fixture
 * registers panels and clips before a test body runs; the tests then open something, let frames
 * pass and compare. Effects and delays move on with Frames, so the frame counts have to fit the
 * lengths written in the templates, and a changed length means counting again.
 */
#include "engine/ui/text.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/confirm_popup.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/panels/no_internet_popup.h"
#include "game/ui/panels/normal_tips.h"
#include "tests/game/ui/ui_test.h"

namespace {

class PopupTest : public UITest {
 protected:
  PopupTest() {
    AddPanel("ConfirmPopup", "ConfirmPopup", R"(_layerName="PopupLayer")",
             R"(<component type="ScalePanelEffect" _mScaleTime="0.1"/>)");
    AddPanel("NoInternetPopup", "NoInternetPopup", "", R"(<Text name="m_Title" text="?"/><Text name="m_Info"/>
      <QzButton name="closeBtn"/><QzButton name="okBtn"/><Button name="maskBtn"/>)");
    Files::Write(folder + "/animations/tip.xml",
                 R"(<Animations><Clip name="show" length="0.1"/><Clip name="hide" length="0.1"/>
      <Clip name="putchaseTip_hide" length="0.1"/></Animations>)");
    AddPanel("NormalTips", "NormalTipsPanel", "",
             R"(<DressupPurchaseTip name="_tips"><component type="Animator" controller="tip"/>
      <Text name="_text"/></DressupPurchaseTip>)");
  }
  // An empty string stands both for a panel that is gone and for one whose tip object is switched
  // off, so a test that must tell the two apart has to ask the manager as well.
  std::string ShownTip() const {
    auto* panel = manager.GetUIByType<NormalTipsPanel>();
    return panel && panel->_tips->Owner()->IsActive() ? panel->_text->text : "";
  }
  // The finger goes down and up in separate frames, so a touch uses up two frames of whatever
  // delay is being measured.
  static void Touch() {
    Input::Feed({InputEvent::FingerDown, 0, {5, 5}});
    Frames(1);
    Input::Feed({InputEvent::FingerUp, 0, {5, 5}});
    Frames(1);
  }
};

TEST_F(PopupTest, AQuestionEndsWithItsAnswer) {
  const Ref<ConfirmPopup> popup = ConfirmPopup::OpenAsync().Result();
  const Task<ConfirmPopupResult> result = popup->GetResultAsync();
  // The scale effect of 0.1 s has not run yet, so this click must be dropped and not kept for
  // later: ten frames on, the task is still open.
  popup->OnConfirmButtonClicked();  // it has not fully appeared
  Frames(10);
  EXPECT_FALSE(result.IsDone());
  // A question can't be left with the back key; the popup stays until a button answers it.
  PressBack();
  EXPECT_FALSE(popup->InHide());
  popup->OnConfirmButtonClicked();
  Frames(1);
  EXPECT_EQ(result.Result(), ConfirmPopupResult::Confirm);
}

TEST_F(PopupTest, AQuestionAskedAgainWantsANewAnswer) {
  const Ref<ConfirmPopup> popup = ConfirmPopup::OpenAsync().Result();
  Frames(10);
  popup->OnConfirmButtonClicked();
  Frames(2);
  // The first question was already answered with Confirm. The new task must not start out finished
  // with that old result.
  const Task<ConfirmPopupResult> second = ConfirmPopup::OpenAsync().Result()->GetResultAsync();
  Frames(10);
  EXPECT_FALSE(second.IsDone());
  // The button is pressed through the reference from the first opening, and its answer has to
  // arrive at the second task.
  popup->OnCancelButtonClicked();
  Frames(1);
  EXPECT_EQ(second.Result(), ConfirmPopupResult::Cancel);
}

// Whoever asked must not wait for ever.
TEST_F(PopupTest, AQuestionThatGoesAwayIsClosed) {
  // Three ways to lose the popup without a button: its layer is cleared, it is closed without its
  // hide effect, or its object is destroyed directly. Lambdas without captures turn into plain
  // function pointers, so they fit in one array.
  void (*const ways[])(UIManager&, ConfirmPopup&) = {
      [](UIManager& manager, ConfirmPopup&) { manager.CloseAllUIByLayer("PopupLayer"); },
      [](UIManager& manager, ConfirmPopup& popup) { manager.CloseUIWithoutPlayHide(&popup); },
      [](UIManager&, ConfirmPopup& popup) { popup.Owner()->Destroy(); }};
  for (const auto& way : ways) {
    const Ref<ConfirmPopup> popup = ConfirmPopup::OpenAsync().Result();
    const Task<ConfirmPopupResult> result = popup->GetResultAsync();
    Frames(10);
    way(manager, *popup);
    Frames(20);
    // Stops the test here if the task is still open, before its result is read.
    ASSERT_TRUE(result.IsDone());
    EXPECT_EQ(result.Result(), ConfirmPopupResult::Close);
  }
}

TEST_F(PopupTest, NoInternetCallsBackOnce) {
  int calls = 0;
  NoInternetPopup* popup = nullptr;
  const auto open = [&] {
    // The first callback counts how often the popup reports back, the second hands over the panel.
    // The pointer is a raw one, so after a close it must not be used until the next open() has set
    // it again.
    NoInternetPopup::Create([&] { ++calls; }, [&](NoInternetPopup* made) { popup = made; });
  };
  open();
  EXPECT_EQ(popup->m_Title->text, "txt_Purchase_Failed_NoInternet_002");
  // An empty title leaves the old one in place while the info text is replaced, hence the joined
  // string below.
  popup->SetTitle("", "lost");
  EXPECT_EQ(popup->m_Title->text + popup->m_Info->text, "txt_Purchase_Failed_NoInternet_002lost");
  PressBack();
  EXPECT_EQ(calls, 1);
  open();
  // A tap on the mask counts like the back key: one more call, which makes two over both popups.
  popup->maskBtn->onClick();
  EXPECT_EQ(calls, 2);
}

TEST_F(PopupTest, TipsComeOneAfterAnother) {
  NormalTipsControl& tips = NormalTipsControl::Instance();
  tips.EnqueueMessage({.info = "a"});
  // The first "b" has its own short delay and the second takes the default, so the queue holds two
  // messages with the same text.
  tips.EnqueueMessage({.info = "b", .delayTime = 0.5f});
  tips.EnqueueMessage({.info = "b"});
  tips.EnqueueMessage({.info = "c"});
  EXPECT_EQ(ShownTip(), "a");
  // The default delay ends somewhere between 110 and 135 frames: "a" is still there at the first
  // check and "b" has followed by the second.
  Frames(110);
  EXPECT_EQ(ShownTip(), "a");
  Frames(25);
  EXPECT_EQ(ShownTip(), "b");
  // Removes by text and leaves the "b" on the screen alone. If the waiting "b" stayed in the
  // queue, it would come up after the touch instead of "c".
  tips.DequeueMessage({.info = "b"});  // those that still wait
  Touch();
  Frames(10);
  EXPECT_EQ(ShownTip(), "c");
  Touch();
  Frames(10);
  EXPECT_FALSE(manager.GetUIByType<NormalTipsPanel>());
}

TEST_F(PopupTest, ATipThatComesWhileThePanelClosesIsShown) {
  // Replaces the template from the fixture by one with a hide effect of 0.2 s. Without it there
  // would be no stretch of time in which the panel is closing and a new tip can arrive.
  AddPanel("NormalTips", "NormalTipsPanel", "", R"(<component type="ScalePanelEffect" _mScaleTime="0.2"/>
    <DressupPurchaseTip name="_tips"><component type="Animator" controller="tip"/><Text name="_text"/></DressupPurchaseTip>)");
  NormalTipsControl& tips = NormalTipsControl::Instance();
  tips.EnqueueMessage({.info = "a"});
  Touch();
  Frames(10);
  ASSERT_TRUE(manager.GetUIByType<NormalTipsPanel>()->InHide());
  tips.EnqueueMessage({.info = "b"});
  Frames(20);
  EXPECT_EQ(ShownTip(), "b");
}

TEST_F(PopupTest, ABubbleAtTheEdgeStaysOnTheScreen) {
  // The pivot lies 0.14 x 480 = 67.2 from the right edge and the middle of the tail 67 from it, so
  // the two are 0.2 apart, which the tolerance of 1 below allows.
  AddTemplate("ui/GameTipView",
              R"(<Object anchor="top" pivot="0.86, 0" size="480, 100"><component type="GameTipView"/>
    <Text name="textTip"/><Object name="tail" anchor="bottomRight" pivot="0.5, 1" offset="-67, 0" size="44, 24"/></Object>)");
  const Ref<RectTransform> thing =
      SceneObject::Create("thing", manager.UIRoot()->Owner())->Add<RectTransform>();
  const Ref<GameTipView> tip = GameTipView::Create(thing->Owner());
  // Left, middle and right, then left again, so that a shift made for one edge can't linger at the
  // next place. When the bubble is pushed inwards, its tail has to move against it to keep
  // pointing at the thing.
  for (const float place : {-400.0f, 0.0f, 420.0f, -400.0f}) {
    thing->anchoredPosition.x = place;
    tip->Show();
    const Rect bounds = tip->Owner()->Rect()->WorldBounds();
    EXPECT_TRUE(bounds.x >= 23 && bounds.Right() <= 863) << place;
    EXPECT_NEAR(tip->tail->WorldBounds().Center().x, thing->WorldBounds().Center().x, 1) << place;
  }
}

TEST_F(PopupTest, ABubbleGoesWithATapOrInTime) {
  AddTemplate("ui/GameTipView",
              R"(<Object active="false"><component type="GameTipView" autoHideEnable="true" addHeight="20"/>
    <Object name="backgroundTrans" size="300, 10"/><Text name="textTip" size="300, 10"/></Object>)");
  std::string told;
  // The handler holds a reference to a local string, so it has to be removed by this id before the
  // test ends.
  const unsigned id =
      GameAnalytics::OnEvent().Add([&](const std::string& name, const GameAnalytics::Parameters& values) {
        told += name + ":" + values.at("tip_message").Text() + " ";
      });
  const Ref<GameTipView> tip = GameTipView::Create(manager.UIRoot()->Owner());
  tip->SetTipData(GameTipInfoData::FromTextKey("txt_No").SetSendEnable(true));
  EXPECT_FLOAT_EQ(tip->backgroundTrans->Height(), 100);  // never smaller
  tip->Show();
  Frames(1);
  Touch();
  EXPECT_FALSE(tip->InShow() || tip->Owner()->IsActive());
  // Text set this way is shown without being reported, which is why the events collected below
  // hold just the first tip.
  tip->SetText("other");
  tip->Show();
  // Nobody taps this time. The bubble is still up after 170 frames and has gone by itself after
  // 190.
  Frames(170);
  EXPECT_TRUE(tip->InShow());
  Frames(20);
  EXPECT_FALSE(tip->InShow());
  EXPECT_EQ(told, "ingame_error_message:txt_No ");
  GameAnalytics::OnEvent().Remove(id);
}

}  // namespace
