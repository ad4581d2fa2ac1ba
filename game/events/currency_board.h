// CurrencyBoard: the panel on which an event's currency is spent, or shows what it reaches. While it is open, no run begins or
// ends. A tap on the event opens it (BoardPath of its control).
//
//   class MazeInfoPop : public CurrencyBoard<MazeEvent> { ... void ShowEvent() override; };
#pragma once
#include "game/events/board_ground.h"
#include "game/events/currency_event_doors.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/widgets/qz_button.h"

template <class Event>
class CurrencyBoard : public UIPanel {
 public:
  Ref<QzButton> intro;      // tells how far she is
  Ref<BoardGround> ground;  // of a board that may lie elsewhere

  void OnShow(const Arguments& args) override {
    UIPanel::OnShow(args);
    event_ = args.Get<Event*>(0);
    if (!event_) return;
    module_ = &event_->Module();
    module_->SetBoardOpen(true);
    intro->onClick.Add(this, [this] { CurrencyEventWays::ShowProgress(*module_).Forget(); });
    if (ground) ground->Show(event_->Row());
    ShowEvent();
  }
  void OnDispose() override {
    if (module_) module_->SetBoardOpen(false);
    UIPanel::OnDispose();
  }

 protected:
  virtual void ShowEvent() = 0;
  Ref<Event> event_;

 private:
  CurrencyEventModule* module_ = nullptr;
};
