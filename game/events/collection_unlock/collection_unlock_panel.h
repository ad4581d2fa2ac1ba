// CollectionUnlockPanel: a shop's window with a collection: who wears it, what she still lacks of it, what that costs and saves.
// It shows; whoever put it there sells.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/items/rewards/reward_module.h"

class LoadableImage;
class LoadablePicture;
class QzButton;
class Slider;
class Text;

class CollectionUnlockPanel : public Component {
 public:
  Ref<LoadablePicture> _collectionPopBg, _avatar;  // _avatar: in windows that have one of their own
  Ref<Text> _collectionName, _popName, _collectionText, _savePrice;
  Ref<SceneObject> save, _collectionRewardGroup;
  Ref<LoadableImage> _collectionIcon;
  Ref<Slider> _colelctionProgress;
  Ref<QzButton> m_ButtonDressTry, _purchaseButton;
  Color color, tooDearColor;  // of the price

  // For testers.
  static inline bool isShowId = false;   // behind its name
  static inline std::size_t pieces = 0;  // so many of the collection are shown; 0: what she lacks

  std::function<void()> onBuy, onTry;
  void Show(const std::string& collection);
  const std::string& Collection() const { return collection_; }
  bool IsTried() const;                                  // she has worn it
  SceneObject* PlaceOf(const std::string& piece) const;  // null: it isn't among them
  Task<> LetFly(RewardList pieces);  // home, those of this collection, each from its own place
  COMPONENT(Component, _collectionPopBg, _avatar, _collectionName, _popName, _collectionText, _savePrice,
            save, _collectionRewardGroup, _collectionIcon, _colelctionProgress, m_ButtonDressTry,
            _purchaseButton, color, tooDearColor)

 protected:
  void OnCreated() override;

 private:
  void ShowPieces();
  void ShowPrice();

  std::string collection_;
  std::vector<std::pair<std::string, Ref<SceneObject>>> places_;
};
