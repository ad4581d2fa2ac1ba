/*
 * Keeps the reset functions and the slots in containers that are made when first needed.
 * InitOnLoad runs the resets before it empties the slots, so a reset can still reach the old
 * singletons.
 */
#include "game/core/start/singleton.h"

#include <vector>

#include "engine/base/dict.h"
#include "engine/base/log.h"

namespace {

template <class T>
T& Kept() {  // never deleted: singletons are used until the process ends
  static T& kept = *new T;
  return kept;
}
using Resets = Dict<std::string, void (*)()>;

}  // namespace

void RuntimeResetter::Register(std::string_view name, void (*reset)()) { Kept<Resets>()[name] = reset; }

void RuntimeResetter::InitOnLoad() {
  // Taken out before the loop, so a reset that registers again doesn't change the table being
  // walked.
  const Resets resets = std::move(Kept<Resets>());
  for (const auto& [name, reset] : resets) {
    try {
      reset();
    } catch (...) {
      LogWarning("RuntimeResetter->InitOnLoad: type: {0}, exception: {1}", name,
                 DescribeException(std::current_exception()));
    }
  }
  InstanceContainer::Clear();
}

InstanceContainer::Slot::Slot() { Kept<std::vector<Slot*>>().push_back(this); }

void InstanceContainer::Clear() {
  // A copy, because clearing may create a new slot, which appends to the kept list. The newest
  // slot is cleared first.
  const std::vector<Slot*> slots = Kept<std::vector<Slot*>>();
  for (auto slot = slots.rbegin(); slot != slots.rend(); ++slot) (*slot)->Clear();
}

bool InstanceContainer::RefuseBind(std::string_view typeName) {
  LogWarning("InstanceContainer->Bind: can NOT bind type [{0}], because type ALREADY bind to other instance",
             typeName);
  return false;
}
