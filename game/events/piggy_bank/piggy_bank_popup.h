// PiggyBankPopup: the piggy on her shelf, how much she holds, and the one who comes after her. Once there is enough in her, a
// tap on the price opens her. On her last day her suitcase is packed.
#pragma once
#include "engine/ui/image.h"
#include "game/events/event_panel.h"
#include "game/events/piggy_bank/piggy_bank_event.h"

class EventTimeView;
class GameReward;
class PiggyBankIcon;
class PiggyBankUIProgress;
class Text;

class PiggyBankPopup : public EventPanel {
 public:
  Ref<SceneObject> card, iconParent, rays, next;
  Ref<PiggyBankUIProgress> progress;
  Ref<Text> progressText, priceText;
  std::vector<Ref<Text>> descTexts;
  std::vector<SpriteName> allPiggys;  // by their place in the series
  Ref<Image> piggyNext;
  Ref<QzButton> actionButton, action2Button;  // to the missions, and her price

  // Ends when it is closed. True: she went for the missions. By itself, or by a tap.
  static Task<bool> Show(Ref<PiggyBankEvent> piggy, bool isAuto);
  void ClosePanel() override;
  COMPONENT(EventPanel, card, iconParent, rays, next, progress, progressText, priceText, descTexts, allPiggys,
            piggyNext, actionButton, action2Button)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Fill(const Ref<PiggyBankEvent>& piggy);
  Task<> Open();
  Task<> Break(Ref<GameReward> gems);

  Ref<PiggyBankEvent> piggy_;
  Ref<PiggyBankIcon> icon_;
  bool isOpening_ = false;
};
