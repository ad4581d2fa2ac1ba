// FTUEUI: what guides show over everything: the hand that says where to press, what the player's own figure has to say, and
// the dark around what she speaks of. Where the hand points nothing is dark: there is a client to look at.
//
//   co_await screen.Say("txt_FTUE_Step02_002", "DressView/wishes");   // a tap goes on
//   co_await screen.Say("txt_FTUE_Step02_003", "DressView/wishes", screen.Piece("shirt_0012_01"));   // from the one to the other
//   co_await screen.Point("DressView/buy");                           // ends when it was pressed
//   co_await screen.Expect("DressView/Shoes");                        // the same, but she knows how
//
// Things are named by their paths, as in scripts (docs/driving.md), and come into sight if they lie in a list. Whatever
// doesn't come within some seconds is passed over, and what goes while she hears of it ends the step: no guide may lock the
// game. A step also ends with what she was to learn, by whatever way she got there: where there are several, HelpUntil and
// Lead ask for the end, and for the next thing on the way.
#pragma once
#include <functional>
#include <optional>

#include "engine/base/task.h"
#include "game/core/start/game_state.h"
#include "game/tutorial/read_words.h"
#include "game/ui/panels/ui_panel.h"

class DialogText;
class GuideLine;
class Picture2D;

struct GuideLeft {};   // she went elsewhere: what is left of the guide makes no sense any more
struct GuideLater {};  // it isn't over: it begins anew when its moment returns

enum class Voice { Player, Client };  // the client stands beside her words already

class FTUEUI : public UIPanel {
 public:
  Ref<SceneObject> dark;  // the four sides of the hole, and its soft edge
  Ref<SceneObject> above, below, before, after, edge, roundEdge;
  Ref<SceneObject> hand, bubble, rootContinue;
  Ref<DialogText> words;
  Ref<Picture2D> speaker;
  Ref<GuideLine> line;      // of dots
  Ref<SceneObject> remark;  // over the player's head

  Task<> Say(std::string key, std::string target = {}, std::string other = {});
  Task<> Point(std::string target, std::string key = {}, Voice voice = Voice::Player);
  // She has done this before, and is free: the hand comes only when she rests.
  Task<> Expect(std::string target, std::string key = {});
  Task<> Remark(std::string key);                            // she says it in passing: no tap is needed
  Task<bool> Until(std::string target, float seconds = 15);  // false: it didn't come
  Task<> UntilGone(std::string target);
  // She is free meanwhile. Whenever she has rested for a while, the hand shows where to go on.
  Task<> HelpUntil(std::function<bool()> isOver, std::function<std::string()> next, std::string key = {});
  // The hand leads her all the way, from one thing to the next.
  Task<> Lead(std::function<bool()> isOver, std::function<std::string()> next);
  // From now on all steps belong to this place. Once she has left it the guide ends, by GuideLeft.
  void StayIn(GameStateType place) { place_ = place; }
  // The same for a panel or page. Once that closes the guide steps back, by GuideLater. Null: it has closed already.
  void StayOn(Ref<SceneObject> page) { page_ = std::move(page); }
  void StayAnywhere() {
    place_ = GameStateType::None;
    page_.reset();
  }
  std::optional<ReadWords> read;  // what is in there isn't said again
  bool HasTheWord() const { return dark->IsActiveSelf() || bubble->IsActiveSelf(); }
  // She wants no more of this: whatever the guide still has to show ends at once.
  void Leave();
  // Where a piece lies in the list of the dress-up, or else the first one.
  static std::string Piece(std::string_view id);
  static Task<> TurnToThing(std::string path);  // its list shows it, if it is a piece further down
  static SceneObject* FindThing(const std::string& path);  // such a piece too; null when it doesn't show
  bool ClosesForGood() const override { return true; }     // each guide has a screen of its own
  COMPONENT(UIPanel, dark, above, below, before, after, edge, roundEdge, hand, bubble, rootContinue, words,
            speaker, line, remark)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnLateUpdate() override;
  bool OnBackButtonPress() override { return true; }  // nothing behind a guide is left by the key

 private:
  bool IsSpeaking() const { return dark->IsActiveSelf(); }  // and nobody else hears the back key
  bool IsOver() const { return isLeft_ || IsDying() || IsElsewhere(); }
  bool HasPageGone() const;
  bool IsElsewhere() const;
  void CheckPlace();  // throws when she has left it
  Task<> ComeIntoSight(std::string target);
  Task<> PointUntil(std::string target, std::function<bool()> isOver, std::string key = {},
                    Voice voice = Voice::Player);
  void Show(SceneObject* target, bool isRound);
  void Speak(const std::string& key, Voice voice = Voice::Player);
  void Clear();
  void PlaceHole();
  void PlaceHand(const Rect& thing);
  std::optional<std::pair<float, float>> WordsOf(const SceneObject& thing) const;
  void StepAside();
  void Lift(SceneObject& thing);  // above the dark, out of reach
  void Lower();

  Ref<SceneObject> target_, lifted_;
  std::string spokenOf_;  // the target's path: its list may make it anew, or move it to another cell
  float missing_ = 0;     // for how long it has been gone
  GameStateType place_ = GameStateType::None;  // none: anywhere
  std::optional<Ref<SceneObject>> page_;       // the same
  bool isRound_ = false, isPointing_ = false, hasWords_ = false, isLeft_ = false;
  float urge_ = 0;     // the hand is larger for a moment when she touches something else
  float covered_ = 0;  // for how long the target can't be touched
  double lastLook_ = 0;
};
