// Numbers as the player's language writes them: "3,399".
#pragma once
#include <string>

std::string NumberText(int number);
