/*
 * Picks one of three runs from the command line: the options' help, a printed outfit score or the
 * game itself. Options that can't be read end it with 2, before InitOnLoad.
 */
#include <cstdio>

#include "engine/loop/application.h"
#include "engine/loop/run_options.h"
#include "game/core/start/singleton.h"
#include "game/items/scoring/score_command.h"

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + count);
  const bool printsScore = !words.empty() && words.front() == "--score";
  std::string error;
  bool help = false;
  Options().title = "Hanger & Star";
  Options().folderName = "hanger-and-star";
  if (!printsScore && !ReadRunOptions(words, error, help)) {
    std::fprintf(stderr, "%s\n", error.c_str());
    return 2;
  }
  if (help) {
    std::printf("%s  --score ITEM ... [--tags STYLE ...]   prints what an outfit is worth, item by item\n",
                runOptionsHelp);
    return 0;
  }
  RuntimeResetter::InitOnLoad();
  // Drops the flag itself: --score hat coat hands over hat and coat. The test for an empty list
  // above makes begin() + 1 valid here.
  if (printsScore) return RunScoreCommand({words.begin() + 1, words.end()});
  return Application::Run();
}
