// ./play --score ITEM ... [--tags STYLE ...]: prints what an outfit is worth, item by item, for those who
// balance the game. Every item counts with one star.
#pragma once
#include <string>
#include <vector>

// What is printed; `error` tells what is wrong with the items or styles that were left out.
std::string DescribeOutfit(const std::vector<std::string>& items, const std::vector<std::string>& styles,
                           std::string& error);
int RunScoreCommand(const std::vector<std::string>& words);  // behind --score; the program's exit code
