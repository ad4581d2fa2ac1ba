// GalleryBots: six rivals beside each other, dressed for the points, the wish and the style that are set below them
// ("open ui/gallery/Bots" in a script). Every second one has to be above these points, the others below.
#pragma once
#include "game/bots/ootd_bot_generator.h"
#include "game/common/mission/requirement.h"
#include "game/gallery/gallery_stage.h"

class Dropdown;
class QzButton;
class Role;
class Slider;
class StageView;

class GalleryBots : public GalleryStage {
 public:
  Ref<Slider> points;
  Ref<Dropdown> wish, style;
  Ref<QzButton> again;
  Ref<Text> pointsText;
  std::vector<Ref<Text>> totals;
  Ref<StageView> view;  // of all of them

  void OnDispose() override;
  COMPONENT(GalleryStage, points, wish, style, again, pointsText, totals, view)

 protected:
  void OnCreated() override;
  void OnStage(Stage& stage) override;

 private:
  Task<> BringFigures();
  void DressAll();
  Task<> Dress(std::size_t place);

  OOTDBotGenerator generator_;
  std::vector<RequirementConfig> wishes_;  // to choose from
  std::set<std::string> worn_;             // by the others
  std::vector<Ref<Role>> figures_;
};
