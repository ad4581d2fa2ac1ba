// LoadableImage: fills the image beside it with a sprite that is loaded by its asset id.
//
//   icon->LoadSprite("icons/Bag_StrawSun");
//
// Requests may follow one another quickly, as in a list whose cells are used again: only the newest one
// changes the image and is heard of. Until its sprite arrives nothing shows but the loading object, or a sign of what comes,
// pale: it stays there without a network, and gives way as soon as the picture can be had.
#pragma once
#include <functional>

#include "engine/ui/image.h"
#include "game/assets/module/asset_manager.h"

class LoadableImage : public Component {
 public:
  using LoadAction = std::function<void()>;
  using ResultAction = std::function<void(const AsyncResult<>&)>;

  Ref<Image> _image;  // the one beside it when none is named
  Ref<SceneObject> _loadingObject;
  bool _setNativeSize = true;  // the image takes the sprite's own size
  Vector3 _defaultScale{1, 1, 1};
  bool _resetMaterial = true;  // nothing of the last material stays

  Image* image();
  // An empty path changes nothing and reports nothing.
  void LoadSprite(const std::string& path, LoadAction onLoaded = {}, ResultAction onResult = {});
  void LoadSpriteMaterial(const std::string& path, const std::string& matPath, LoadAction onLoaded = {},
                          ResultAction onResult = {}, const Sprite* sign = nullptr);
  void RemoveSprite();
  COMPONENT(Component, _image, _loadingObject, _setNativeSize, _defaultScale, _resetMaterial)

 protected:
  void OnDestroyed() override;

 private:
  void Load(const std::string& path, const std::string& matPath, LoadAction onLoaded, ResultAction onResult,
            const Sprite* sign = nullptr);
  void ShowSign(const Sprite* sign);
  Task<> LoadWhenItIsHere(AssetLoadHandle<Sprite> failed, std::string matPath);
  Task<> SetSprite(AssetLoadHandle<Sprite> load, AssetLoadHandle<ImageMaterial> material, LoadAction onLoaded,
                   ResultAction onResult);

  AssetLoadHandle<Sprite> newest_, shown_;
  AssetLoadHandle<ImageMaterial> shownMaterial_;
  bool showsSign_ = false;
};

// Loads the same picture each time it comes to life.
class LoadableImageHandle : public LoadableImage {
 public:
  std::string imagePath;
  COMPONENT(LoadableImage, imagePath)

 protected:
  void OnCreated() override;
};
