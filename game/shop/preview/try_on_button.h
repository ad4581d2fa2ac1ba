// TryOnButton: stands on a button and lets her try on what an offer holds. What is still on its way to this phone is fetched first.
//
//   tryOn->Offer("HairOffer_1", goods);
//   tryOn->onBack = [this](std::vector<std::string> kept) { Choose(kept); };
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/items/rewards/reward_module.h"

class TryOnButton : public Component {
 public:
  std::function<void()> onTry;
  // What she wears of it at first; none: what suits the offer.
  std::function<std::vector<std::string>()> chosen;
  std::function<void(std::vector<std::string>)> onBack;  // with what she still wore of it

  // Hidden when there is nothing to wear. The name tells analytics and the downloads which offer it is.
  void Offer(std::string name, RewardList goods);
  bool IsTried() const { return isTried_; }  // she has worn it since the offer opened
  COMPONENT(Component)

 protected:
  void OnCreated() override;

 private:
  Task<> Try();

  std::string name_;
  RewardList goods_;
  bool isOpen_ = false, isTried_ = false;
};
