/*
 * Shows the chosen photo as a postcard and reports whether it was sent. Send opens the panel,
 * fills in photo, place and words, and waits; OnCreated adds her name and portrait. A tap on the
 * button starts Post, whose animations end in the Answer that wakes Send.
 */
#include "game/photo/photo_post.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SelfiePicturePostPopup)

Task<bool> SelfiePicturePostPopup::Send(std::string panel, std::shared_ptr<const Texture> photo,
                                        std::string place, std::string words) {
  const Ref<SelfiePicturePostPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SelfiePicturePostPopup>(std::move(panel));
  // Without a panel nothing counts as sent, so the caller reports no posting.
  if (!popup) co_return false;
  popup->rawImagePicture->texture = std::move(photo);
  if (!place.empty()) popup->place->Show(place);
  popup->watermarkText->SetText(words);
  const bool isSent = co_await popup->answer_.Task();
  co_return isSent;
}

void SelfiePicturePostPopup::OnCreated() {
  const PlayerSaveData& player = *GameEntry::GetModule<StorageManager>().StorageData().playerData;
  textName1->SetText(player.IsNamed() ? player.roleName
                                      : GameMultilingualModule::GetLocalizationText("txt_Selfie_Unnamed"));
  // Without a player in the room the stamp keeps the picture it has.
  if (Home::Player())
    rawImagePlayer->texture = DrawPortrait(*Home::Player(), {.middle = 1.43f, .half = 0.22f, .turn = 0});
  buttonPost->onClick.Add<&SelfiePicturePostPopup::Post>(this);
}

static void Buzz(VibrationPresetType preset) {
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(preset);
}

void SelfiePicturePostPopup::Post() {
  constexpr float falls = 0.22f, isRead = 0.75f, flies = 0.45f;
  // Switched off first, so that a second tap can't start the animations again and answer twice.
  buttonPost->SetInteractable(false);
  Tween::Fade(buttonPost->Owner(), 0, falls);
  postmark->SetActive(true);
  // Starts at 1.6 times its size and shrinks to 1 in 0.22 s, which looks like a fall. On landing
  // the phone buzzes and the card gives a little.
  postmark->SetLocalScale({1.6f, 1.6f, 1});
  Tween::Scale(postmark.Get(), 1, falls).Easing(Ease::CubicIn).OnDone([this] {
    Buzz(VibrationPresetType::HeavyImpact);
    Tween::Scale(card.Get(), 0.985f, 0.06f).BackAndForth(2);
  });
  // Relative to where the card lies: from y = 100 it flies to 2000.
  const float above = card->Rect()->anchoredPosition.y + 1900;
  // The delay counts from the tap, not from the landing: the postmark lies still for about 0.53 s
  // (0.75 - 0.22), and the card is gone after 1.2 s (0.75 + 0.45). Only then is the answer given,
  // so the caller doesn't go on while it flies.
  Tween::MoveAnchoredY(card.Get(), above, flies).Delay(isRead).Easing(Ease::CubicIn).OnDone([this] {
    Buzz(VibrationPresetType::Success);
    FTUETrigger::Dispatch(EFtueTriggerType::Selfie_PosePost);
    Answer(true);
  });
}
