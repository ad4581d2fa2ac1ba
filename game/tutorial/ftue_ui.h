// FTUEUI: what guides show over everything: the hand that says where to press, what the player's own figure has to say, and
// the dark around what she speaks of. Where the hand points nothing is dark: there is a client to look at.
//
//   co_await screen.Say("txt_FTUE_Step02_002", "DressView/wishes");   // a tap goes on
//   co_await screen.Say("txt_FTUE_Step02_003", "DressView/wishes", screen.Piece("shirt_0012_01"));   // from the one to the other
//   co_await screen.Point("DressView/buy");                           // ends when it was pressed
//   co_await screen.Expect("DressView/Shoes");                        // the same, but she knows how
//
// Things are named by their paths, as in scripts (docs/driving.md). Whatever doesn't come within some seconds is passed
// over: no guide may lock the game.
#pragma once
#include <functional>
#include <optional>

#include "engine/base/task.h"
#include "game/core/start/game_state.h"
#include "game/ui/panels/ui_panel.h"

class DialogText;
class GuideLine;
class Picture2D;

struct GuideLeft {};   // she went elsewhere: what is left of the guide makes no sense there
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
  Task<> HelpUntil(std::function<bool()> isOver, std::function<std::string()> next);
  // From now on all steps belong to this place. The first one after she has left it ends the guide by GuideLeft.
  void StayIn(GameStateType place) { place_ = place; }
  // She wants no more of this: whatever the guide still has to show ends at once.
  void Leave();
  // Where a piece lies in the list of the dress-up, or else the first one.
  static std::string Piece(std::string_view id);
  static SceneObject* FindThing(const std::string& path);  // such a piece too; null when it doesn't show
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
  bool IsElsewhere() const;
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
  std::string piece_;                          // the target, while its list may move it to another cell
  GameStateType place_ = GameStateType::None;  // none: anywhere
  bool isRound_ = false, isPointing_ = false, isLeft_ = false;
  float urge_ = 0;     // the hand is larger for a moment when she touches something else
  float covered_ = 0;  // for how long the target can't be touched
};
