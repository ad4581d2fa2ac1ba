// UILayerManager: keeps panels in the layers of the UI root, so that later panels show above earlier ones and
// higher layers above lower ones.
//
// A panel's order is 1000 for each layer below its own and 100 for each earlier panel of the same layer.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/ref.h"

class Canvas;
class RectTransform;
class SceneObject;
class UISortSubLayer;

// What the layers need of a panel.
class ILayer {
 public:
  virtual ~ILayer() = default;
  virtual SceneObject* PanelObject() const = 0;
  virtual Canvas* PanelCanvas() const = 0;
  virtual const std::string& LayerName() const = 0;
  virtual const std::vector<Ref<UISortSubLayer>>& SubLayers() const = 0;
  virtual int LayerIndex() const = 0;  // among the panels of its layer
  virtual void SetLayerIndex(int index) = 0;
  virtual bool IsAvailable() const = 0;
};

struct Layer {
  int _layerIndex = -1;
  std::string _layerName = "none";
  Ref<RectTransform> _layerRoot;
};

class UILayerManager : public Object {
 public:
  using Panels = std::vector<Ref<ILayer>>;

  UILayerManager(const std::vector<Ref<RectTransform>>& layerRoots, Ref<RectTransform> defaultRoot);

  RectTransform* DefaultTransform() const { return defaultLayer_._layerRoot.Get(); }
  const Layer& GetLayerByName(std::string_view name) const;  // the default layer when there is none
  int GetLayerDepth(std::string_view layerName) const { return GetLayerByName(layerName)._layerIndex * 1000; }

  void SetLayer(const Ref<ILayer>& panel);  // to the top of the layer that it names
  void UnSetLayer(const Ref<ILayer>& panel) { UnRegisterILayer(panel); }
  void RegisterILayer(const Ref<ILayer>& panel, int layerIndex);
  void UnRegisterILayer(const Ref<ILayer>& panel);

  int GetMaxLayerIndex(std::string_view layerName) const;  // -1 when the layer is empty
  int LayerIndex(const Ref<ILayer>& panel) const;          // its place in the layer's list, or -1
  void SetPosZ(ILayer& panel, int layerIndex) const;
  void SetDepth(ILayer& panel, int layerIndex) const;

  bool HasPopup(std::string_view layerName);
  bool HasPopup(const std::function<bool(const ILayer&)>& match) const;

 private:
  Dict<std::string, Layer> layers_;
  Dict<std::string, Panels> panels_;  // of each named layer
  Layer defaultLayer_;
};
