// AssetGroupSet: things whose assets are fetched ahead, one after another, in the order in which they were added. A mark
// goes round among those that are still to come.
#pragma once
#include <algorithm>
#include <vector>

template <class Id>
struct AssetGroupInfo {
  Id id{};
  bool isFinished = false;    // it was fetched, or can't be in this run of the game
  bool isSuccessful = false;  // and all of it is here
};

template <class Info>
class AssetGroupSet {
 public:
  using Id = decltype(Info::id);

  void Add(Info info) {  // a known id is ignored
    if (!Find(info.id)) infos_.push_back(std::move(info));
  }
  Info* Find(const Id& id) {
    const auto found = std::ranges::find(infos_, id, &Info::id);
    return found == infos_.end() ? nullptr : &*found;
  }

  // The marked one; the mark then goes on. Null: nothing is left.
  Info* NextPending() {
    for (std::size_t passed = 0; passed < infos_.size(); ++passed) {
      const std::size_t place = (next_ + passed) % infos_.size();
      if (infos_[place].isFinished) continue;
      next_ = place + 1;
      return &infos_[place];
    }
    return nullptr;
  }
  void GoOnAfter(const Id& id) {  // from the beginning when there is no such thing
    const Info* info = Find(id);
    next_ = info ? info - infos_.data() + 1 : 0;
  }
  void Finish(const Id& id, bool isSuccessful) {
    GoOnAfter(id);
    if (Info* info = Find(id)) {
      info->isFinished = true;
      info->isSuccessful = isSuccessful;
    }
  }

  bool IsFinished() const { return std::ranges::all_of(infos_, &Info::isFinished); }
  bool IsSuccessful() const { return std::ranges::all_of(infos_, &Info::isSuccessful); }

 private:
  std::vector<Info> infos_;
  std::size_t next_ = 0;  // may lie behind the last
};
