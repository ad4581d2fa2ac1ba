/*
 * Hands out one token for each key and compares tokens by identity, so an operation can find out
 * after a wait whether the key is still its own.
 */
#include "game/role_kit/scheduler.h"

bool Scheduler::Holds(const std::string& key, const Ref<Object>& token) const {
  const auto held = tokens_.find(key);
  return token && held != tokens_.end() && held->second == token;
}

bool Scheduler::Release(const std::string& key, const Ref<Object>& token) {
  return Holds(key, token) && tokens_.erase(key) > 0;
}

Ref<Object> FirstExclusiveScheduler::Retain(const std::string& key) {
  if (key.empty() || tokens_.contains(key)) return nullptr;
  return tokens_[key] = MakeRef<Object>();
}

Ref<Object> LastExclusiveScheduler::Retain(const std::string& key) {
  if (key.empty()) return nullptr;
  // The new token replaces the old one, so Holds and Release turn false for the earlier holder.
  return tokens_[key] = MakeRef<Object>();
}
