/*
 * Keeps cleared records in one queue for each concrete type. Release puts them in at the back and
 * TakeFree hands them out from the front, passing ownership to the caller.
 */
#include "game/core/basics/reference_pool.h"

#include <deque>
#include <map>
#include <typeindex>

#include "engine/base/log.h"
#include "game/core/start/singleton.h"

namespace {

using Pools = std::map<std::type_index, std::deque<std::unique_ptr<IReference>>>;
Pools& ThePools() {
  static Pools& pools = *new Pools;  // records come back until the process ends
  RuntimeResetter::Register("ReferencePool", &ReferencePool::ClearAll);
  return pools;
}

}  // namespace

IReference* ReferencePool::TakeFree(const std::type_info& type) {
  auto& free = ThePools()[type];
  if (free.empty()) return nullptr;
  IReference* reference = free.front().release();
  free.pop_front();
  return reference;
}

void ReferencePool::Release(IReference* reference) {
  // Owns the record before Clear runs, so one that fails to clear is deleted on return. The queue
  // is chosen by the object's real type, which must be the T that Acquire asks for.
  std::unique_ptr<IReference> returned(reference);
  if (Guarded("ReferencePool", [&] { reference->Clear(); }))
    ThePools()[typeid(*reference)].push_back(std::move(returned));
}

int ReferencePool::FreeCount(const std::type_info& type) { return static_cast<int>(ThePools()[type].size()); }

void ReferencePool::ClearAll() { ThePools().clear(); }
