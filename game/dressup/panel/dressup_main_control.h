// DressupMainControl: somebody is dressed. Above the sheet she stands and turns under the finger; on it are the things to wear.
// The sheet rises when a kind is opened.
#pragma once
#include <memory>

#include "game/common/dressup.h"
#include "game/core/device/touch_gesture.h"
#include "game/dressup/lists/dressup_lists.h"
#include "game/ui/panels/ui_panel.h"

class DressupMenu;
class DressupStep;
class DressupPurchaseTip;
class PieceList;
class QzButton;
class RectTransform;
class Text;
class WishCard;

class DressupMainControl : public UIPanel {
 public:
  Ref<Text> title, submitTipText, purchaseTipText;
  Ref<QzButton> info;                   // the title, and what kind of mission it is
  Ref<SceneObject> note;                // beside that kind
  Ref<SceneObject> kind, ownTitle;      // ownTitle: in place of both while she dresses herself
  Ref<DressupPurchaseTip> submitTip;    // what is missing
  Ref<DressupPurchaseTip> purchaseTip;  // why a piece came off, what a wish means
  Ref<DressupPurchaseTip> infoTip;      // at the title: there is more to read
  Ref<SceneObject> arrows;              // around her feet
  Ref<SceneObject> glitter;             // on what she has just put on
  Ref<WishCard> wishCard;
  Ref<DressupMenu> menu;
  Ref<PieceList> list;
  Ref<RectTransform> sheet;
  Ref<QzButton> back, roleView, submit;
  Ref<QzButton> leavePreview;  // all that is left then
  Ref<QzButton> ornament;      // hides what belongs to the dress or the hair style that she wears
  Ref<SceneObject> ornamentOn;
  Ref<SceneObject> controls;       // all that leaves for the preview
  Ref<SceneObject> sideButtons;    // beside her, above the sheet
  Ref<SceneObject> stepPlace;      // on the sheet, above the clothes
  Color readyColor, waitingColor;  // of the label of Submit

  Task<DressupResult> Begin(DressupOrder order);
  Task<> EndNow();
  DressupHint Hint() const;
  bool SellsLocked() const { return order_.sellsLocked; }
  const std::vector<DressTag1>& BonusTags() const { return order_.bonusTags; }
  COMPONENT(UIPanel, title, note, submitTipText, purchaseTipText, info, kind, ownTitle, submitTip,
            purchaseTip, infoTip, arrows, glitter, wishCard, menu, list, sheet, back, roleView, submit,
            leavePreview, ornament, ornamentOn, controls, sideButtons, stepPlace, readyColor, waitingColor)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;
  void OnUpdate() override;

 private:
  class Busy {  // for as long as it lives, however the flow that holds it ends
   public:
    Busy(DressupMainControl& view, bool DressupMainControl::*what) : view_(&view), what_(what) {
      view.*what = true;
    }
    ~Busy() {
      if (view_) (*view_).*what_ = false;
    }
    Busy(const Busy&) = delete;

   private:
    Ref<DressupMainControl> view_;
    bool DressupMainControl::*what_;
  };

  void Open(DressCategory category);
  Task<> Tap(const DressupPiece& piece);
  Task<bool> PutOn(Ref<Role> role, std::string id);
  Task<> Improve(const DressupPiece& piece);
  Task<> GoForPrize(std::string id);
  void OnChanged();
  void SetPreview(bool isPreview);
  void SwitchOrnament();
  void ShowOrnamentSwitch();
  void Turn(const FGDragGesture& drag);
  void LetGo(const FGTapGesture& tap);
  Task<> Submit();
  void Leave();  // as she is
  void LabelSubmit(std::string key);
  void AddStep();
  void SetStep(bool isInStep);
  void ShowStepNumber();
  void End(bool isSubmitted);
  std::vector<const PropItemConfig_Dress*> Worn() const;  // without what she came with
  bool IsWorn(const DressupPiece& piece) const;
  std::vector<std::string> Unpaid() const;  // of these
  bool Undoes(const DressupPiece& piece) const;
  int ScoreOf(PropBagData& piece) const;        // here
  int WorthOf(PropBagData& piece) const;        // as a suggestion
  int GainOf(const DressupPiece& piece) const;  // on top of all that she wears; 0: it takes something away
  const DressupPiece* BestPiece(const std::function<int(const DressupPiece&)>& worth) const;
  DressupHint HintToMore() const;
  DressupHint HintTo(const PropItemConfig_Dress& dress, bool isWorn) const;
  std::string Missing() const;  // names what she still needs; empty: nothing
  void ShowMissing();
  void Tell(const std::string& textKey);  // why something doesn't go
  void TellItRests(const DressupPiece& piece);
  void Explain(const std::string& text);
  void PointAtInfo();
  void PointAtHerFeet();
  void PlaceBefore(float height, SceneObject& thing) const;  // of her, in metres above the floor
  void Glitter(DressCategory category);
  void RemindHer();
  void LookAtHer();
  void LookFor(DressCategory category);  // from where it is seen best
  void FaceFront();

  DressupOrder order_;
  Ref<DressupStep> step_;
  bool isInStep_ = false;
  float glitterHeight_ = 0;
  std::vector<std::string> own_;  // what she came with: it costs and counts nothing
  std::unique_ptr<DressupLists> lists_;
  TaskSource<DressupResult> end_;
  bool isPreview_ = false, isSubmitting_ = false, isImproving_ = false;
  DressCategory looksFor_ = DressCategory::None;  // the kind of what was put on last: the camera is near it
  float turned_ = 0;                              // degrees, by the finger
  float idle_ = 0;                                // seconds since she touched anything
  bool isReady_ = false;                          // nothing is missing
  bool wasPaying_ = false;                        // when the time was up
  bool isReminded_ = false;                       // since she last changed
  bool wasBarefoot_ = false;                      // and nothing else, when she was told the last time
  std::string prize_;                             // that the player leaves for
};
