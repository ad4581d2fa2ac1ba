// Short messages that say why something can't be done now, one after another.
//
//   NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Purchase_Failed_NoInternet_001"));
#pragma once
#include <deque>

#include "game/core/start/singleton.h"
#include "game/ui/panels/game_tip_info_data.h"
#include "game/ui/panels/ui_panel.h"

class DressupPurchaseTip;
class Text;

// Shows what its function gives it until there is nothing left.
class NormalTipsPanel : public UIPanel {
 public:
  using GetTips = std::function<std::optional<GameTipInfoData>()>;
  Ref<DressupPurchaseTip> _tips;
  Ref<Text> _text;
  GetTips OnGetTipsFunc;

  static void Create(GetTips func, const std::function<void(NormalTipsPanel*)>& onCreated);
  void ShowTips();

  void OnInit(const std::string& name) override;
  void OnHide(std::function<void()> onPlayHideEnd) override;
  COMPONENT(UIPanel, _tips, _text)

 private:
  void OnTipsShowEnd();
  Vector3 initPos_;
  bool isHided_ = false;
};

class NormalTipsControl : public GeneralDefaultSingleton<NormalTipsControl> {
 public:
  void EnqueueMessage(GameTipInfoData tipData);
  // Drops the same text from the front of the queue: its reason has gone.
  void DequeueMessage(const GameTipInfoData& tipData);

 private:
  void ProcessMessage();
  std::optional<GameTipInfoData> DequeueMessage();

  std::deque<GameTipInfoData> messages_;
  Ref<NormalTipsPanel> panel_;
  bool isLoading_ = false;
};
