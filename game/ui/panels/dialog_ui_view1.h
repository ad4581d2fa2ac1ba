// DialogUIView1: lines of a conversation, one at a time, each answered with one or two buttons.
#pragma once
#include <vector>

#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;

struct DialogData1 {
  bool isNPC = false;
  std::string dialog;
  std::function<void(bool)> action;  // true: OK
  bool isShowTwoBtn = false;
};

class DialogUIView1 : public UIPanel {
 public:
  Ref<Text> dialog;
  Ref<QzButton> closeBtn, okBtn, cancelBtn;
  Ref<SceneObject> twoBtnParent;  // holds the second button

  static DialogUIView1* Instance();  // the last one shown

  void InitDialogData(std::vector<DialogData1> dialogDatas);
  void ShowDialogView(std::function<void()> callBack);  // the next line; nothing when all are through
  void ShowTestDialogView(bool role, std::function<void()> callBack);  // only if this side speaks it
  const std::optional<DialogData1>& CurDialogData1() const { return current_; }

  void OnShow(const Arguments& args) override;
  void AddUIEventListener() override;
  void RemoveUIEventListener() override;
  COMPONENT(UIPanel, dialog, closeBtn, okBtn, cancelBtn, twoBtnParent)

 private:
  void Accept() { Answer(true); }
  void Refuse() { Answer(false); }
  void Answer(bool isOk);
  void TakeNextLine();

  std::vector<DialogData1> lines_;  // still to come
  std::optional<DialogData1> current_;
  std::function<void()> callBack_;
};
