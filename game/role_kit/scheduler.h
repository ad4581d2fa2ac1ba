// Who may change a role when several operations of one kind run at once. Each asks for the key of its kind before it
// loads anything, and gives it back when it is about to change her; one that has lost the key meanwhile changes nothing.
#pragma once
#include <map>
#include <string>

#include "engine/base/ref.h"

class Scheduler {
 public:
  virtual ~Scheduler() = default;
  // A token, or none when somebody else goes first. Without a key there is never one.
  virtual Ref<Object> Retain(const std::string& key) = 0;
  bool Holds(const std::string& key, const Ref<Object>& token) const;
  bool Release(const std::string& key, const Ref<Object>& token);  // false: it was lost

 protected:
  std::map<std::string, Ref<Object>> tokens_;  // of who holds each key
};

class FirstExclusiveScheduler : public Scheduler {  // while the first runs, all others are refused
 public:
  Ref<Object> Retain(const std::string& key) override;
};

class LastExclusiveScheduler : public Scheduler {  // the newest takes over from those that still run
 public:
  Ref<Object> Retain(const std::string& key) override;
};
