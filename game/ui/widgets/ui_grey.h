// UIGrey: takes the colour out of things that can't be used now.
#pragma once

class Graphic;

struct UIGrey {
  static void SetUIGrey(Graphic* graphic, bool isGrey);
  static void SetSoftMaskUIGrey(Graphic* graphic, bool isGrey) { SetUIGrey(graphic, isGrey); }
};
