/*
 * Looks up a key and puts the localized text on the Text beside it each time the view is enabled,
 * then tells its listeners. Without any key it leaves early and they hear nothing.
 */
#include "game/ui/widgets/game_multilingual_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(GameMultilingualView)

// Before it is first drawn, so that no key ever shows.
void GameMultilingualView::OnEnabled() { OnLocalize(); }

void GameMultilingualView::SetValue(const std::string& value) {
  Text* text = Owner()->Get<Text>();
  if (text && !value.empty()) text->SetText(value);
}

void GameMultilingualView::OnLocalize() {
  const Text* text = Owner()->Get<Text>();
  // A text equal to shown_ is this view's own result. Taking it as the key would look up the
  // translation instead of the key when the view is enabled again.
  if (key.empty() && text && text->text != shown_) textAsKey_ = text->text;
  const std::string& used = key.empty() ? textAsKey_ : key;
  if (used.empty()) return;
  SetValue(GameMultilingualModule::GetLocalizationText(used));
  if (text) shown_ = text->text;
  OnLocalized();
}

void GameMultilingualView::OnLocalized() {
  isLocalized_ = true;
  onLocalized_();
}
