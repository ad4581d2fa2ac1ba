// The player's time in a round: a round clock in the free corner of the dress-up. It counts real seconds, also while the phone
// rings. In the last ones nothing is sold any more, and at the end she is judged in what she wears.
#pragma once
#include <memory>

#include "engine/ui/image.h"
#include "game/common/dressup_interactor.h"

class Text;

// The clock itself; the game with the bubbles shows it, too.
class TopStylistDressViewTitle : public Component {
 public:
  Ref<Text> roundNumText, roundTimer;
  Ref<Image> ring, roundTitleBg;
  SpriteName lastPlate;            // behind the round, in the last seconds
  Color lastColor, lastTextColor;  // of ring and time then
  float lastSeconds = 20;

  void Show(int round, int rounds, float seconds);  // it stands still
  void CountTo(double end);                         // in real seconds since the start
  Event<float> onSecond;                            // with those that are left
  COMPONENT(Component, roundNumText, roundTimer, ring, roundTitleBg, lastPlate, lastColor, lastTextColor,
            lastSeconds)

 protected:
  void OnUpdate() override;

 private:
  void ShowTime(float left);
  float length_ = 1;
  double end_ = 0;  // 0: it doesn't run
  int shown_ = -1;  // seconds
};

class TopStylistClock : public DressupInteractor {
 public:
  TopStylistClock(int round, int rounds, float seconds);

  float SecondsLeft() const;  // below 0 when the time was up long ago; all of it before it runs
  double End() const { return end_; }
  void AddTime(float seconds);                           // also less; nothing while it stands still
  static inline std::weak_ptr<TopStylistClock> current;  // for testers: of the round that is being played

  bool HidesPreview() const override { return true; }
  std::string RefusesToSell(bool isOwned) const override;
  void OnShowed() override;
  void OnShowEnded() override;

 private:
  void Remind(float left);
  int round_, rounds_;  // from 1
  float seconds_;
  double end_ = 0;
  Ref<TopStylistDressViewTitle> title_;
};
