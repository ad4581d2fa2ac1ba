// IActivityUIControl: a page of the missions' panel, a list that a tab leads to: a component on a node below "strip" in
// ui/ActivityMainView.xml, beside a tab of its type.
#pragma once
#include <string>

#include "game/common/activities.h"

class IActivityUIControl {
 public:
  virtual ~IActivityUIControl() = default;
  virtual enum ActivityType ActivityType() const = 0;
  virtual std::string Location() const = 0;     // in analytics
  virtual bool IsOpen() const { return true; }  // else neither the tab nor the page is there
  virtual void InitData() = 0;                  // it comes into sight: all of it is filled anew
  // She has turned to it, or comes back to it from a card.
  virtual void Show(bool isBackBtn) { (void)isBackBtn; }
};
