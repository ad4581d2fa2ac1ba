/*
 * Once a frame, looks for a press of the back key and offers it around until somebody takes it.
 * The switches in disableList_ are asked first, then listeners_ from front to back. The static
 * methods keep both lists up to date.
 */
#include "game/ui/panels/ui_back_service.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/scene/scene.h"
#include "game/core/device/engine_alert_view.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(UIBackService)
REGISTER_TYPE(BackKeyBehaviour)

// Components that are being destroyed still find themselves, but no longer the service if it goes first.
static void Take(std::vector<Ref<IBackButtonListener>>& listeners, const Ref<IBackButtonListener>& listener) {
  // Drops dead listeners in passing, so the list doesn't fill up with them.
  std::erase_if(listeners, [&](const Ref<IBackButtonListener>& known) {
    return !known || known.Identity() == listener.Identity();
  });
}

void UIBackService::OnSingletonCreated() {
  // The list is static and outlives the service, so it needs clearing by itself.
  RuntimeResetter::Register("UIBackService.disableList", [] { disableList_.clear(); });
}

void UIBackService::AddListener(const Ref<IBackButtonListener>& listener) {
  UIBackService* service = listener ? Instance() : nullptr;
  if (!service) return;
  Take(service->listeners_, listener);
  service->listeners_.insert(service->listeners_.begin(), listener);
}

void UIBackService::AddLastListener(const Ref<IBackButtonListener>& listener) {
  AddListener(listener);
  // AddListener has put it in front; the rotation makes {new, a, b} into {a, b, new}.
  if (UIBackService* service = InstanceContainer::Get<UIBackService>())
    std::ranges::rotate(service->listeners_, service->listeners_.begin() + 1);
}

void UIBackService::RemoveListener(const Ref<IBackButtonListener>& listener) {
  if (UIBackService* service = InstanceContainer::Get<UIBackService>()) Take(service->listeners_, listener);
}

void UIBackService::RemoveDisable(const Object* owner, const void* operation) {
  // Takes out one entry only, so two calls of AddDisable need two of RemoveDisable.
  const auto found = std::ranges::find_if(disableList_, [&](const Disable& disable) {
    return disable.owner.Get() == owner && disable.operation == operation;
  });
  if (found != disableList_.end()) disableList_.erase(found);
}

void UIBackService::Quit() { GameEntry::Quit(); }

// A switch whose owner has died is skipped before its function runs, because that function holds a
// plain pointer to the owner.
void UIBackService::OnUpdate() {
  if (!Input::BackWentDown() || Scenes::FindComponent<EngineAlertView>()) return;  // that one wants a button
  // Both lists may change while they are asked.
  for (const Disable& disable : std::vector(disableList_))
    if (disable.owner && disable.isDisabled()) return;
  for (const Ref<IBackButtonListener>& listener : std::vector(listeners_))
    if (listener && listener->HandleBackButtonPress()) return;
}
