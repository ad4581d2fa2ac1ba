#include "tools/tailor/table/description.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/base/text.h"

bool Words::Has(const std::string& word) const {
  read_.insert(word);
  return values_.count(word) > 0;
}

std::string Words::Text(const std::string& word, const std::string& otherwise) const {
  return Has(word) ? values_.at(word) : otherwise;
}

static float NumberIn(const std::string& word, const std::string& text) {
  float number = 0;
  if (!ParseFloat(text, number)) throw std::runtime_error(word + " can't be " + text);
  return number;
}

float Words::Number(const std::string& word, float otherwise) const {
  return Has(word) ? NumberIn(word, values_.at(word)) : otherwise;
}

std::vector<float> Words::Numbers(const std::string& word) const {
  std::vector<float> numbers;
  std::istringstream in(Text(word, ""));
  for (std::string number; std::getline(in, number, ',');) numbers.push_back(NumberIn(word, number));
  return numbers;
}

vec3 Words::Vector(const std::string& word, vec3 otherwise) const {
  std::vector<float> numbers = Numbers(word);
  for (size_t i = 0; i < numbers.size() && i < 3; ++i) otherwise[int(i)] = numbers[i];
  return otherwise;
}

Words Words::Unread() const {
  Words unread;
  for (const auto& [word, value] : values_)
    if (!read_.contains(word)) unread.Set(word, value);
  return unread;
}

void Words::RefuseUnread() const {
  for (auto& [word, value] : values_) {
    if (!read_.count(word)) throw std::runtime_error("unknown word " + word);
  }
}

// Splits at spaces outside quotes.
static std::vector<std::string> Split(const std::string& line) {
  std::vector<std::string> parts;
  std::string part;
  bool quoted = false;
  for (char c : line + " ") {
    if (c == '"') {
      quoted = !quoted;
    } else if (c == ' ' && !quoted) {
      if (!part.empty()) parts.push_back(part);
      part.clear();
    } else {
      part += c;
    }
  }
  return parts;
}

Description ParseDescription(const std::string& line) {
  Description description;
  description.line = line;
  bool opens = false;
  for (const std::string& part : Split(line)) {
    size_t equals = part.find('=');
    if (part == "/") {
      opens = true;
    } else if (opens) {
      description.pieces.push_back({part, {}});
      opens = false;
    } else if (description.id.empty()) {
      description.id = part;
    } else {
      Words& words = description.pieces.empty() ? description.words : description.pieces.back().words;
      words.Set(part.substr(0, equals), equals == std::string::npos ? "1" : part.substr(equals + 1));
    }
  }
  return description;
}

std::vector<Description> ReadDescriptions(const std::string& path) {
  std::vector<std::filesystem::path> files;
  if (path.ends_with(".txt")) {
    files.push_back(path);
  } else {
    for (auto& entry : std::filesystem::directory_iterator(path))
      if (entry.path().extension() == ".txt") files.push_back(entry.path());
  }
  std::sort(files.begin(), files.end());
  std::vector<Description> all;
  for (auto& file : files) {
    std::ifstream in(file);
    std::string description;
    auto finish = [&] {
      if (!description.empty()) all.push_back(ParseDescription(description));
      description.clear();
    };
    for (std::string line; std::getline(in, line);) {
      if (line.empty() || line[0] == '#') continue;
      if (line[0] != ' ') finish();
      description += line;
    }
    finish();
  }
  return all;
}
