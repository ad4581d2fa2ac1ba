// A test that plays the game as it ships: started anew, for a new player, up to the home.
#pragma once
#include "engine/device/screen.h"
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/draw/text_layout.h"
#include "engine/input/input.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/style.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/home/loading/game_loading_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

class WholeGame : public CoreTest {
 protected:
  WholeGame() {
    EndAllFrames();
    Options().isHeadless = true;
    GameFolders().readOnly = SourceFile("/build/content");
    GameFolders().temporary = folder + "/temporary";
    Style::Load(GameFolders().readOnly + "/style/style.json");
    Fonts::Load(GameFolders().readOnly + "/fonts");
    Sprites::Load(GameFolders().readOnly + "/sprites");
    ForgetTexts();  // that another test has measured without them
    Screen::SetSize({886, 1920});  // a pixel for each authored unit
    Scenes::Load("Init");
    for (int i = 0; i < 2000 && (!Home::Player() || !Scenes::FindComponents<GameLoadingView>().empty()); ++i)
      Frames(1);
    Frames(60);
  }
  ~WholeGame() override {
    EndAllFrames();
    Sprites::Unload();
    Fonts::Unload();
  }

  static void Frames(int count) {
    for (int i = 0; i < count; i += pace) RunFrame(pace / 60.0);
  }
  static inline int pace = 1;  // with more, fewer frames show the same time
  static UIManager& Panels() { return GameEntry::GetModule<UIManager>(); }
  template <class T>
  static T* Until() {  // such a panel is open; null: it doesn't come
    for (int i = 0; i < 1200; ++i) {
      if (T* panel = Panels().GetUIByType<T>()) return panel;
      Frames(1);
    }
    return nullptr;
  }
  static void Tap(const Ref<QzButton>& button) {
    Frames(60);
    button->onClick();
    Frames(1);
  }
};
