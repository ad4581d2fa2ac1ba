/*
 * Copies the item template once for each page under the content and passes page changes on to the
 * effects. OnCreated fills in whatever was not set and tries the build, and SetCount tries again
 * as long as none has succeeded. Until then SetPage does nothing.
 */
#include "game/ui/scrolling/scroll_navigation.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(ScrollNavigation)

void ScrollNavigation::OnCreated() {
  if (!_content) _content = Owner()->Rect();
  if (_effects.empty())
    for (const Ref<Component>& component : Owner()->Components())
      if (NavEffect* effect = As<NavEffect>(component.Get())) _effects.push_back(effect);
  Build();
}

void ScrollNavigation::SetCount(int count) {
  _count = count;
  if (!_isInited && _content) Build();
}

void ScrollNavigation::Build() {
  if (_itemAssetPath.empty()) return LogUtil::LogError("ItemAssetPath is null");
  if (_count < 1) return;  // the view will tell
  const Template* item = Template::Load(_itemAssetPath);
  if (!item || item->Roots().empty()) return LogUtil::LogError("Failed to load item asset " + _itemAssetPath);
  const SceneObject* original = item->Roots().front().Get();
  if (!original->Rect()) return LogUtil::LogError("The item has no rectangle: " + original->name);
  for (int i = 0; i < _count; ++i) Instantiate(original, _content->Owner())->name = Format("Item{0}", i);
  if (_viewPort) _viewPort->sizeDelta = {};
  _isInited = true;
  SetPage(0);
}

void ScrollNavigation::SetPage(float page) {
  if (!_isInited) return;
  // Each effect gets the page left and the page entered. The call at the end of Build passes -1 as
  // the page left, since no item was marked before.
  for (const Ref<NavEffect>& effect : _effects)
    if (effect) effect->Process(*_content, _lastPage, page, ScrollDirection);
  _lastPage = page;
}
