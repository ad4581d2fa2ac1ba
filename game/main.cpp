#include <cstdio>

#include "engine/loop/application.h"
#include "engine/loop/run_options.h"
#include "game/core/singleton.h"
#include "game/items/scoring/score_command.h"

int main(int count, char** arguments) {
  std::string error;
  bool help = false;
  if (!ReadRunOptions({arguments + 1, arguments + count}, error, help)) {
    std::fprintf(stderr, "%s\n", error.c_str());
    return 2;
  }
  if (help) {
    std::fputs(runOptionsHelp, stdout);
    return 0;
  }
  RuntimeResetter::InitOnLoad();
  if (!Options().scoreItems.empty()) return RunScoreCommand();
  return Application::Run();
}
