/*
 * Checks once a second whether the menu's dot should show. OnEnabled starts Refresh, which books
 * its own next run on the dot, and OnDisabled ends the chain by cancelling what is booked there.
 */
#include "game/decoration/panels/menu_dot.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/common/festival_furniture.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/activity_manager.h"
#include "game/items/inventory/price.h"

REGISTER_TYPE(RoomDecoRedPoint)

static RoomDecoModule& Studios() { return GameEntry::GetModule<RoomDecoModule>(); }

void RoomDecoRedPoint::OnDisabled() { Tween::CancelAll(dot.Get()); }

// While a festival sells furniture, its coin calls her.
void RoomDecoRedPoint::ShowFestival() {
  constexpr float usual = 28, large = 52;
  const std::string_view coin = FestivalSale::Current().coin;
  // The new coin is stored and compared with the old one in one step, so the picture and size
  // change only when the coin does.
  if (coin == std::exchange(coin_, std::string(coin))) return;
  dot->Get<Image>()->sprite = Sprites::Find(coin.empty() ? "ui/dot" : SpriteOfCurrency(coin));
  dot->Rect()->sizeDelta = Vector2(1, 1) * (coin.empty() ? usual : large);
}

void RoomDecoRedPoint::Refresh() {
  if (Studios().IsIntroduced()) {
    DecoIncome& income = Studios().income;
    if (income.IsFull() && !income.WasToldFull()) {
      // Marked before the notice goes out, so that the next run doesn't add it again.
      income.MarkToldFull();
      GameEntry::GetModule<ActivityManager>().AddNotificationData(
          {.mainId = "room_deco_passive_income_notification",
           .type = AcNotificationType::RoomDecoPassiveIncome});
    }
    const bool hasNews = !Studios().keys.Pending().IsEmpty();
    dot->SetActive(hasNews || income.NeedsDot());
    ShowFestival();
  }
  // Booked even before she is introduced, so the dot can appear later without being enabled anew.
  Tween::After(dot.Get(), 1, [this] { Refresh(); });
}
