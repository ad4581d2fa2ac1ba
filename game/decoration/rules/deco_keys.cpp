/*
 * Turns the table of unlocks into an ordered track and holds two counts against it: the keys she
 * owns and the keys already shown to her. Steps in between are pending, and MarkShown closes that
 * gap. Build has to run once before the counts are asked for, and after the elements exist,
 * because the cap on both comes from the end of the track. The ring keeps a third count, menu_,
 * which moves only in Build and MarkShown.
 */
#include "game/decoration/rules/deco_keys.h"

#include <algorithm>

#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"

void DecoKeys::Build(const DecoConfigJson& tables, DecoElements& elements) {
  const RoomDecoSaveData& saved = RoomDecoSaveData::Read();
  int counter = 1;
  for (const auto& [id, row] : tables.decoUnlockConfig) {
    DecoStudio* studio = elements.Studio(row.studioId);
    if (!studio) continue;
    // A studio's rows have to stand together: a row opens its studio when the step kept before it
    // belongs to another.
    const bool isNew = steps_.empty() || steps_.back().studio != studio;
    DecoKeyStep step{
        .id = id, .studio = studio, .keys = saved.KeysFor(id, row.cumulativeKeys), .opensStudio = isNew};
    for (const std::string& place : SplitIds(row.placementId))
      if (DecoPlacement* placement = studio->Placement(place)) step.placements.push_back(placement);
    // The opening step isn't numbered among the places: of a studio's three steps, the two after
    // it get 1 and 2, with last at 2.
    step.index = counter;
    counter = isNew ? 1 : counter + 1;
    steps_.push_back(std::move(step));
  }
  for (std::size_t i = 0; i < steps_.size(); ++i) {
    steps_[i].last = int(std::ranges::count(steps_, steps_[i].studio, &DecoKeyStep::studio)) - 1;
    steps_[i].isLastOfStudio = i + 1 == steps_.size() || steps_[i + 1].studio != steps_[i].studio;
  }
  // Ten keys past the last step, while Owned and Shown stop five short of it: with a last step at
  // 50 this stands at 60 and the counts end at 55, so it is never reached.
  comingSoon_ = {.id = "coming_soon",
                 .studio = steps_.empty() ? nullptr : steps_.back().studio,
                 .keys = (steps_.empty() ? 0 : steps_.back().keys) + 10,
                 .index = counter};
  menu_ = saved.shownKeyCount;
}

int DecoKeys::Owned() const {
  return std::min(GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::RoomDecoKey),
                  comingSoon_.keys - 5);
}
int DecoKeys::Shown() const { return std::min(RoomDecoSaveData::Read().shownKeyCount, comingSoon_.keys - 5); }
void DecoKeys::MarkShown() {
  RoomDecoSaveData& saved = RoomDecoSaveData::Edit();
  menu_ = Owned();
  // Compares with the old count, which is therefore replaced only afterwards: going from 10 to 25
  // keys marks steps at 15 and 25, but not one at 10. KeysFor relies on these marks.
  for (const DecoKeyStep& step : steps_)
    if (step.keys > saved.shownKeyCount && step.keys <= menu_) saved.decoItemUnlockStatus[step.id] = true;
  saved.shownKeyCount = menu_;
}

bool DecoKeys::HasAll() const {
  return std::ranges::all_of(steps_,
                             [owned = Owned()](const DecoKeyStep& step) { return step.keys <= owned; });
}

DecoKeyBatch DecoKeys::Pending() const {
  DecoKeyBatch batch;
  const int shown = Shown(), owned = Owned();
  for (const DecoKeyStep& step : steps_) {
    // Steps of several studios may fall in between; the flags and places then cover all of them,
    // while studio is that of the last.
    if (step.keys <= shown || step.keys > owned) continue;
    batch.studio = step.studio;
    batch.opensStudio |= step.opensStudio;
    batch.hasLastPlacement |= step.isLastOfStudio;
    batch.placements.insert(batch.placements.end(), step.placements.begin(), step.placements.end());
  }
  return batch;
}

const DecoKeyStep* DecoKeys::PendingStep() const {
  const DecoKeyStep* last = nullptr;
  const int shown = Shown(), owned = Owned();
  for (const DecoKeyStep& step : steps_) {
    if (step.keys <= shown || step.keys > owned) continue;
    if (step.opensStudio) return &step;
    last = &step;
  }
  return last;
}

// The ring fills towards the next step, and stays full until the panel of keys has caught up.
DecoKeys::Progress DecoKeys::MenuProgress() const {
  const DecoKeyStep *menu = nullptr, *goal = nullptr, *reached = nullptr;
  const int owned = Owned();
  for (std::size_t i = 0; i < steps_.size(); ++i) {
    const DecoKeyStep& step = steps_[i];
    // After the last step there is nothing to fill towards: unless both counts were found between
    // earlier steps, the ring is full and not valid.
    if (i + 1 == steps_.size()) {
      if (menu && reached) break;
      return {1, step.placements.empty() ? "" : step.placements[0]->GetIcon(), false};
    }
    const DecoKeyStep& next = steps_[i + 1];
    if (menu_ >= step.keys && menu_ < next.keys) menu = &step, goal = &next;
    if (owned >= step.keys && owned < next.keys) reached = &step;
  }
  if (!menu || !reached) return {};
  // With steps at 10, 20 and 30 and menu_ at 12 the share is 0.2; if she owns 20 it is 1 until
  // MarkShown. The goal lies above menu_, so the divisor can't be 0.
  const float share = menu == reached ? float(menu_ - menu->keys) / float(goal->keys - menu->keys) : 1;
  return {share, goal->placements.empty() ? "" : goal->placements[0]->GetIcon(), true};
}

// The first step opens a studio, so the first places come with the second.
DecoPlacement* DecoKeys::GuidePlacement() const {
  return steps_.size() < 2 || steps_[1].placements.empty() ? nullptr : steps_[1].placements[0];
}

DecoStudio* DecoKeys::GuideStudio() const {
  for (auto step = steps_.rbegin(); step != steps_.rend(); ++step)
    if (step->opensStudio && step->studio->Status() != DecoUnlockStatus::Locked) return step->studio;
  return nullptr;
}
