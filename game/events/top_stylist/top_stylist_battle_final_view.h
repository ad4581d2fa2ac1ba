// TopStylistBattleFinalView: the last two, side by side. Only who wins gets more: a crown, a golden rim, and paper; the other one
// keeps her card and her smile.
#pragma once
#include "engine/ui/image.h"
#include "game/events/top_stylist/top_stylist_competitor.h"
#include "game/ui/panels/ui_panel.h"

class Text;

class TopStylistBattlePkCompetitor : public Component {
 public:
  Ref<Picture2D> iconImage;
  Ref<Image> face;
  Ref<Text> nameText, scoreText;
  Ref<SceneObject> infoGo, winnerGo;
  SpriteName mineFace;
  float rises = 40;

  void Init(const TopStylistCompetitor& info);
  void PlayWinEffect();
  COMPONENT(Component, iconImage, face, nameText, scoreText, infoGo, winnerGo, mineFace, rises)
};

class TopStylistBattleFinalView : public UIPanel {
 public:
  Ref<TopStylistBattlePkCompetitor> leftCompetitor, rightCompetitor;
  Ref<SceneObject> particleGo, light;

  static Task<Ref<TopStylistBattleFinalView>> Open(Ref<TopStylistCompetitor> left,
                                                   Ref<TopStylistCompetitor> right);
  void ShineOn(const TopStylistCompetitor& one, float seconds);
  void PlayWinEffect(bool isLeft);
  COMPONENT(UIPanel, leftCompetitor, rightCompetitor, particleGo, light)

 protected:
  void OnCreated() override { particleGo->SetActive(false); }
  bool OnBackButtonPress() override { return true; }  // it ends by itself
};
