// DebugRows: what an event shows of itself in the debug panel, on its tab "Events":
//
//   static const bool hasDebugRows = Registry<EventDebugRows>::Add({"Rain", [](DebugRows& rows) {
//     rows.AddNumber("Rain last index", [] { return Rain().LastIndex(); }, [](int index) { Rain().Restart(index); });
//   }});
#pragma once
#include <functional>
#include <string>

#include "game/core/start/registry.h"

class DebugRows {
 public:
  virtual ~DebugRows() = default;
  virtual void AddNumber(std::string name, std::function<int()> get, std::function<void(int)> set) = 0;
  virtual void AddButtons(std::string title,
                          std::vector<std::pair<std::string, std::function<void()>>> buttons) = 0;
};

struct EventDebugRows {
  std::string_view name;
  void (*add)(DebugRows& rows);
  std::string_view Place() const { return name; }
};
