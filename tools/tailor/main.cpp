#include <cstdio>
#include <sstream>

#include "tools/tailor/check.h"
#include "tools/tailor/pictures/icon.h"
#include "tools/tailor/pictures/photographer.h"
#include "tools/tailor/sheets.h"

static const char* const help =
    R"(The tailor makes the figure, her clothes and their icons out of content/figure and content/garments.

tailor --make [ID...]                  make what has changed, or of that only these models and faces
tailor --figure PICTURE [WORD]... ID...   a picture of her in these clothes
    person=mila way=WHO full=0..1 style=HAIR skin=#..   who she is; all words of content/figure/people.txt
    do=MOVEMENT mood=MOOD time=SECONDS               what she does, and when the picture is taken
    frames=10 time=FROM to=TO                        moments of it, side by side
    turn=DEGREES at=HEIGHT area=HALF size=480x1000   from where she is seen; at= from near
tailor --piece PICTURE ID [WORD]...    a garment that nobody wears, on clear ground: turn=DEGREES size=900
tailor --check [ID...]                 skin that shows through clothes, in pixels, for some poses and all shapes
tailor --check-pairs [ID...]           the same for two garments that go together, with inner cloth; new faults
tailor --sheets FOLDER                 pictures of all faces, hair, shapes, accessories and movements
--root FOLDER                          another project folder than the one it was built in
)";

static void MakePicture(const Workplace& place, const std::vector<std::string>& given) {
  std::vector<std::string> clothes;
  Words words;
  for (size_t i = 1; i < given.size(); ++i) {
    const size_t equals = given[i].find('=');
    if (equals == std::string::npos)
      clothes.push_back(given[i]);
    else
      words.Set(given[i].substr(0, equals), given[i].substr(equals + 1));
  }
  const Sitting sitting = ParseSitting(words, clothes);
  Photographer photographer(place, sitting.width, sitting.height);
  WritePng(given.at(0), photographer.Film(sitting.sitter, sitting.view, sitting.times));
}

static void MakePiece(const Workplace& place, const std::vector<std::string>& words) {
  std::string line;
  for (size_t i = 1; i < words.size(); ++i) line += words[i] + " ";
  const Description piece = ParseDescription(line);
  IconMaker maker(place.built + "/textures", int(piece.words.Number("size", 900)));
  const Model model = ReadModel(place.built + "/models/" + piece.id + ".model");
  WritePng(words.at(0), maker.Make(model, piece.Category(), piece.words.Number("turn", 0), 1));
}

int main(int argc, char** argv) {
  std::string root = PROJECT_FOLDER, task;
  std::vector<std::string> words;
  for (int i = 1; i < argc; ++i) {
    const std::string word = argv[i];
    if (word == "--root" && i + 1 < argc)
      root = argv[++i];
    else if (word.starts_with("--"))
      task = word;
    else
      words.push_back(word);
  }
  const Workplace place(root);
  try {
    if (task == "--make") {
      MakeAll(place, words);
    } else if (task == "--check") {
      CheckFit(place, words);
    } else if (task == "--check-pairs") {
      return CheckPairs(place, words) ? 0 : 1;
    } else if (task == "--sheets" && !words.empty()) {
      MakeSheets(place, words[0]);
    } else if (task == "--piece" && words.size() > 1) {
      MakePiece(place, words);
    } else if (task == "--figure" && !words.empty()) {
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
