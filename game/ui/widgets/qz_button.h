// QzButton: the button of every panel. It shrinks while it is pressed, and makes a sound.
//
// Of two buttons that are touched in the same frame only the first reacts, and each answers once in 0.3 s:
// a hasty double tap must not buy twice. Nor may its second tap pay for what only comes up under the finger: a button that
// spends answers a second after it has come.
#pragma once
#include "engine/base/curve.h"
#include "engine/ui/button.h"

class ScrollView;

class QzButton : public Button {
 public:
  bool m_ScaleEnable = true;
  Vector3 m_PressScale{0.95f, 0.95f, 0.95f};
  float m_PressTime = 0.15f;  // for the whole way down or up
  Curve m_AniCurve;
  bool m_SoundEnable = true;
  std::string m_SoundPath = "audio/sfx/tap_dialog";
  float m_limitClickIntervel = 0.3f;
  bool spends = false;  // money, gems, coins or what else she has saved

  // The frame in which a button, or whoever uses QzButtonFrameCount, took a tap. Others ask it to learn
  // whether a tap of this frame was for them.
  static inline std::int64_t frameCount = 0;

  void SetScaleEnable(bool enable);
  void SetSoundEnable(bool enable) { m_SoundEnable = enable; }
  virtual const std::string& GetSoundPath() const { return m_SoundPath; }
  void ResetClickEnable() { locksUntil_ = 0; }
  void
  LetRead();  // what it spends has changed, as on the next page of a popup: it waits as if it had just come

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Button, m_ScaleEnable, m_PressScale, m_PressTime, m_AniCurve, m_SoundEnable, m_SoundPath,
            m_limitClickIntervel, spends)

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ScaleTo(Vector3 scale);
  Routine GiveUpPress();

  static inline Ref<QzButton> owner_;  // of the present press
  static inline std::int64_t downFrame_ = 0;
  int scaleTween_ = 0;
  double locksUntil_ = 0;  // in game time
};

// A button in a list: a drag that begins on it moves the list.
class QzButtonScrollRect : public QzButton,
                           public PotentialDragHandler,
                           public BeginDragHandler,
                           public DragHandler,
                           public EndDragHandler {
 public:
  Ref<ScrollView> scrollRect;  // the nearest one around it
  bool canDrag = true;

  void SetDragEnabled(bool enabled);
  void OnPointerUp(PointerEvent& event) override;
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(QzButton, scrollRect, canDrag)

 protected:
  void OnStart() override;
};

// For other controls: onChanged="SaveFrameCount" makes their taps count as a button's.
class QzButtonFrameCount : public Component {
 public:
  void SaveFrameCount();
  COMPONENT(Component)
};
