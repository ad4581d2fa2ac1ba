/*
 * Draws the day's rounds in two forms: as prints on a line, with place, look and prize, and as
 * rows with target and prize. Both compare a round's number, counted from 1, with CurrentRound()
 * to tell won, present and coming rounds apart. ZurizadaToday puts the current day on the line by
 * itself; elsewhere the owner of the view calls Show.
 */
#include "game/photo/zurizada/zurizada_line.h"

#include <cmath>
#include <numbers>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/views/item_icon.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ZurizadaPrint)
REGISTER_TYPE(ZurizadaLine)
REGISTER_TYPE(ZurizadaToday)
REGISTER_TYPE(ZurizadaRoundRow)

static void ShowPrize(LoadableImage& icon, const RewardConfig& prize) {
  LoadIcon(icon, GameEntry::GetModule<GameConfigManager>().GetItemConfig(prize.rewardId));
}

void ZurizadaPrint::Show(const ZurizadaDay& day, int number) {
  const std::string picture = "pictures/" + day.eventId() + "_";
  place->Show(picture + std::to_string(number));
  look->Show(picture + "look" + std::to_string(number));
  ShowPrize(*icon, day.PrizeOf(number));
  round->SetText(Format("{0}/{1}", number, day.RoundCount()));
  // Exactly one of the three is on. When the day is complete, CurrentRound() is past the last
  // number and all the prints show as completed.
  _completeGo->SetActive(number < day.CurrentRound());
  _currentGo->SetActive(number == day.CurrentRound());
  _unavailableGo->SetActive(number > day.CurrentRound());
}

// Somebody has just let go of it.
void ZurizadaPrint::Swing(float delay) {
  constexpr float degrees = 9, seconds = 0.9f;
  // The swing is laid over this rotation, so the print comes to rest just as it hung before.
  const Quaternion rest = Owner()->LocalRotation();
  Tween::Value(Owner(), 1, 0, seconds, [this, rest](float left) {
    // left runs from 1 to 0, and its square lets the swing die down while the cosine goes through
    // one and a half turns. It begins at 9 degrees, passes 0, is at 9 * 4/9 = 4 degrees on the
    // other side after a third of the time, and ends at 0.
    const float angle = degrees * left * left * std::cos((1 - left) * 3 * std::numbers::pi_v<float>);
    Owner()->SetLocalRotation(rest * Quaternion::Euler({0, 0, angle}));
  }).Delay(delay);
}

// The one in question last.
void ZurizadaLine::Show(const ZurizadaDay& day) {
  constexpr float each = 0.12f;
  float delay = 0.1f;
  for (int i = 0; i < std::ssize(prints); ++i) {
    ZurizadaPrint& print = *prints[std::size_t(i)];
    print.Show(day, i + 1);
    const bool isCurrent = i + 1 == day.CurrentRound();
    // With three prints and round 2 as the present one, the first starts after 0.1 seconds, the
    // third after 0.22 and the second after 3 * 0.12 = 0.36. On a completed day none is held back,
    // and they go in order.
    print.Swing(isCurrent ? each * float(prints.size()) : delay);
    if (!isCurrent) delay += each;
  }
}

void ZurizadaToday::OnCreated() {
  // Needs a ZurizadaLine on the same object. Without a day the line stays as it is.
  if (ZurizadaDay* day = GameEntry::GetModule<ZurizadaModule>().Current())
    Owner()->Get<ZurizadaLine>()->Show(*day);
}

void ZurizadaRoundRow::Show(const ZurizadaDay& day, int number) {
  const bool isWon = number < day.CurrentRound(), isCurrent = number == day.CurrentRound();
  // One prize stands for the round, even if winning it gives several.
  const RewardConfig prize = day.PrizeOf(number);
  score->SetText(NumberText(day.Target(number)));
  ShowPrize(*icon, prize);
  count->SetText(NumberText(prize.count));
  plate->SetActive(!isWon);
  _checkMarkGo->SetActive(isWon);
  _lockGo->SetActive(!isWon && !isCurrent);
  // On for won rounds as well as for coming ones; the lock above is for the coming ones alone.
  _inactiveGo->SetActive(!isCurrent);
  _activeGoNormal->SetActive(isCurrent);
}
