#pragma once
#include "picture.h"

// Where a sprite lies: its page and its upper left corner there, without the padding around it.
struct Place {
  int page = 0, x = 0, y = 0;
};

constexpr int PageSize = 2048;
// The colour of the edge is repeated this far around each sprite, and sprites keep to a grid of the same
// size: so none takes colour from its neighbour, not even drawn at an eighth of its size.
constexpr int Padding = 8;

// Finds a place for every size, the pages in the order of the sizes' groups. Empty sizes get none.
struct Box {
  int width = 0, height = 0;
  int group = 0;  // sprites of one group share pages
};
std::vector<Place> Arrange(const std::vector<Box>& boxes, int* pageCount);

// Writes page_N.rgba and sprites.json into `folder`.
void WritePages(const std::vector<Picture>& pictures, const std::vector<Pixels>& drawn,
                const std::string& folder);
