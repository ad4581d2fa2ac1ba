// What the debug panel shows. Every area describes its rows here as it starts; nothing is built before
// somebody opens the panel, so callbacks may read data that is not there yet.
//
//   START_UP_STEP("DemoDebugLayer.Add", [] {      // the debug module runs these in its order
//     auto row = DebugLayer::Config().GetTab(GameDebugTabs::Mission)->AddDefaultPrefabs("Missions");
//     row->AddButton("Skip", [] { GameEntry::GetModule<MissionManager>().Skip(); });
//     row->AddToggle({MakeRef<DebugLayerToggleData>("Free", &IsFree, &SetFree)});
//   })
//
// The first page is "Main"; each tab is one more. Rows and their records may be changed later: a panel shows
// what holds when it builds the page.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class DebugLayerButton;
class DebugLayerChildLayer;
class DebugLayerToggle;
class SceneObject;

ENUM(DebugLayerButtonType, int, Button, Toggle, ToggleButton)

struct GameDebugTabs {
  static constexpr const char *Dress_Wardrobe = "Dress Wardrobe", *Mission = "Mission", *Home = "Home",
                              *TestBuy = "Test Buy", *FTUE = "FTUE", *ABTest = "ABTest", *Event = "Events",
                              *RoomDeco = "RoomDeco";
};

// ---- what stands in a row

class IDebugLayerButtonDataBase : public Object {
 public:
  std::string name;
  virtual DebugLayerButtonType buttonType() const = 0;
};

class DebugLayerButtonData : public IDebugLayerButtonDataBase {
 public:
  std::function<void()> OnClickAction;
  std::function<void(DebugLayerButton&)> OnButtonClickAction;
  std::function<void(DebugLayerButton&)> InitAction;  // once the button is there

  DebugLayerButtonData() = default;
  DebugLayerButtonData(std::string label, std::function<void()> onClick) : OnClickAction(std::move(onClick)) {
    name = std::move(label);
  }
  DebugLayerButtonType buttonType() const override { return DebugLayerButtonType::Button; }
};

// A row that keeps at most one of its switches on.
class IDebugLayerToggleRoot {
 public:
  virtual ~IDebugLayerToggleRoot() = default;
  virtual void SetSelectToggle(DebugLayerToggle* toggleButton) = 0;
};

class DebugLayerToggleData : public IDebugLayerButtonDataBase {
 public:
  std::string info;  // for the callbacks: the key that a choice stands for
  // A switch, or a button that is lit while it is on.
  DebugLayerButtonType toggleButtonType = DebugLayerButtonType::Toggle;
  std::function<bool()> InitAction;
  std::function<void(bool)> OnToggleAction;
  std::function<bool(const DebugLayerToggleData&)> InitDataAction;  // wins over the first one
  std::function<void(const DebugLayerToggleData&, bool)> OnToggleDataAction;
  std::function<void(DebugLayerToggle&, bool)> OnButtonToggleAction;
  IDebugLayerToggleRoot* toggleRoot = nullptr;  // the row that holds it, for a single choice

  explicit DebugLayerToggleData(std::string label) { name = std::move(label); }
  DebugLayerToggleData(std::string label, std::function<bool()> init, std::function<void(bool)> onToggle)
      : InitAction(std::move(init)), OnToggleAction(std::move(onToggle)) {
    name = std::move(label);
  }
  DebugLayerButtonType buttonType() const override { return toggleButtonType; }
};

// ---- rows

class DebugLayer2PrefabsData : public Object, public IDebugLayerToggleRoot {
 public:
  std::string name;                                  // above it; none: no title
  std::string prefabsName;                           // its template, in templates/debug
  int order = 0;                                     // higher ones come first
  std::function<void(SceneObject&)> OnCreateAction;  // the row is there, with its buttons
  std::function<bool()> ActiveFunc;                  // false: it is not built
  std::vector<Ref<IDebugLayerButtonDataBase>> buttonList;
  Ref<DebugLayerToggle> selectToggleButton;

  void AddButton(std::string label, std::function<void()> onClick);
  void AddButton(const std::vector<Ref<IDebugLayerButtonDataBase>>& array);
  void AddButtons(std::vector<std::pair<std::string, std::function<void()>>> buttons);
  void AddToggle(const std::vector<Ref<DebugLayerToggleData>>& toggleDatas);
  void SetSelectToggle(DebugLayerToggle* toggleButton) override;
};

class DebugLayerSliderData : public DebugLayer2PrefabsData {
 public:
  Vector2 range{0, 1};  // the lowest value, and how far it reaches from there
  std::function<float()> InitAction;
  std::function<void(float)> OnValueChangedAction;
  bool saveAuto = true;  // off: the row gets a button that reports the value

  DebugLayerSliderData(std::string title, std::function<float()> init, std::function<void(float)> onChanged)
      : InitAction(std::move(init)), OnValueChangedAction(std::move(onChanged)) {
    name = std::move(title);
  }
};

class DebugLayerInputFieldData : public DebugLayer2PrefabsData {
 public:
  // What the save callback answers then stands in the field.
  std::function<std::string()> InitAction;
  std::function<std::string(const std::string&)> OnValueSaveDelegate;

  DebugLayerInputFieldData(std::string title, std::function<std::string()> init,
                           std::function<std::string(const std::string&)> onSave)
      : InitAction(std::move(init)), OnValueSaveDelegate(std::move(onSave)) {
    name = std::move(title);
  }
};

// ---- pages

class DebugLayerConfig : public Object {
 public:
  std::string name;
  std::string prefabName = "DebugLayer";  // of a panel of its own
  int sortingOrder = 10010;
  std::vector<Ref<DebugLayer2PrefabsData>> prefabsList;
  std::vector<Ref<DebugLayerConfig>> tabList;

  DebugLayerConfig* GetTab(std::string_view tab);  // made when it is missing
  DebugLayerConfig* GetTabData(std::string_view tab) const;

  void Add(const Ref<DebugLayer2PrefabsData>& prefabsData);
  DebugLayer2PrefabsData* Add(std::string title, std::string prefab);
  DebugLayer2PrefabsData* AddDefaultPrefabs(std::string title,
                                            std::function<void(DebugLayerChildLayer&)> onCreated = {});
  void AddSlider(const Ref<DebugLayerSliderData>& sliderData);
  void AddInputField(const Ref<DebugLayerInputFieldData>& inputFieldData);
  std::vector<Ref<DebugLayer2PrefabsData>> GetSortList() const;
};
