// What content/garments says about a garment: an id, words about all of it, then its pieces, each opened by
// a slash and its kind:
//   Skirt_Sunny name="Sunny Skirt" main=#E79A4B / skirt top=816 hem=500 pleats=24 / belt height=20
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "tools/tailor/table/field.h"

class Words {
 public:
  void Set(const std::string& word, const std::string& value) { values_[word] = value; }
  void Remove(const std::string& word) { values_.erase(word); }
  bool Has(const std::string& word) const;
  float Number(const std::string& word, float otherwise) const;
  std::vector<float> Numbers(const std::string& word) const;  // "12,40"; empty where the word isn't given
  vec3 Vector(const std::string& word, vec3 otherwise = vec3(0)) const;  // of up to three numbers
  std::string Text(const std::string& word, const std::string& otherwise) const;
  const std::map<std::string, std::string>& All() const { return values_; }
  Words Unread() const;       // those that nobody asked for
  void RefuseUnread() const;  // throws when a word was given that nobody asked for

 private:
  std::map<std::string, std::string> values_;
  mutable std::set<std::string> read_;
};

struct Piece {
  std::string kind;
  Words words;
};

struct Description {
  std::string id;
  std::string line;  // as written
  Words words;
  std::vector<Piece> pieces;

  std::string Category() const {  // "Dress" of Dress_SatinSlip and of dress_0001_01
    std::string category = id.substr(0, id.find('_'));
    if (!category.empty()) category[0] = static_cast<char>(std::toupper(category[0]));
    return category;
  }
};

Description ParseDescription(const std::string& line);
// Of one file, or of every .txt in a folder. An indented line goes on with the description above it.
std::vector<Description> ReadDescriptions(const std::string& path);
