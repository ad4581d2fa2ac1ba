/*
 * Loads the collection's box below voucher, fills its three places with owned pieces and shows the
 * share of done tasks. InitUI comes first, since it creates box_ and sets shown_; UpdateProgress
 * then refreshes the pieces and moves the bar on from the share shown last.
 */
#include "game/events/get_the_look/look_box.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLCollectionView)

std::string GTLCollectionView::PathOf(const std::string& collectionId) {
  return Format("spine/{0}/GTLVoucher2_SkeletonData", collectionId);
}

void GTLCollectionView::InitUI(const GTLEvent& event) {
  if (!box_) box_ = Instantiate(PathOf(event.Row().collectionId), voucher.Get());
  ShowThings(event);
  // An event without missions divides by 1 instead of 0 and shows an empty bar; 3 done of 8 give
  // 0.375.
  shown_ = float(event.DoneTasks()) / float(std::max<std::size_t>(1, event.GetEventMissions().size()));
  ShowBar(shown_, event.DoneTasks(), int(event.GetEventMissions().size()));
}

// What she has of it, the best on top.
void GTLCollectionView::ShowThings(const GTLEvent& event) {
  if (!box_) return;
  std::vector<std::string> owned = event.GetPieces();
  std::erase_if(owned, [](const std::string& id) {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(id) < 1;
  });
  // Owned pieces are taken from the end of the list. With A and B owned, thing3 shows B, thing1
  // shows A and thing2 is hidden; with four, the first one has no place.
  for (const int place : {3, 1, 2}) {
    SceneObject* thing = box_->Find(Format("thing{0}", place));
    thing->SetActive(!owned.empty());
    if (owned.empty()) continue;
    LoadIcon(*thing->Get<LoadableImage>(),
             GameEntry::GetModule<GamePropManager>().GetItemConfig(owned.back()));
    owned.pop_back();
  }
}

void GTLCollectionView::ShowBar(float share, int done, int all) {
  if (bar) bar->SetValue(share);
  if (progress) progress->SetText(Format("{0}/{1}", done, all));
}

void GTLCollectionView::UpdateProgress(const GTLEvent& event) {
  ShowThings(event);
  const int done = event.DoneTasks(), all = int(event.GetEventMissions().size());
  // shown_ takes the new share at once, before the bar has moved, so the next update starts from
  // this target.
  const float from = std::exchange(shown_, float(done) / float(std::max(1, all)));
  Tween::Value(Owner(), from, shown_, 1, [this, done, all](float share) { ShowBar(share, done, all); });
}

SceneObject* GTLCollectionView::Opening() const { return box_ ? box_->Find("things") : voucher.Get(); }

void GTLCollectionView::Play(const char* state) {
  if (box_) box_->GetInChildren<Animator>(true)->Play(state);
}
