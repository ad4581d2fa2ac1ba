/*
 * Holds the records that wait for a download, in two lists: requested ones and the rest. Each list
 * finds a record by id through places_ and walks them by place through infos_, so both maps must
 * change together. A place is fixed when a record is put in; whoever changes its priority has to
 * take it out and put it in again.
 */
#include "game/assets/scheduler/pending_list.h"

void PriorityList::PutIn(const Ref<DownloadInfo>& info) {
  if (Exists(info->Id())) return;
  // The negated priority puts high ones first, and the counter keeps equals in order of arrival:
  // priorities 5, 3, 5 get (-5,0), (-3,1), (-5,2), and the third goes before the second. The
  // priority is widened first, because a failed record has the smallest int, whose negation would
  // overflow.
  const Place place{-static_cast<long long>(info->Priority()), count_++};
  infos_[place] = info;
  places_[info->Id()] = place;
}

Ref<DownloadInfo> PriorityList::Peek(std::string_view infoId) const {
  const Place* place = places_.Find(infoId);
  return place ? infos_.at(*place) : nullptr;
}

Ref<DownloadInfo> PriorityList::PeekStartable(double realTime, bool includeBgTriggered) const {
  for (const auto& [place, info] : infos_)
    if (info->CanStart(realTime) &&
        (includeBgTriggered || info->TriggerMode() != DownloadTriggerMode::InBackground))
      return info;
  return nullptr;
}

void PriorityList::AddStartable(double realTime, std::vector<Ref<DownloadInfo>>& to) const {
  for (const auto& [place, info] : infos_)
    if (info->CanStart(realTime)) to.push_back(info);
}

Ref<DownloadInfo> PriorityList::TakeOut(std::string_view infoId) {
  // This reference keeps the record and its id alive while both maps let go of it.
  const Ref<DownloadInfo> info = Peek(infoId);
  if (!info) return nullptr;
  infos_.erase(places_.at(infoId));
  places_.erase(info->Id());
  return info;
}

void PriorityList::ForgetDelays() {
  for (const auto& [place, info] : infos_) info->ForgetDelay();
}

void PendingList::ForgetDelays() {
  requestedList_.ForgetDelays();
  alternateList_.ForgetDelays();
}

// The list is chosen by the demand at this moment, so End or MarkAsRequested must have run before.
void PendingList::PutIn(const Ref<DownloadInfo>& info) {
  (info->IsRequired() ? requestedList_ : alternateList_).PutIn(info);
}

Ref<DownloadInfo> PendingList::Peek(std::string_view infoId) const {
  const Ref<DownloadInfo> requested = requestedList_.Peek(infoId);
  return requested ? requested : alternateList_.Peek(infoId);
}

std::vector<Ref<DownloadInfo>> PendingList::Startable(double realTime) const {
  std::vector<Ref<DownloadInfo>> startable;
  for (const PriorityList* list : {&requestedList_, &alternateList_}) list->AddStartable(realTime, startable);
  return startable;
}

void PendingList::TakeOut(std::string_view infoId) {
  requestedList_.TakeOut(infoId);
  alternateList_.TakeOut(infoId);
}

// Requested records go first, even with the background fill switched off. The other list needs
// both flags: a free background slot and the fill switched on.
Ref<DownloadInfo> PendingList::TakeOut(bool includeBgTriggered, bool includeAlternate, double realTime) {
  if (const Ref<DownloadInfo> first = requestedList_.PeekStartable(realTime, includeBgTriggered))
    return requestedList_.TakeOut(first->Id());
  const Ref<DownloadInfo> first =
      includeBgTriggered && includeAlternate ? alternateList_.PeekStartable(realTime, true) : nullptr;
  return first ? alternateList_.TakeOut(first->Id()) : nullptr;
}

Ref<DownloadInfo> PendingList::MarkAsRequested(std::string_view infoId, DownloadTriggerMode triggerMode,
                                               int priority) {
  const Ref<DownloadInfo> info = Peek(infoId);
  if (!info) return nullptr;
  // Read before MarkAsRequested changes them, to tell which list holds the record and whether it
  // must move.
  const bool wasRequired = info->IsRequired();
  const int before = info->Priority();
  info->MarkAsRequested(triggerMode, priority);
  // A record required at 4 stays put on a request of 2, as its priority remains 4; a request of 6
  // moves it behind those already at 6.
  if (wasRequired && info->Priority() == before) return info;  // keeps its place among equals
  (wasRequired ? requestedList_ : alternateList_).TakeOut(infoId);
  requestedList_.PutIn(info);
  return info;
}
