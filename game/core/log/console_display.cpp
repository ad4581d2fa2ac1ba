/*
 * Shows log messages in a window inside the game. Collect puts them into a locked inbox, OnUpdate
 * moves them once a frame into the component's list, and the view keeps the indexes of those its
 * switches let through. Rows are built from these indexes when the list asks for them. Whatever
 * changes the messages, the switches or the window ends in Refresh.
 */
#include "game/core/log/console_display.h"

#include <mutex>

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/text.h"

REGISTER_TYPE(ConsoleDisplay)
REGISTER_TYPE(ConsoleDisplayView)
OPERATIONS(ConsoleDisplayView, Open, Hide, SwitchInfo, SwitchWarning, SwitchError, Clear, NextSize)

// Any thread may log, so messages wait here for the next frame.
static std::mutex inboxMutex;
static std::vector<LogMessage> inbox;

static void Collect(const LogMessage& message, void*) {
  const std::lock_guard lock(inboxMutex);
  inbox.push_back(message);
}

void ConsoleDisplay::OnEnabled() {
  subscription_ = EngineLog::Subscribe(&Collect);
  // The view is made once; later enablings show it again, closed, with its switches as they were.
  if (!view_) view_ = Instantiate<ConsoleDisplayView>("debug/ConsoleDisplay", Owner());
  if (!view_) return;
  view_->Owner()->SetActive(true);
  view_->Show(this);
}

void ConsoleDisplay::OnDisabled() {
  EngineLog::Unsubscribe(subscription_);
  if (view_) view_->Owner()->SetActive(false);
}

void ConsoleDisplay::OnUpdate() {
  std::vector<LogMessage> fresh;
  {
    // The lock covers only the swap, so threads that log never wait for the view, and a message
    // logged during Refresh goes into the emptied inbox.
    const std::lock_guard lock(inboxMutex);
    fresh.swap(inbox);
  }
  if (fresh.empty()) return;
  consoles.insert(consoles.end(), fresh.begin(), fresh.end());
  if (view_) view_->Refresh();
}

void ConsoleDisplayView::Show(ConsoleDisplay* console) {
  console_ = console;
  lines->provider = [this](int index) { return MakeLine(index); };
  SetOpen(false);
  ShowSwitches();
  Resize();
}

Ref<SceneObject> ConsoleDisplayView::MakeLine(int index) {
  // The index counts shown rows. With Log, Warning, Error in the list and warnings off, shown_ is
  // {0, 2}, so row 1 is message 2.
  const LogMessage& message = console_->consoles[shown_[index]];
  const char* row = message.kind == LogKind::Log       ? "infoLine"
                    : message.kind == LogKind::Warning ? "warningLine"
                                                       : "errorLine";
  Ref<SceneObject> line = lines->Take(row);
  Text* text = line->Get<Text>();
  const float width = lines->Owner()->Rect()->Width() - 40;
  text->SetText(message.text);
  // The height depends on the text and the width, so the text must be set first.
  line->Rect()->SetSize({width, text->PreferredHeight(width)});
  return line;
}

bool ConsoleDisplayView::Shows(LogKind kind) const {
  if (kind == LogKind::Log) return displayInfo_;
  if (kind == LogKind::Warning) return displayWarning_;
  // Assertions are never shown; kinds other than Log and Warning follow the error switch.
  return displayError_ && kind != LogKind::Assertion;
}

void ConsoleDisplayView::Refresh() {
  // A closed window does no work. SetOpen refreshes after activating it, which brings in what came
  // meanwhile.
  if (!window->IsActive() || !console_) return;
  shown_.clear();
  for (int i = 0; i < static_cast<int>(console_->consoles.size()); ++i)
    if (Shows(console_->consoles[i].kind)) shown_.push_back(i);
  lines->SetCount(static_cast<int>(shown_.size()), false);
}

void ConsoleDisplayView::SetOpen(bool isOpen) {
  window->SetActive(isOpen);
  toolbar->SetActive(isOpen);
  opener->SetActive(!isOpen);
  Refresh();
}
void ConsoleDisplayView::Open() { SetOpen(true); }
void ConsoleDisplayView::Hide() { SetOpen(false); }

void ConsoleDisplayView::ShowSwitches() {
  info->SetText(displayInfo_ ? "Info:On" : "Info:Off");
  warning->SetText(displayWarning_ ? "Warnning:On" : "Warnning:Off");
  error->SetText(displayError_ ? "Error:On" : "Error:Off");
  Refresh();
}
void ConsoleDisplayView::SwitchInfo() {
  displayInfo_ = !displayInfo_;
  ShowSwitches();
}
void ConsoleDisplayView::SwitchWarning() {
  displayWarning_ = !displayWarning_;
  ShowSwitches();
}
void ConsoleDisplayView::SwitchError() {
  displayError_ = !displayError_;
  ShowSwitches();
}

void ConsoleDisplayView::Clear() {
  if (console_) console_->consoles.clear();
  Refresh();
}

void ConsoleDisplayView::NextSize() {
  // Goes round through 0, 1, 2 and back to 0, and must match the number of sizes in Resize.
  windowSize_ = (windowSize_ + 1) % 3;
  Resize();
}
void ConsoleDisplayView::Resize() {
  constexpr float sizes[] = {0.5f, 0.7f, 0.9f};  // of the screen
  window->Rect()->SetSize(Canvas::AuthoredScreenSize() * sizes[windowSize_]);
  Refresh();
}
