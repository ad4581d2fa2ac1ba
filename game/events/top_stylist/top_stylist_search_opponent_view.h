// TopStylistSearchOpponentView: four mirrors before the closed curtain. Hers is lit; in the others one dark figure follows the
// other, until the lamps flare up and somebody stands there.
#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "game/events/top_stylist/top_stylist_competitor.h"
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class Text;

class TopStylistSearchCompetitor : public Component {
 public:
  Ref<SceneObject> bgGo, iconParent, plate;  // bgGo: while nobody has come
  Ref<Picture2D> opponentIcon;
  Ref<LoadablePicture> figure;
  Ref<Image> frame;
  Ref<Graphic> light;
  Ref<Text> nameText;
  SpriteName litFrame, darkFrame;

  void Init(Ref<TopStylistCompetitor> info, Color color);
  const Ref<TopStylistCompetitor>& Who() const { return info_; }
  void Search();
  void Find();  // she has come
  bool IsShown() const { return isShown_; }
  COMPONENT(Component, bgGo, iconParent, plate, opponentIcon, figure, frame, light, nameText, litFrame,
            darkFrame)

 private:
  Routine Wait();
  Routine Appear();
  void Light();
  Ref<TopStylistCompetitor> info_;
  bool isShown_ = false;
  int lastFigure_ = -1;
};

class TopStylistSearchOpponentView : public UIPanel {
 public:
  Ref<SceneObject> competitorParent;
  std::string competitorSubParentPrefix = "icon";  // with a number from 1 on: where a mirror hangs
  std::vector<Color> lights;                       // of the mirrors

  static Task<Ref<TopStylistSearchOpponentView>> Open();
  // Ends when all stand before their mirrors. False: somebody couldn't come.
  Task<bool> Find(TopStylists all);
  COMPONENT(UIPanel, competitorParent, competitorSubParentPrefix, lights)

 protected:
  void OnDestroyed() override;
  bool OnBackButtonPress() override { return true; }  // it ends by itself

 private:
  std::vector<Ref<TopStylistSearchCompetitor>> mirrors_;
};
