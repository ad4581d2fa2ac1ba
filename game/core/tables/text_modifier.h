// TextModifier: edits a text by rules: replacements anywhere, and lines added around, or put in place of,
// every line that holds a pattern. For tools that patch build and configuration files.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class TextModifier {
 public:
  struct TextMod {
    std::string pattern, replace;
  };
  struct LineMod {  // what is empty adds nothing
    std::string pattern, before, after, replace;
  };

  explicit TextModifier(std::string logTag = "") : logTag_(std::move(logTag)) {}

  bool ReadFromFile(const std::string& filePath);  // false when there is none; the text then stays
  void ReadFromString(std::string text) { content_ = std::move(text); }
  bool WriteToFile(const std::string& filePath) const;
  const std::string& WriteToString() const { return content_; }

  bool ModifyTexts(const std::vector<TextMod>& mods);  // whether the text changed
  bool ModifyLines(const std::vector<LineMod>& mods);  // whether a line matched; mends all line ends

 private:
  bool HasWork(std::string_view key, bool hasMods, std::string_view noMods) const;
  void Warn(std::string_view key, std::string_view message) const;

  std::string content_, logTag_;
};
