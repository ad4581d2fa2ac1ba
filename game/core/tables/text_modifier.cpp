#include "game/core/tables/text_modifier.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"

namespace {

std::vector<std::string> SplitLines(const std::string& text) {
  std::vector<std::string> lines = Split(Replace(Replace(text, "\r\n", "\n"), "\r", "\n"), '\n');
  if (lines.back().empty()) lines.pop_back();  // nothing follows a final line end
  return lines;
}

}  // namespace

void TextModifier::Warn(std::string_view key, std::string_view message) const {
  LogWarning("{0} TextModifier->{1}: {2}", logTag_, key, message);
}

bool TextModifier::ReadFromFile(const std::string& filePath) {
  if (Files::Read(filePath, content_)) return true;
  Warn("ReadFromFile", "file not exists in path: " + filePath);
  return false;
}

bool TextModifier::WriteToFile(const std::string& filePath) const {
  std::string error;
  if (Files::Write(filePath, content_, &error)) return true;
  Warn("WriteToFile", error);
  return false;
}

bool TextModifier::HasWork(std::string_view key, bool hasMods, std::string_view noMods) const {
  if (content_.empty())
    Warn(key, "no content");
  else if (!hasMods)
    Warn(key, noMods);
  return !content_.empty() && hasMods;
}

bool TextModifier::ModifyTexts(const std::vector<TextMod>& mods) {
  if (!HasWork("ModifyTexts", !mods.empty(), "no text mods")) return false;
  const std::string before = content_;
  for (const TextMod& mod : mods)
    if (!mod.pattern.empty()) content_ = Replace(content_, mod.pattern, mod.replace);
  return content_ != before;
}

bool TextModifier::ModifyLines(const std::vector<LineMod>& mods) {
  if (!HasWork("ModifyLines", !mods.empty(), "no line mods")) return false;
  std::string modified;
  bool hasMatch = false;
  for (const std::string& line : SplitLines(content_)) {
    std::string before, replacement, after;
    bool isMatch = false;
    for (const LineMod& mod : mods) {
      if (line.find(mod.pattern) == std::string::npos) continue;
      isMatch = true;
      if (!mod.before.empty()) before += mod.before + "\n";
      if (!mod.replace.empty()) replacement += mod.replace + "\n";
      if (!mod.after.empty()) after += mod.after + "\n";
    }
    const std::string result = before + (replacement.empty() ? line + "\n" : replacement) + after;
    modified += result;
    hasMatch = hasMatch || isMatch;
    if (isMatch)
      LogInfo("{0} TextModifier->ModifyLines: [Pattern]: {1}\n[Original]:\n{1}\n[Modified]:\n{2}", logTag_,
              line, result);
  }
  content_ = std::move(modified);
  return hasMatch;
}
