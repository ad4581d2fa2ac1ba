/*
 * Shows the photos side by side and returns the index of the one she picks. Choose opens the
 * panel, fills the items and waits; a tap on an item goes to Select, which stores the index in
 * chosen_ and resizes all items, and the submit button answers with that index. Each item scales
 * itself between its chosen and unchosen width.
 */
#include "game/photo/photo_choice.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "game/common/guides.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SelfiePictureSelectItem)
REGISTER_TYPE(SelfiePictureSelectPopup)

void SelfiePictureSelectItem::SetWidth(float width) {
  width_ = width;
  // Everything follows from the width: at half of selectSize.x the scale is 0.5, so the layout
  // reserves half of selectSize.y and the content shrinks to match.
  const float scale = width / selectSize.x;
  LayoutElement& place = *Owner()->Get<LayoutElement>();
  place.preferredWidth = width;
  place.preferredHeight = selectSize.y * scale;
  scaleRoot->SetLocalScale({scale, scale, 1});
}

void SelfiePictureSelectItem::SetState(SelfiePictureState state) {
  const bool isChosen = state == SelfiePictureState::Select;
  selectSign->SetActive(isChosen);
  chosenPaper->SetActive(isChosen);
  // A resize still under way is stopped, and the new one starts from width_, the width reached so
  // far, so a quick change of mind doesn't make the item jump.
  Tween::CancelAll(Owner());
  Tween::Value(Owner(), width_, isChosen ? selectSize.x : deselectWidth, 0.25f, [this](float width) {
    SetWidth(width);
  }).Easing(Ease::CubicOut);
}

Task<int> SelfiePictureSelectPopup::Choose(std::string panel, Photos photos, std::string place) {
  const Ref<SelfiePictureSelectPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SelfiePictureSelectPopup>(std::move(panel));
  // Without a panel the first photo counts as chosen.
  if (!popup) co_return 0;
  // Stops at the shorter of the two lists.
  for (std::size_t i = 0; i < popup->items.size() && i < photos.size(); ++i) {
    popup->items[i]->rawImage->texture = photos[i];
    if (!place.empty()) popup->items[i]->place->Show(place);
  }
  const int chosen = co_await popup->answer_.Task();
  co_return chosen;
}

void SelfiePictureSelectPopup::OnCreated() {
  for (int i = 0; i < std::ssize(items); ++i)
    items[std::size_t(i)]->button->onClick.Add(this, [this, i] { Select(i); });
  // Submitting is off until the first Select, as chosen_ is still -1 and would be no index into
  // the photos.
  buttonSubmit->Owner()->SetActive(false);
  submitDisable->SetActive(true);
  buttonSubmit->onClick.Add(this, [this] {
    FTUETrigger::Dispatch(EFtueTriggerType::Selfie_PoseConfirm);
    Answer(chosen_);
  });
}

void SelfiePictureSelectPopup::Select(int index) {
  // A second tap on the same photo neither vibrates nor fires the guide trigger again.
  if (index == chosen_) return;
  chosen_ = index;
  buttonSubmit->Owner()->SetActive(true);
  submitDisable->SetActive(false);
  for (int i = 0; i < std::ssize(items); ++i)
    items[std::size_t(i)]->SetState(i == index ? SelfiePictureState::Select : SelfiePictureState::Deselect);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
  FTUETrigger::Dispatch(EFtueTriggerType::Selfie_SelectAPose);
}
