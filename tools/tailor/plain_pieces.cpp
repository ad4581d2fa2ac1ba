#include "tools/tailor/plain_pieces.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/tailor/store.h"
#include "tools/tailor/table/picture.h"

// What the icons of bags and jewels are: a drawn shape, its colours, and a pattern.
static std::map<std::string, Words> ReadIcons(const std::string& content) {
  std::map<std::string, Words> icons;
  std::istringstream sheet(ReadText(content + "/wardrobe/accessories.txt"));
  for (std::string row; std::getline(sheet, row);) {
    std::istringstream cell(row.substr(row.rfind('|') + 1));
    Words icon;
    for (std::string word; cell >> word;) {
      if (word[0] == '#')
        icon.Set(icon.All().contains("main") ? "trim" : "main", word);
      else if (!icon.All().contains("drawn"))
        icon.Set("drawn", content + "/art/items/" + word + ".svg");
      else
        icon.Set("print", word);
    }
    icons[row.substr(0, row.find(' '))] = std::move(icon);
  }
  return icons;
}

std::vector<Description> PlainPieces(const std::string& content) {
  std::vector<Description> all = ReadDescriptions(content + "/figure/underwear.txt");
  const std::map<std::string, Words> icons = ReadIcons(content);
  for (Description& jewel : ReadDescriptions(content + "/jewels")) {
    for (Piece& piece : jewel.pieces) {
      if (!piece.words.Has("drawn")) continue;
      const auto icon = icons.find(jewel.id);
      if (icon == icons.end()) throw std::runtime_error(jewel.id + " has no drawn icon");
      for (const auto& [word, value] : icon->second.All())
        if (!piece.words.Has(word) || word == "drawn") piece.words.Set(word, value);
      jewel.line += MarkOf({piece.words.Text("drawn", "")}) + piece.words.Text("main", "") +
                    piece.words.Text("trim", "") + piece.words.Text("print", "");
    }
    all.push_back(std::move(jewel));
  }
  return all;
}
