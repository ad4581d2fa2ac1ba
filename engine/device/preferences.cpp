/*
 * Keeps the preferences in memory and mirrors them in two JSON files, the present one and the copy
 * before it. The first call that needs a value loads them through All, which takes the first file
 * whose checksum doesn't contradict it, and damaged contents as a last resort. Save copies the
 * whole map and hands it to the disk writer's thread, where Write moves the present file to the
 * older place and writes a new one. Loading fills the list of stuck files and Write empties it, so
 * Forget waits for the writer before it clears that list.
 */
#include "engine/device/preferences.h"

#include <charconv>

#include "engine/base/checksum.h"
#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/files.h"

namespace {

struct Value {
  bool isText = false;
  int number = 0;
  std::string text;
};
using Values = Dict<std::string, Value>;

// Whether the text is to the letter what was written. An older build wrote none that could tell.
enum class Checked { Good, Unknown, Changed };

Values values;
bool isLoaded = false, isDoubtful = false;
// Filled beside values when both files fail their checksum, since by then both may have been moved
// aside and .last can't be read again.
Values changedBefore;            // what the copy before said, when neither file is vouched for
std::vector<std::string> stuck;  // damaged files that could not be moved away yet; nothing is saved before

constexpr std::string_view checksumKey = "checksum of all above";

std::string PathOf(std::string_view name) {
  return GameFolders().persistent + "/preferences" + std::string(name) + ".json";
}

std::string Print(const Values& all) {
  std::string text = "{";
  for (const auto& [key, value] : all) {
    text += text.size() > 1 ? ",\n" : "\n";
    AppendJsonText(text, key);
    text += ": ";
    if (value.isText)
      AppendJsonText(text, value.text);
    else
      text += std::to_string(value.number);
  }
  // The checksum covers the text up to the last value, without the comma that follows. For one
  // number a = 1 that is an open brace, a line break and "a": 1. The comma is left out when there
  // are no values, as JSON allows none there.
  return Format("{0}{1}\n\"{2}\": \"{3}\"\n}}\n", text, all.empty() ? "" : ",", checksumKey, Checksum(text));
}

Checked Check(std::string_view text) {
  // The last occurrence counts, as the checksum stands at the end; the same words inside an
  // earlier value do no harm.
  const std::size_t key = text.rfind(Format("\n\"{0}\": \"", checksumKey));
  if (key == text.npos) return Checked::Unknown;
  std::string_view above = text.substr(0, key);
  // Takes off the comma that Print put after the last value, so that both sides sum the same text.
  if (above.ends_with(',')) above.remove_suffix(1);
  return text.substr(key).ends_with(Format(": \"{0}\"\n}}\n", Checksum(above))) ? Checked::Good
                                                                                : Checked::Changed;
}

Values Parse(std::string_view text) {
  const JsonValue tree = JsonValue::Parse(text);
  if (tree.kind != JsonValue::Record) throw JsonError("not a list of preferences");
  Values all;
  for (const auto& [key, member] : tree.members) {
    Value& value = all[key];
    value.isText = member.kind == JsonValue::Text;
    // A number that from_chars can't take stays 0, and one like 1.5 ends at the point and gives 1.
    if (value.isText)
      value.text = member.text;
    else
      std::from_chars(member.text.data(), member.text.data() + member.text.size(), value.number);
  }
  // The checksum is a member like the others to the JSON reader; left in, Has would find it and
  // Print would write it twice.
  all.erase(std::string(checksumKey));
  return all;
}

// A file that can't be read may still be mended by hand one day, so nothing is ever written over it.
bool KeepAside(const std::string& path, std::string& error) {
  std::string aside;
  // The empty name lets the loop run once before anything is looked up; then it counts on to the
  // first free number.
  for (int number = 1; aside.empty() || Files::Exists(aside); ++number)
    aside = PathOf(".damaged-" + std::to_string(number));
  if (!Files::Rename(path, aside, &error)) return false;
  LogWarning("preferences: the damaged file is kept as {0}", aside);
  return true;
}

bool Load(const std::string& path, Values& out, Checked& checked, std::string& error) {
  std::string text;
  if (!Files::Read(path, text, &error)) return false;
  try {
    // Set before Parse, which may throw. When the file can't be read at all, checked stays unset,
    // so callers look at it after a success alone.
    checked = Check(text);
    out = Parse(text);
    return true;
  } catch (const JsonError& problem) {
    error = problem.what();
    return false;
  }
}

Values& All() {
  if (isLoaded) return values;
  isLoaded = true;
  isDoubtful = false;
  values.clear();
  changedBefore.clear();
  std::vector<Values> changed;
  // Newest first. A file that is missing is no damage, so a first start ends with no values and no
  // doubt.
  for (const std::string& path : {PathOf(""), PathOf(".last")}) {
    if (!Files::Exists(path)) continue;
    std::string error = "it has changed";
    Checked checked;
    Values found;
    if (Load(path, found, checked, error)) {
      if (checked != Checked::Changed) {
        // A file without a checksum is used, but marked as doubtful.
        isDoubtful = checked == Checked::Unknown;
        return values = std::move(found);
      }
      changed.push_back(std::move(found));
    }
    LogError("preferences: can't read {0}: {1}", path, error);
    if (!KeepAside(path, error)) stuck.push_back(path);
  }
  // One wrong letter in both files still leaves all others.
  if (!changed.empty()) {
    isDoubtful = true;
    values = std::move(changed.front());
    if (changed.size() > 1) changedBefore = std::move(changed.back());
  }
  return values;
}

// On the writer's thread. Whatever step fails, the present file or the one before it is whole.
bool Write(const Values& all, std::string& error) {
  // Damaged files go first: the rename below would otherwise push one over the good copy in .last.
  while (!stuck.empty()) {
    if (!KeepAside(stuck.back(), error)) return false;
    stuck.pop_back();
  }
  const std::string path = PathOf("");
  // If an earlier Write moved the file away and then failed, there is nothing here to move, and
  // .last keeps the good copy.
  if (Files::Exists(path) && !Files::Rename(path, PathOf(".last"), &error)) return false;
  return Files::Write(path, Print(all), &error);
}

// Its address alone is used, as the mark by which Save names its jobs to the disk writer.
const char slot = 0;

}  // namespace

