/*
 * Builds a button for each entry of a fixed table and shows the gestures it hears as text.
 * Pressing a button first sets the player's purse to the amounts of its trial and then asks
 * NoEnough to cover the costs, so the same shortage can be tried again. The gesture handlers pass
 * their lines through Tell to the log and the text.
 */
#include "game/gallery/gallery_trials.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/core/device/input_module.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GalleryTrials)

namespace {
struct Trial {
  const char* label;
  std::vector<Price> purse, costs;  // what isn't in the purse stays as it is
};
}  // namespace

static const std::vector<Trial>& Trials() {
  static const std::string coins(PropID::SoftCurrency), gems(PropID::HardCurrency), bags = "Booster_Bag";
  // The first purse says nothing of boosters, so its trials keep the number the player has; the
  // second sets them to 10.
  static const std::vector<Price> some{{coins, 100}, {gems, 100}}, all{{coins, 100}, {gems, 100}, {bags, 10}};
  // The gap is the cost less the purse: "Coins are short" asks 150 of 100 and lacks 50. "All is
  // short" lacks 50 coins and 5 boosters, with no gems to make up for them.
  static const std::vector<Trial> trials = {
      {"She has enough", some, {{coins, 50}}},
      {"Coins are short", some, {{coins, 150}}},
      {"Gems are short", some, {{gems, 150}}},
      {"Boosters are there, coins are short", all, {{coins, 150}, {bags, 5}}},
      {"Boosters are short, coins are there", all, {{coins, 100}, {bags, 15}}},
      {"Boosters and gems are short", all, {{bags, 15}, {gems, 150}}},
      {"Boosters and coins are short, gems are there", all, {{coins, 150}, {bags, 15}}},
      {"All is short", {{coins, 100}, {gems, 0}, {bags, 10}}, {{coins, 150}, {bags, 15}}},
      {"100 boosters", {{coins, 100}, {gems, 0}, {bags, 0}}, {{bags, 100}}},
      {"12,000 coins", {{coins, 0}, {gems, 0}, {bags, 0}}, {{coins, 12000}}}};
  return trials;
}

void GalleryTrials::OnCreated() {
  UIPanel::OnCreated();
  for (const Trial& trial : Trials()) {
    const Ref<SceneObject> button = Instantiate(cost.Get(), costs.Get());
    // The copy is switched on by itself, so the original can stay hidden in the page.
    button->SetActive(true);
    button->name = trial.label;
    button->GetInChildren<Text>()->SetText(trial.label);
    // The reference stays good after the loop because the table is static and const.
    button->Get<QzButton>()->onClick.Add(this, [&trial] {
      // Set at the press, since an earlier trial or purchase may have changed what the player
      // holds.
      for (const Price& goods : trial.purse)
        GameEntry::GetModule<GamePropManager>().SetItem(goods.currency, goods.count, 1);
      NoEnough::Cover(trial.costs).Forget();
    });
  }
  // Each listener here needs its counterpart in OnDestroyed, with the same method, or it would
  // stay registered after the page has gone.
  InputModule::ListenGesture<&GalleryTrials::OnFingerDown>(this);
  InputModule::ListenGesture<&GalleryTrials::OnDrag>(this);
  InputModule::ListenGesture<&GalleryTrials::OnTwoFingerDrag>(this);
}

void GalleryTrials::OnDestroyed() {
  InputModule::UnListenGesture<&GalleryTrials::OnFingerDown>(this);
  InputModule::UnListenGesture<&GalleryTrials::OnDrag>(this);
  InputModule::UnListenGesture<&GalleryTrials::OnTwoFingerDrag>(this);
  UIPanel::OnDestroyed();
}

void GalleryTrials::Tell(const std::string& line) {
  LogInfo(line);
  gestures->SetText(line);
}

static std::string PointText(Vector2 point) { return Format("({0:f1}, {1:f1})", point.x, point.y); }

void GalleryTrials::OnFingerDown(const FGFingerDownGesture& gesture) {
  Tell(Format("{0}: {1}", gesture.Type, PointText(gesture.Position)));
}
void GalleryTrials::OnDrag(const FGDragGesture& gesture) {
  Tell(Format("{0}: {1}, {2}, {3}", gesture.Type, gesture.Phase, PointText(gesture.Position),
              PointText(gesture.DeltaMove)));
}
void GalleryTrials::OnTwoFingerDrag(const FGTwoFingerDragGesture& gesture) {
  Tell(Format("{0}: {1}, {2}, {3}", gesture.Type, gesture.Phase, PointText(gesture.Position),
              PointText(gesture.DeltaMove)));
}
