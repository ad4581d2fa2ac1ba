// DecoKeysPanel: the track of keys. Her key climbs from what she has seen to what she has now, past each step that it opens; behind it
// shows what lies outside the studio that it has reached.
#pragma once
#include "game/decoration/panels/key_rows.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;

class DecoKeysPanel : public UIPanel {
 public:
  Ref<Image> _bg, _bgEffect, line;
  Ref<SceneObject> _listView, _listViewContent, _circleGo, _uiMask;
  Ref<Text> _circleXp;
  Ref<QzButton> _closeBtn;

  void OnInit(const std::string& name) override;
  void OnShow(const Arguments& closesItself) override;
  void ClosePanel() override;
  COMPONENT(UIPanel, _bg, _bgEffect, line, _listView, _listViewContent, _circleGo, _uiMask, _circleXp,
            _closeBtn)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override;

 private:
  struct Row {
    float middle;
    int keys;
    const DecoKeyStep* step;  // null: the first row, and what is still being built
    Ref<DecoKeysPanel_StudioItem> house;
    Ref<DecoKeysPanel_PlacementItem> card;
  };
  struct Line {  // of one studio
    float from, length;
    Ref<Image> climbed;
  };
  SceneObject* AddRow(const char* part, float height, int keys, const DecoKeyStep* step);
  void AddLine(float from, float to, const DecoStudio& studio);
  float HeightOf(int keys) const;
  int KeysAt(float height) const;
  void Stand(float height);
  void ShowOutside();
  Task<> Rise(bool closesItself);

  std::vector<Row> rows_;  // from the ground up
  std::vector<Line> lines_;
  float top_ = 0;
  int shown_ = 0, chimed_ = 0;  // keys
  std::string outside_;
  bool isRising_ = false;
};
