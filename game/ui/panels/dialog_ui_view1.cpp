/*
 * Works through a queue of lines, one of which is current. InitDialogData fills the queue and
 * takes the first line, and ShowDialogView shows it. An answer tells the line's action and the
 * callback, hides the view and takes the next line, which waits unseen until the caller asks for
 * it.
 */
#include "game/ui/panels/dialog_ui_view1.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DialogUIView1)

static Ref<DialogUIView1>& LastShown() {
  static Ref<DialogUIView1> lastShown;
  return lastShown;
}
DialogUIView1* DialogUIView1::Instance() { return LastShown().Get(); }

void DialogUIView1::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  LastShown() = this;
  // Opening the panel shows no line yet; ShowDialogView switches it on.
  Owner()->SetActive(false);
}

void DialogUIView1::AddUIEventListener() {
  UIPanel::AddUIEventListener();
  okBtn->onClick.Add<&DialogUIView1::Accept>(this);
  closeBtn->onClick.Add<&DialogUIView1::Refuse>(this);
  cancelBtn->onClick.Add<&DialogUIView1::Refuse>(this);
}
void DialogUIView1::RemoveUIEventListener() {
  UIPanel::RemoveUIEventListener();
  okBtn->onClick.Remove<&DialogUIView1::Accept>(this);
  closeBtn->onClick.Remove<&DialogUIView1::Refuse>(this);
  cancelBtn->onClick.Remove<&DialogUIView1::Refuse>(this);
}

void DialogUIView1::InitDialogData(std::vector<DialogData1> dialogDatas) {
  lines_ = std::move(dialogDatas);
  TakeNextLine();
}

void DialogUIView1::TakeNextLine() {
  // Cleared first, so that after the last line current_ is empty and ShowDialogView does nothing.
  current_.reset();
  if (lines_.empty()) return;
  current_ = std::move(lines_.front());
  lines_.erase(lines_.begin());
}

void DialogUIView1::ShowDialogView(std::function<void()> callBack) {
  if (!current_) return;
  Owner()->SetActive(true);
  dialog->SetText(current_->dialog);
  twoBtnParent->SetActive(current_->isShowTwoBtn);
  callBack_ = std::move(callBack);
}

void DialogUIView1::ShowTestDialogView(bool role, std::function<void()> callBack) {
  // When the other side speaks next, nothing is shown and the callback is dropped; the line stays
  // current.
  if (current_ && current_->isNPC == role) ShowDialogView(std::move(callBack));
}

void DialogUIView1::Answer(bool isOk) {
  if (current_ && current_->action) current_->action(isOk);
  // Called through a copy, since the callback may itself set callBack_ anew. The answered line is
  // still current here.
  if (const auto call = callBack_) call();
  Owner()->SetActive(false);
  TakeNextLine();
}
