#include <cstdio>

#include "check.h"
#include "portrait.h"

static const char* const help =
    R"(The tailor makes the figure, her clothes and their icons out of content/figure and content/garments.

tailor --make                          make what has changed
tailor --figure PICTURE [WORD] ID...   a picture of her in these clothes; words come before the ids they are for:
    person=Mila pose=look|hips|walk|wave full=0..1 turn=DEGREES     / starts another figure beside the last one
    size=WIDTHxHEIGHT                                               of one figure, 480x1000 otherwise
tailor --check [ID...]                 skin that shows through clothes, in pixels, for all poses and shapes
--root FOLDER                          another project folder than the one it was built in
)";

static void MakePicture(const Workplace& place, const std::vector<std::string>& words) {
  std::vector<Sitter> sitters(1);
  int width = 480, height = 1000;
  for (size_t i = 1; i < words.size(); ++i) {
    size_t equals = words[i].find('=');
    std::string word = words[i].substr(0, equals),
                value = equals == std::string::npos ? "" : words[i].substr(equals + 1);
    if (word == "/") {
      sitters.emplace_back();
    } else if (word == "person") {
      sitters.back().person = value;
    } else if (word == "pose") {
      sitters.back().pose = value;
    } else if (word == "full") {
      sitters.back().full = std::stof(value);
    } else if (word == "turn") {
      sitters.back().turn = std::stof(value);
    } else if (word == "size") {
      width = std::stoi(value);
      height = std::stoi(value.substr(value.find('x') + 1));
    } else {
      sitters.back().clothes.push_back(word);
    }
  }
  WritePng(words.at(0), Portrait(place, sitters, width, height));
}

int main(int argc, char** argv) {
  std::string root = PROJECT_FOLDER, task;
  std::vector<std::string> words;
  for (int i = 1; i < argc; ++i) {
    std::string word = argv[i];
    if (word == "--root" && i + 1 < argc) {
      root = argv[++i];
    } else if (word.starts_with("--")) {
      task = word;
    } else {
      words.push_back(word);
    }
  }
  Workplace place{root + "/content", root + "/build/content", root + "/tools/tailor", root + "/engine"};
  try {
    if (task == "--make") {
      MakeAll(place);
    } else if (task == "--check") {
      CheckFit(place, words);
    } else if (task == "--figure" && words.size() > 1) {
      MakePicture(place, words);
    } else {
      std::fputs(help, stderr);
      return task == "--help" ? 0 : 2;
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