namespace Preferences {

std::string GetText(std::string_view key, std::string_view otherwise) {
  const Value* value = All().Find(key);
  return value && value->isText ? value->text : std::string(otherwise);
}
std::string GetTextBeforeLastSave(std::string_view key) {
  // A save still under way may be moving the files; after it, .last holds what stood before that
  // save.
  DiskWriter::Wait();
  Values before;
  std::string error;
  Checked checked;
  if (!Load(PathOf(".last"), before, checked, error) || checked == Checked::Changed) before = changedBefore;
  const Value* value = before.Find(key);
  return value ? value->text : std::string();
}
// The comma loads the values first, as loading is what sets the flag.
bool IsDoubtful() { return All(), isDoubtful; }
int GetInt(std::string_view key, int otherwise) {
  const Value* value = All().Find(key);
  return value && !value->isText ? value->number : otherwise;
}
bool Has(std::string_view key) { return All().contains(key); }
void SetText(std::string_view key, std::string_view value) { All()[key] = {true, 0, std::string(value)}; }
void SetInt(std::string_view key, int value) { All()[key] = {false, value, {}}; }
void Delete(std::string_view key) { All().erase(key); }
void DeleteAll() { All().clear(); }

void Save(DiskWriter::WhenDone whenDone) {
  // The map is copied here, on the caller's thread, so later changes don't reach a save that has
  // been handed over.
  DiskWriter::Run([all = All()](std::string& error) { return Write(all, error); }, std::move(whenDone),
                  &slot);
}

// Changes that were not saved are lost: the next use clears the map and reads the files again.
void Forget() {
  DiskWriter::Wait();
  isLoaded = false;
  stuck.clear();
}

}  // namespace Preferences
