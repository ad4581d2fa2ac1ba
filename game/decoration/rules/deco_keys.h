// DecoKeys: the track of keys. Each step opens a studio or places of it once she has so many keys. What her keys have reached and
// she has not yet seen open is pending: the panel of keys runs over it, and from then on it counts as shown.
#pragma once
#include "game/decoration/rules/deco_elements.h"

struct DecoKeyStep {
  std::string id;
  DecoStudio* studio = nullptr;
  std::vector<DecoPlacement*> placements;
  int keys = 0;
  bool opensStudio = false;  // the first of its studio
  int index = 0, last = 0;   // "2/5" of its studio
  bool isLastOfStudio = false;
};

struct DecoKeyBatch {            // all that is pending
  DecoStudio* studio = nullptr;  // of the last step
  std::vector<DecoPlacement*> placements;
  bool opensStudio = false, hasLastPlacement = false;
  bool IsEmpty() const { return !studio; }
};

class DecoKeys {
 public:
  void Build(const DecoConfigJson& tables, DecoElements& elements);
  const std::vector<DecoKeyStep>& Steps() const { return steps_; }
  const DecoKeyStep& ComingSoon() const { return comingSoon_; }

  int Owned() const;    // as far as they count: not beyond the last step
  int Shown() const;    // as the panel of keys has shown them
  void MarkShown();     // it has caught up
  bool HasAll() const;  // more would be worth nothing
  DecoKeyBatch Pending() const;
  const DecoKeyStep* PendingStep() const;  // to tell of: a studio before places; null when there is none

  struct Progress {  // towards the next step that she hasn't seen
    float share = 0;
    std::string icon;
    bool isValid = false;
  };
  Progress MenuProgress() const;
  DecoPlacement* GuidePlacement() const;  // which the first keys open; null when there is none
  DecoStudio* GuideStudio() const;        // the last that her keys have reached; null when there is none

 private:
  std::vector<DecoKeyStep> steps_;
  DecoKeyStep comingSoon_;
  int menu_ = 0;  // as the ring in the top bar stands
};
