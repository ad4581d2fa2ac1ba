// NoInternetPopup: tells the player that there is no connection.
#pragma once
#include "game/ui/panels/top_order_popup.h"

class Button;
class Text;

class NoInternetPopup : public TopOrderPopup {
 public:
  static constexpr const char* UIPath = "ui/NoInternetPopup";
  Ref<Text> m_Title, m_Info;
  Ref<Button> closeBtn, okBtn, maskBtn;

  static void Create(std::function<void()> callBack, std::function<void(NoInternetPopup*)> created = {});
  void SetTitle(const std::string& title, const std::string& info);  // an empty one leaves its text as it is
  void OnCloseUI();

  void OnShow(const Arguments& args) override;
  void AddUIEventListener() override;
  void RemoveUIEventListener() override;
  bool HandleBackButtonPress() override;
  COMPONENT(TopOrderPopup, m_Title, m_Info, closeBtn, okBtn, maskBtn)
};
