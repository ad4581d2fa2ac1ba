// OfferPageView: a page of an offer: where it plays, what its pack holds, how long it stays, what it costs. It shows; whoever put it there
// sells. Hair and fairy tales each have a form of their own.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/events/collection_offers/page_offer.h"

class LoadablePicture;
class QzButton;
class Text;
class TryOnButton;

class OfferPageView : public Component {
 public:
  std::function<void()> onBuy, onTry, onEnd;

  void Show(const PageOfferModule& offer, const PageOfferConfig& row, bool isAlone = false);
  const PageOfferConfig& Row() const { return *row_; }
  bool IsTried() const;                    // she has worn what it holds
  Task<> LetFly(const RewardList& goods);  // home, those of this page, each from its own place
  COMPONENT(Component)

 protected:
  struct Parts {
    Text& name;
    LoadablePicture& place;
    SceneObject &goods, &time;
    QzButton& buy;
    TryOnButton& tryOn;
  };
  virtual Parts GetParts() const = 0;

 private:
  const PageOfferConfig* row_ = nullptr;
  std::vector<std::pair<std::string, Ref<SceneObject>>> places_;  // of what it shows, by id
};
