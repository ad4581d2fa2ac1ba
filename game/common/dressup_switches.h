// GameDebugDressup: what testers change in the dress-up, the wardrobe and the cameras. The debug panel sets it; for players
// all of it is off.
#pragma once
#include <functional>
#include <optional>
#include <string>

struct GameDebugDressup {
  static inline bool DebugEnable = false;     // the dress-up has a button of its own, and shows the score
  static inline bool Dressup_ShowID = false;  // of pieces and collections
  static inline bool Dressup_ShowItemPower = false;  // also of what isn't hers
  static inline bool SortByID = false;               // lists hold all there is, in the order of their ids
  static inline bool SortReverse = false;
  static inline bool m_IgnoreBadIcon = false;
  static bool IgnoreBadIcon() {
    return DebugEnable && m_IgnoreBadIcon;
  }  // cells don't wait for their pictures
  static inline bool DisableCamera = false;     // it stays where it is
  static inline bool DisableResetRole = false;  // who was turned stays so
  static inline bool ScrollToSelected = false;  // lists open at what she wears
  static inline bool SkipResultCamera = false;  // no score is revealed
  static inline bool HideDialogShadow = false;  // people who talk stand without one

  static inline std::optional<int> FastResult;  // the stars of this dress-up; 0: it is lost
  static inline std::function<void(const std::string& collection)> TryOn;
};
