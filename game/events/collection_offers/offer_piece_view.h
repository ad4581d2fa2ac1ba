// OfferPieceView: a piece that she may choose. It hangs from a rail or lies in velvet, lights up when she takes it, and bears a tick
// once it is hers.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/events/collection_offers/pick_offer.h"

class Animator;
class CanvasGroup;
class LoadableImage;
class QzButton;

class OfferPieceView : public Component {
 public:
  Ref<QzButton> button, buttonTip, buttonDetail;
  Ref<SceneObject> rewardView, bg_select, bg_normal2, tick, selectLight, completeView;

  std::function<void()> onChosen;
  void Show(const PickOffer::Piece& piece, bool isBought);
  void Select(bool isSelected);
  void SetComplete();

  const PickOffer::Piece& Piece() const { return piece_; }
  bool IsSelected() const { return isSelected_; }
  bool IsComplete() const { return isComplete_; }
  COMPONENT(Component, button, buttonTip, buttonDetail, rewardView, bg_select, bg_normal2, tick, selectLight,
            completeView)

 protected:
  void OnCreated() override;

 private:
  PickOffer::Piece piece_;
  bool isSelected_ = false, isComplete_ = false;
};
