// RangeValue: what a piece, a kind or a whole outfit can score, from the least to the most, both included.
#pragma once
#include <algorithm>

struct RangeValue {
  int min = 0, max = 0;

  bool IsScore() const { return min <= max && max > 0; }  // something can be worth that much
  bool Contains(int value) const { return min <= value && value <= max; }
  bool Overlaps(RangeValue other) const { return other.max >= min && other.min <= max; }
  RangeValue Intersect(RangeValue other) const {  // no score when they don't overlap
    return {std::max(min, other.min), std::min(max, other.max)};
  }
  RangeValue Without(int score) const { return {std::max(min - score, 0), std::max(max - score, 0)}; }
  friend RangeValue operator+(RangeValue a, RangeValue b) { return {a.min + b.min, a.max + b.max}; }
  friend RangeValue operator-(RangeValue a, RangeValue b) { return {a.min - b.min, a.max - b.max}; }
};
