/*
 * Shows a piece before and after its new stars on two cards. Show sets both to the old state, then
 * schedules the growing card, the falling stars and the counting power, and waits for Close. The
 * button, the owner's back handling and destruction all end that wait. Show leaves the object
 * active, so hiding it is up to the caller.
 */
#include "game/wardrobe/star_up_result.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(StarUpResult)

constexpr float growSeconds = 0.36f, starSeconds = 0.3f, countSeconds = 0.8f;

void StarUpResult::OnCreated() { m_ButtonClose->onClick.Add<&StarUpResult::Close>(this); }

// Expects a piece that already has its new stars, with the old count passed in starsBefore.
Task<> StarUpResult::Show(const PropBagData& piece, int starsBefore) {
  const PropItemConfig_Dress& dress = *piece.dress;
  const int from = GameEntry::GetModule<ScoreManager>().GetItemTotalPower(dress, starsBefore),
            to = GameEntry::GetModule<ScoreManager>().GetItemTotalPower(dress, piece.Star());
  Owner()->SetActive(true);
  for (SceneObject* card : {before.Get(), after.Get()}) ShowRarity(*card, dress.rarity);
  LoadIcon(*beforeIcon, &dress);
  LoadIcon(*afterIcon, &dress);
  beforeStars->SetCount(starsBefore);
  // The right card starts with the old stars and power too, so that both can be seen to rise.
  afterStars->SetCount(starsBefore);
  beforePower->SetText(NumberText(from));
  afterPower->SetText(NumberText(from));
  UISound::PlaySfx("audio/sfx/leaderboard_position");

  after->SetLocalScale({0.6f, 0.6f, 1});
  Tween::Scale(after.Get(), 1, growSeconds).Easing(Ease::BackOut);
  Tween::After(Owner(), growSeconds,
               [this, starsBefore, stars = piece.Star()] { DropStars(starsBefore, stars); });
  Tween::Value(Owner(), float(from), float(to), countSeconds, [this](float power) {
    afterPower->SetText(NumberText(int(std::lround(power))));
  }).Delay(growSeconds + starSeconds);
  co_await end_.Task();
}

void StarUpResult::DropStars(int from, int to) {
  afterStars->SetCount(to);
  // Only the new stars fall: from 2 to 4 moves the children 2 and 3. The burst ends up on the last
  // of them.
  for (int i = from; i < to; ++i) {
    SceneObject* star = afterStars->Owner()->Children()[std::size_t(i)].Get();
    star->SetLocalScale({2.6f, 2.6f, 1});
    Tween::Scale(star, 1.3f, starSeconds).Easing(Ease::BackOut);
    burst->SetPosition(star->Position());
  }
  burst->SetActive(true);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::HeavyImpact);
}
