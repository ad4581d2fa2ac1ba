#pragma once
#include "note.h"

// Reads a recipe; content/sounds/recipes.md explains its words. Errors name the line.
Recipe ReadRecipe(const std::string& text);
