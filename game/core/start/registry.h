// Registry: what areas bring to a part of the game that doesn't know them, such as the shops that sell pieces. An area brings
// its own by a line in its .cpp file, and what nobody brings does not exist:
//
//   static const bool isShop = Registry<DressShop>::Add({.name = "Maze", .isActive = &IsOwnPiece, .showPopup = &Open});
//
// Who needs them walks through all of them, or finds one:
//
//   for (const DressShop& shop : Registry<DressShop>::All()) ...
//   const EventCard* card = Registry<EventCard>::Find(type, &EventCard::type);
//
// Where the order matters, the type says by Place() where each stands, mostly from the event's own rows (place_config.h).
#pragma once
#include <algorithm>
#include <vector>

struct RegistryOrder {
  static inline int tables = 0;  // how often tables were read: places may be others then
};

template <class T>
class Registry {
 public:
  static bool Add(T entry) {  // before main begins
    Entries().push_back(std::move(entry));
    order_ = -1;
    return true;
  }

  static const std::vector<T>& All() {
    if constexpr (requires(const T& entry) { entry.Place(); }) {
      if (order_ != RegistryOrder::tables)
        std::ranges::stable_sort(Entries(), {}, [](const T& entry) { return entry.Place(); });
      order_ = RegistryOrder::tables;
    }
    return Entries();
  }

  template <class Key, class Member>
  static const T* Find(const Key& key, Member T::* member) {  // null: nobody has brought it
    const auto found = std::ranges::find(Entries(), key, member);
    return found == Entries().end() ? nullptr : &*found;
  }

 private:
  static std::vector<T>& Entries() {
    static std::vector<T> entries;
    return entries;
  }
  static inline int order_ = -1;
};
