// StepReport: analytics learn, once for each, which steps of the tutorial a player reaches; the tutorial defines it. What the
// steps are called says the table FTUEEventConfig.
//
//   constexpr StepReport told{"Tutorial step Shop"};
//   told(2);
#pragma once
#include <initializer_list>
#include <string_view>

struct StepReport {
  std::string_view tutorial;
  void operator()(int step, int level = 0) const;  // level: that has brought it, if its name is "Level up X"
  void FirstOf(std::initializer_list<int> steps,
               int step) const;  // one of them; none of the others is told any more
};
