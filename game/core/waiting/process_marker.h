// OrderlyProcessMarker: numbers operations that may overlap, so that a newer one supersedes those before it.
// Ending one ends all that began earlier; their own end then answers false, and their results are dropped.
#pragma once
#include <set>

class IProcessMarker {
 public:
  virtual ~IProcessMarker() = default;
  virtual int MarkProcessStart() = 0;
  virtual bool MarkProcessEnd(int processId) = 0;
  virtual bool IsInProcess(int processId) const = 0;
};

class OrderlyProcessMarker : public IProcessMarker {
 public:
  int MarkProcessStart() override {
    processIds_.insert(next_);
    return next_++;
  }
  bool MarkProcessEnd(int processId) override {
    if (!IsInProcess(processId)) return false;
    processIds_.erase(processIds_.begin(), processIds_.upper_bound(processId));
    return true;
  }
  bool IsInProcess(int processId) const override { return processIds_.contains(processId); }

 private:
  std::set<int> processIds_;
  int next_ = 0;
};
