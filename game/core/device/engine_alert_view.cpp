/*
 * Builds a question from a template and reports the index of the pressed button once. Open fills
 * in the texts and makes a button for each label; a press closes the view and then runs the
 * caller's action.
 */
#include "game/core/device/engine_alert_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

REGISTER_TYPE(EngineAlertView)

Ref<EngineAlertView> EngineAlertView::Open(const std::string& title, const std::string& message,
                                           const std::vector<std::string>& buttons,
                                           std::function<void(int)> clickAction) {
  const Ref<EngineAlertView> view = Instantiate<EngineAlertView>("native/EngineAlertView", nullptr);
  if (!view) return nullptr;
  view->Owner()->SurviveSceneChanges();
  view->title->SetText(title);
  view->message->SetText(message);
  view->clickAction_ = std::move(clickAction);
  const Ref<Button> first = view->button;
  // Copies are made before the first button gets its label and handler, so they start from the
  // untouched one. The list needs at least one label.
  for (int i = 1; i < static_cast<int>(buttons.size()); ++i)
    view->AddButton(*Instantiate(first.Get(), first->Owner()->Parent()), buttons[i], i);
  view->AddButton(*first, buttons[0], 0);
  return view;
}

void EngineAlertView::AddButton(Button& view, const std::string& label, int index) {
  view.Owner()->GetInChildren<Text>()->SetText(label);
  view.onClick.Add(this, [this, index] {
    // Taking the action out first means that a second press finds nothing to run.
    const std::function<void(int)> clickAction = std::exchange(clickAction_, {});
    Owner()->Destroy();
    if (clickAction) clickAction(index);
  });
}
