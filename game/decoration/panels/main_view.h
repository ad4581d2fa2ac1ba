// DecoMainView: her studio lies open from wall to wall. Below it the street with all her studios, above how many places are furnished
// and how far her keys are.
#pragma once
#include "game/decoration/flows/studio_visit.h"
#include "game/ui/panels/ui_panel.h"

class DecoPassiveIncomeUI;
class DecoSeProgress;
class Image;
class DecoStudioItem;
class QzButton;
class ScrollView;
class Text;

class DecoMainView : public UIPanel {
 public:
  Ref<SceneObject> signs, progress, _selectStudioRoot, _content, studioItem, leftArrow, rightArrow;
  Ref<QzButton> closeButton, keysButton, hurry;
  Ref<ScrollView> _loopList;  // the street
  Ref<Text> _textProgress;
  Ref<Image> _textBg;
  Color _greenColor, _redColor;  // of that sign: all that is open is furnished; something waits
  Ref<DecoPassiveIncomeUI> _decoPassiveIncomeRootUI;
  Ref<DecoSeProgress> _decoSeProgress;

  void OnInit(const std::string& name) override;
  void OnShow(const Arguments& args) override;
  void ClosePanel() override;  // only while she looks around
  COMPONENT(UIPanel, signs, progress, _selectStudioRoot, _content, studioItem, leftArrow, rightArrow,
            closeButton, keysButton, hurry, _loopList, _textProgress, _textBg, _greenColor, _redColor,
            _decoPassiveIncomeRootUI, _decoSeProgress)

 protected:
  bool OnBackButtonPress() override;

 private:
  Task<> Begin();
  void BuildStreet();
  void ShowStreet(bool isBrowsing);
  void ShowHouses();
  void Refresh();
  void ShowArrows(bool isMoving);

  Ref<StudioVisit> visit_;
  std::vector<Ref<DecoStudioItem>> studios_;
};
