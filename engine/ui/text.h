// Text: a label. Its role in the look (type="heading") gives size and weight; marks like <color=berry> and
// <sprite name="coin"> are obeyed. Centred lines are about equally long. What it prefers is right at once after a
// change, because many boxes are sized from it.
#pragma once
#include <string>

#include "engine/draw/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

class Text : public Graphic {
 public:
  std::string text;
  std::string type = "body";  // see content/style/style.json
  float size = 0;             // 0: that of its role
  Alignment align = Alignment::MiddleCenter;
  bool wraps = true;
  float shrinkTo = 0.85f;    // of the size, before it is cut; 1: never
  int maxLines = 0;          // 0: as many as it takes
  bool equalDigits = false;  // for numbers that change, so that they don't wobble
  bool rich = true;
  float letterSpacing = 0;
  float outline = 0;
  Color outlineColor;
  std::size_t lettersShown = SIZE_MAX;  // fewer while it types itself in; its lines stand already

  void SetText(std::string newText) { text = std::move(newText); }
  float PreferredWidth() const;  // on one line
  float PreferredHeight(float width) const;
  Vector2 PreferredSize(float room) const override;
  const TextLayout& Shown() const;  // as it stands in the rectangle now
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Graphic, text, type, size, align, wraps, shrinkTo, maxLines, equalDigits, rich, letterSpacing,
            outline, outlineColor)

 private:
  TextStyle CurrentStyle() const;

  void BalanceLines(const TextStyle& style, Vector2 box) const;

  // Layouts ask for the same sizes in every frame.
  struct Measured {
    std::string text;
    TextStyle style;
    float width = -1, height = 0;      // on one line
    float room = -1, heightThere = 0;  // in the last room that was too narrow for it
  };
  mutable Measured measured_;
  mutable TextLayout layout_;
  mutable float indent_ = 0;  // of the box that the lines were balanced in
  mutable std::string laidOutText_;
  mutable TextStyle laidOutStyle_;
  mutable Vector2 laidOutSize_{-1, -1};
};
