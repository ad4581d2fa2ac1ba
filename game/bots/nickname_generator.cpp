/*
 * Makes up nicknames from a table of words, where a word with a higher count is drawn more often.
 * A number is added, some letters become signs, and a few of those that remain are capitalised.
 */
#include "game/bots/nickname_generator.h"

#include <algorithm>
#include <cctype>

#include "engine/base/type_info.h"
#include "game/core/basics/random_tool.h"

REGISTER_TYPE(NicknameConfig)
TABLE_HOLDER(NicknameJson)

std::string NicknameGenerator::ReplaceSpecialChars(std::string_view nickname) {
  // The two strings pair up by place, so "stella" becomes "$+3ll@". Capitals aren't in the list
  // and stay.
  constexpr std::string_view letters = "aeiost", signs = "@3!0$+";
  std::string text(nickname);
  for (char& letter : text)
    if (const std::size_t place = letters.find(letter); place != letters.npos) letter = signs[place];
  return text;
}

std::string NicknameGenerator::GenerateNickname() {
  std::vector<std::string> words;
  std::vector<int> counts;
  for (const auto& [word, row] : StaticDataService<NicknameJson>::Instance().GameData.nicknames) {
    words.push_back(word);
    counts.push_back(row.count);
  }
  const int place = RandomTool::GetRandomByWeight(counts);
  // If no word can be drawn, the name is just the two digits, so it is never empty below.
  const std::string word = place < 0 ? "" : words[place];
  std::string name = ReplaceSpecialChars(word + std::to_string(GameRandom().Range(10, 99)));
  // Capitals come after the signs, which replace only small letters. Digits and signs don't change
  // and a place can come up twice, so there may be fewer capitals than rounds.
  for (int capitals = GameRandom().Range(1, 4); capitals > 0; --capitals) {
    char& letter = name[GameRandom().Range(0, static_cast<int>(name.size()))];
    letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  }
  return name;
}
