// DialogPlayControl: two people talk on the stage. Lines type themselves in, a tap goes on, and a choice waits for her.
//
//   const DialogEnd end = co_await DialogPlayControl::Play({.dialogId = mission.preDressup, .rightRole = client});
//   if (end.key == DialogCustomKey::MissionTryAgain) ...
#pragma once
#include "engine/base/task.h"
#include "game/characters/role/role.h"
#include "game/common/dialogue/game_dialog_module.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class SpeechBubble;

struct DialogPrefabData {
  std::string dialogId;
  Ref<Role> leftRole, rightRole;
  std::string leftName, rightName;  // empty: as the line says
  bool canSkip = true;
  bool isAutoPlay = false;  // goes on by itself, choices excepted
};

struct DialogEnd {
  DialogCustomKey key = DialogCustomKey::None;  // of the last choice
  bool isAutoPlay = false;
  int skippedAt = 0, lines = 0;  // the line that she skipped to, and of how many; 0: she heard them out
};

class DialogPlayControl : public UIPanel {
 public:
  Ref<SpeechBubble> bubble;
  Ref<QzButton> buttonNext, buttonSkip, buttonAutoPlay;  // buttonNext: the whole screen

  // Ends at once when there is no such dialogue, and also when the panel goes for another reason.
  static Task<DialogEnd> Play(DialogPrefabData dialog);
  COMPONENT(UIPanel, bubble, buttonNext, buttonSkip, buttonAutoPlay)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Routine PlayLines();
  Routine PlayLine(const DialogConfigData& line, bool isLast);
  void LetSpeak(const DialogConfigData& line);
  std::string NameOf(const DialogConfigData& line) const;
  Role* Speaker() const;
  void GoOn();
  const char* Idle() const;
  void Skip();
  void PlayAlone();

  DialogPrefabData dialog_;
  DialogSideType side_ = DialogSideType::None;         // who speaks
  DialogSideType lastingSide_ = DialogSideType::None;  // who has begun something that lasts
  const char* lasting_ = "";
  const DialogSelectionData* choice_ = nullptr;  // taken for the present line
  bool isLeft_ = false;                          // the present line, by a tap
  double revealedAt_ = 0;                        // by a tap
  bool isSkipping_ = false, hasSkipped_ = false;
  DialogEnd result_;
  TaskSource<DialogEnd> end_;
};
