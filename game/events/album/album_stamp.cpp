/*
 * Deals an album's stamps out to the views of a page and keeps each view's look in step with the
 * module. SetPage gives every view it uses a tap handler and a stamp; from then on the view asks
 * for its state at each update and redraws itself when that has changed.
 */
#include "game/events/album/album_stamp.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DARRewardItemView)
REGISTER_TYPE(DARRewardSetView)

void DARRewardItemView::OnCreated() {
  // A view that got no stamp stays deaf to taps.
  button->onClick.Add(this, [this] {
    if (stamp_ && onTap) onTap(*this);
  });
}

void DARRewardItemView::SetStamp(const AlbumStamp& stamp) {
  stamp_ = &stamp;
  const IPropItemConfig* thing =
      GameEntry::GetModule<GamePropManager>().GetItemConfig(stamp.row->reward1.rewardId);
  LoadIcon(*icon, thing);
  // Clothes show no number, nor does a reward whose config isn't found.
  const bool isCounted = thing && !IsDressAsset(thing->GetCategory());
  count->SetText(isCounted ? std::to_string(stamp.row->reward1.count) : "");
  day->SetText(std::to_string(stamp.row->day));
  ShowState();
}

// Also at three in the morning, before her eyes.
void DARRewardItemView::OnUpdate() {
  if (stamp_ && state_ != GameEntry::GetModule<DailyActivityRewardsModule>().GetState(*stamp_)) ShowState();
}

void DARRewardItemView::ShowState() {
  const StampState before = state_;
  state_ = GameEntry::GetModule<DailyActivityRewardsModule>().GetState(*stamp_);
  // Indexed by StampState, so the order must follow the enum. Unknown has no graphics, and
  // GetState must not answer it for a stamp on show.
  const std::vector<Ref<SceneObject>>* const looks[] = {nullptr, &lockedStateGraphics, &startedStateGraphics,
                                                        &unclaimedStateGraphics, &claimedStateGraphics};
  // All go off before one list goes on, so a part that belongs to two looks ends up visible.
  for (const auto* look : looks)
    if (look)
      for (const Ref<SceneObject>& part : *look) part->SetActive(false);
  for (const Ref<SceneObject>& part : *looks[int(state_)]) part->SetActive(true);
  const bool isPale = state_ == StampState::Locked || state_ == StampState::Claimed;
  icon->image()->color.a = isPale ? 141 / 255.0f : 1;
  // Plays when the change happens on show. A stamp claimed earlier comes from Unknown and stays
  // still.
  if (before == StampState::Unclaimed && state_ == StampState::Claimed)
    Owner()->Get<Animator>()->Play("SevenDayItem_Done");
}

void DARRewardSetView::SetPage(const Album& album, int page, const std::string& picture,
                               const std::function<void(DARRewardItemView&)>& onTap) {
  place->Show(picture);
  std::size_t used = 0;
  for (const AlbumStamp& stamp : album.stamps) {
    if (stamp.page != page) continue;
    // It goes on instead of stopping, so each stamp without a place gets its own warning.
    if (used == rewardItemViews.size()) {
      LogWarning("The album's page {0} has no place for the stamp {1}", page + 1, stamp.row->id);
      continue;
    }
    rewardItemViews[used]->onTap = onTap;
    rewardItemViews[used++]->SetStamp(stamp);
  }
  for (; used < rewardItemViews.size(); ++used) rewardItemViews[used]->Owner()->SetActive(false);
}
