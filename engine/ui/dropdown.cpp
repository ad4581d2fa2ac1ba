/*
 * Shows one choice out of several and opens a list to change it. Open copies the option object
 * once for each choice and ties each copy's button to its index; Close destroys the copies.
 * ShowOpen switches the list and its looks, and OnUpdate closes it on a press elsewhere.
 */
#include "engine/ui/dropdown.h"

#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/layout.h"

REGISTER_TYPE(Dropdown)

void Dropdown::OnCreated() {
  Selectable::OnCreated();
  if (option) option->SetActive(false);
  if (list) list->SetActive(false);
  // Remembered here, because opening upward may replace the list's sprite.
  if (const Image* paper = list ? list->Get<Image>() : nullptr) listSprite_ = paper->sprite;
  SetChosenWithoutNotice(chosen_);
}

void Dropdown::SetOptions(std::vector<std::string> newOptions) {
  options = std::move(newOptions);
  // The copies carry indexes into the former options, so they go first.
  Close();
  SetChosenWithoutNotice(chosen_);
}

void Dropdown::SetChosenWithoutNotice(int index) {
  // With three options, 7 becomes 2; with none, the upper bound is held at 0 and the text is
  // empty.
  chosen_ = std::clamp(index, 0, std::max(0, static_cast<int>(options.size()) - 1));
  if (shown) shown->text = options.empty() ? "" : options[static_cast<std::size_t>(chosen_)];
}
void Dropdown::SetChosen(int index) {
  const int before = chosen_;
  SetChosenWithoutNotice(index);
  if (chosen_ != before) onChanged(chosen_);
}

void Dropdown::OnPointerClick(PointerEvent&) {
  if (!IsInteractable()) return;
  if (IsOpen())
    Close();
  else
    Open();
}

void Dropdown::Open() {
  if (!list || !option || IsOpen()) return;
  for (std::size_t i = 0; i < options.size(); ++i) {
    const Ref<SceneObject> copy = Instantiate(option.Get(), option->Parent());
    copy->SetActive(true);
    if (Text* text = copy->GetInChildren<Text>(true)) {
      text->text = options[i];
      if (static_cast<int>(i) == chosen_ && chosenColor.a > 0) text->color = chosenColor;
    }
    if (SceneObject* mark = copy->Find("chosen")) mark->SetActive(static_cast<int>(i) == chosen_);
    if (Button* button = copy->GetInChildren<Button>(true))
      button->onClick.Add(this, [this, i] {
        // Closed before the choice is reported, so listeners find the list shut and may set new
        // options.
        Close();
        SetChosen(static_cast<int>(i));
      });
    copies_.push_back(copy);
  }
  // Only after the copies are made, since HasRoomBelow measures the list with them in it.
  ShowOpen(true);
  // Above its neighbours, whatever stands behind it in the template.
  Canvas* canvas = list->GetOrAdd<Canvas>();
  canvas->overrideSorting = true;
  if (const Canvas* around = Canvas::Nearest(Owner())) {
    canvas->sortingLayer = around->sortingLayer;
    canvas->order = around->order + 1;
  }
}

bool Dropdown::HasRoomBelow() const {
  // The lower edge's height in pixels is the room there is. A list of 300 units at scale 2 needs
  // 600.
  return Owner()->Rect()->WorldBounds().y >= Layout::PreferredSize(*list).y * Canvas::ScreenScale();
}

void Dropdown::Close() {
  // Emptied before anything is destroyed, so a further Close finds no copies left.
  for (const Ref<SceneObject>& copy : std::exchange(copies_, {}))
    if (copy) copy->Destroy();
  if (IsOpen()) ShowOpen(false);
}

void Dropdown::ShowOpen(bool isOpen) {
  list->SetActive(isOpen);
  if (arrow) arrow->SetLocalRotation(Quaternion::Euler({0, 0, isOpen ? 180.0f : 0.0f}));
  if (!isOpen) {
    if (frame) frame->sprite = closedSprite_;
    return;
  }
  const bool isBelow = HasRoomBelow();
  RectTransform& place = *list->Rect();
  // Opening downward, the list's top edge is tied to the bottom of its parent; upward, its bottom
  // edge to the parent's top.
  place.anchorMin.y = place.anchorMax.y = isBelow ? 0 : 1;
  place.pivot.y = isBelow ? 1 : 0;
  if (Image* paper = list->Get<Image>())
    paper->sprite = isBelow || !listUpSprite ? listSprite_ : listUpSprite;
  if (!frame) return;
  // Taken anew at each opening, so a sprite given to the frame while closed comes back afterwards.
  closedSprite_ = frame->sprite;
  if (const SpriteName open = isBelow ? openSprite : openUpSprite) frame->sprite = open;
}

void Dropdown::OnUpdate() {
  Selectable::OnUpdate();
  // A press on the dropdown itself is left to OnPointerClick; closing here too would make that
  // click open it again.
  if (IsOpen() && Input::PointerWentDown() && !EventSystem::IsOver(*Owner(), Input::PointerPosition()))
    Close();
}
