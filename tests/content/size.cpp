// The game stays small: what ships is what a player needs until level 4, whatever events come.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/assets/asset_catalogue.h"
#include "tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

// A name is the path below builtContent, so that it can be compared with the entries of the
// catalogue.
struct ShippedFile {
  std::uintmax_t size;
  std::string name;
};

// Gathers first the names that don't ship with the game, then walks the built folder and keeps the
// files that are left, the largest first.
static std::vector<ShippedFile> ShippedFiles() {
  std::set<std::string> others = {"made.txt", "hidden_skin.txt"};  // notes of the tools
  for (const AssetEntry& asset :
       AssetCatalogue::Parse(ReadText(builtContent + "/asset_system/remote_assets.json")).assets)
    others.insert(asset.file);
  std::vector<ShippedFile> files;
  using Walk = fs::recursive_directory_iterator;
  // Linked folders are entered too, since their contents count as well. A Walk made without
  // arguments is the end.
  for (auto entry = Walk(builtContent, fs::directory_options::follow_directory_symlink); entry != Walk();
       ++entry) {
    const std::string name = entry->path().lexically_relative(builtContent);
    // The whole relative path is compared, so "icons" is skipped at the top while "x/icons" would
    // still be walked.
    if (name == "icons" || name == "icon_sources" || name == "painted")  // packed among the sprites
      entry.disable_recursion_pending();
    else if (entry->is_regular_file() && !others.contains(name) && !name.ends_with("made.txt") &&
             !name.ends_with(".stamp"))
      files.push_back({entry->file_size(), name});
  }
  // The test below reads its largest files from the front of this list.
  std::ranges::sort(files, std::greater(), &ShippedFile::size);
  return files;
}

TEST(Size, InstalledTheGameTakesLessThan100Megabytes) {
  // A megabyte is a million bytes here. 18 of the 100 are set aside for the program, which leaves
  // 82 for content.
  constexpr double all = 100e6, program = 18e6;
  double sum = program;
  std::string largest;
  const std::vector<ShippedFile> files = ShippedFiles();
  // Without this stop an empty build would pass as small, and the loop over the first 30 files
  // would read past the end.
  ASSERT_GT(files.size(), 100u);
  for (const ShippedFile& file : files) sum += double(file.size);
  for (std::size_t i = 0; i < 30; ++i)
    largest += Format("\n{0:0.0} MB {1}", double(files[i].size) / 1e6, files[i].name);
  EXPECT_LT(sum, all) << "The largest things that ship:" << largest
                      << "\nWhat comes after level 4 belongs to a remote line of content/assets/groups.json";
}

// A template shows at once what it names; what may be on its way is loaded by a LoadableImage.
TEST(Size, TemplatesNameOnlyIconsThatShip) {
  std::set<std::string> shipped;
  for (const AssetEntry& asset :
       AssetCatalogue::Parse(ReadText(builtContent + "/asset_system/shipped_assets.json")).assets)
    shipped.insert(asset.keys.front());
  for (const auto& file : fs::recursive_directory_iterator(SourceFile("/content/templates"))) {
    if (file.path().extension() != ".xml") continue;
    const std::string text = ReadText(file.path());
    constexpr std::string_view start = "sprite=\"icons/";
    for (std::size_t at = text.find(start); at != text.npos; at = text.find(start, at + 1)) {
      // The name begins 8 characters after the match, behind sprite=", and ends before the next
      // quote: sprite="icons/star" gives icons/star.
      const std::size_t name = at + start.find("icons/");
      const std::string icon = text.substr(name, text.find('"', name) - name);
      EXPECT_TRUE(shipped.contains(icon)) << file.path().filename() << ": " << icon;
    }
  }
}
