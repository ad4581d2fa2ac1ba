// AvatarStepUIControl: the two steps in which a new player makes herself: first one of three faces, then something to
// wear. All that she finds there is hers already, so nothing can go wrong.
#pragma once
#include <optional>
#include <vector>

#include "game/avatar/look_events.h"
#include "game/characters/role/role.h"
#include "game/core/tables/static_data.h"
#include "game/ui/panels/ui_panel.h"

class AvatarSelectionTextTip;
class Image;
class PieceCell;
class QzButton;
class RectTransform;
class Text;

struct AvatarSelectionConfig : GameStaticData {
  std::string person, picture;
  RECORD_OF(GameStaticData, person, picture)
};
struct AvatarSelectionConfigJson {
  Dict<std::string, AvatarSelectionConfig> avatarSelectionConfig;
  RECORD(avatarSelectionConfig)
};

class AvatarStepUIControl : public AnsweredPanel<Ref<Role>> {
 public:
  Ref<Text> title;
  Ref<Image> dressMark;  // of the second step, at the top
  Ref<SceneObject> dressSign, selectionItemParent, clothes, pieces;
  Ref<RectTransform> sheet;
  Ref<QzButton> nextButton;

  Task<Ref<Role>> Begin();  // ends with her, dressed; null when she can't be made
  COMPONENT(AnsweredPanel<Ref<Role>>, title, dressMark, dressSign, selectionItemParent, clothes, pieces,
            sheet, nextButton)

 protected:
  void OnCreated() override;

 private:
  Task<> Choose(std::string person);
  void MarkFace();
  void Next();
  void ShowClothes();
  void Tap(const std::string& piece);
  void MarkPieces();

  Ref<Role> herself_;
  std::optional<LookEvents> looked_;  // as she was before she was dressed
  Ref<AvatarSelectionTextTip> tip_;
  bool isChanging_ = false, isDressing_ = false;
};
