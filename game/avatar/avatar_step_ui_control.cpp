/*
 * Leads a new player through two steps on one panel and answers with the finished role. Begin()
 * puts a first face on the stage and then waits for answer_. Choose() swaps the role while faces
 * are shown; the first valid Next() turns to the clothes, where Tap() dresses her, and a later one
 * gives the answer. isChanging_ and isDressing_ decide which of these may act, and herself_ is the
 * role that they all share.
 */
#include "game/avatar/avatar_step_ui_control.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/avatar/avatar_selection_text_tip.h"
#include "game/characters/role/role_factory.h"
#include "game/common/guides.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

constexpr std::string_view markedAtFirst = "Player_02";
constexpr double longestWait = 15;  // for that face, in seconds

REGISTER_TYPE(AvatarStepUIControl)
REGISTER_TYPE(AvatarSelectionConfig)
TABLE_HOLDER(AvatarSelectionConfigJson)

static const Dict<std::string, AvatarSelectionConfig>& Faces() {
  return StaticDataService<AvatarSelectionConfigJson>::Instance().GameData.avatarSelectionConfig;
}

// Makes one button for each face, in the order of the table. MarkFace() counts through the buttons
// in that same order.
void AvatarStepUIControl::OnCreated() {
  title->SetText(GameMultilingualModule::GetLocalizationText("txt_FirstLook_Who"));
  for (const auto& [id, face] : Faces()) {
    const Ref<QzButton> button = Instantiate<QzButton>("parts/FaceChoice", selectionItemParent.Get());
    button->Owner()->name = "button";
    button->Owner()->GetInChildren<LoadablePicture>()->Show(face.picture);
    // The handler keeps a reference to the row, not a copy, so the table has to outlive the
    // buttons.
    button->onClick.Add(this, [this, &face] { Choose(face.person).Forget(); });
  }
  nextButton->onClick.Add(this, [this] { Next(); });
}

Task<Ref<Role>> AvatarStepUIControl::Begin() {
  Stage::Current()->Look("choosing", true);
  // The table must have a row under this id. The task is kept rather than awaited, so that the
  // wait below can also end by time.
  const Task<> choosing = Choose(Faces().Find(markedAtFirst)->person);
  const double latest = FrameClock::Current().time + longestWait;
  co_await Until([&] { return choosing.IsDone() || FrameClock::Current().time >= latest; });
  if (!herself_) {
    LogWarning("None of the faces has come within {0} seconds", longestWait);
    // A face may still arrive after the time is up. Choose() then finds the answer given and
    // deletes the new role instead of putting it on the stage.
    answer_.Succeed(nullptr);
    co_return nullptr;
  }
  Stage::Current()->Uncover();
  co_return co_await answer_.Task();
}

// ---- who she is

// The one who stands there goes only when the next one can come.
Task<> AvatarStepUIControl::Choose(std::string person) {
  // Refuses a second choice while one is being made, any choice once the clothes are shown, and
  // the face that already stands there.
  if (isChanging_ || isDressing_ || (herself_ && herself_->Person() == person)) co_return;
  isChanging_ = true;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
  const Ref<Role> next = co_await RoleFactory::Create(person);
  // Reset before the checks below, so that a face that could not be made doesn't block the next
  // choice.
  isChanging_ = false;
  if (!next) co_return;
  // While the role was being made the panel may have begun to close, the answer may have been
  // given or the stage may have gone. Nobody would own the new role then, so it is deleted here.
  if (IsDying() || answer_.IsDone() || !Stage::Current()) co_return RoleFactory::Delete(next);
  const bool isFirst = !herself_;
  RoleFactory::Delete(herself_);
  herself_ = next;
  Stage::Current()->Enter(Stage::Client, next);
  if (!isFirst) next->Play("standby_intro");
  MarkFace();
}

void AvatarStepUIControl::MarkFace() {
  std::size_t place = 0;
  for (const auto& [id, face] : Faces()) {
    // Relies on the buttons being the first children of selectionItemParent, in the order of
    // Faces().
    const SceneObject& button = *selectionItemParent->Children()[place++];
    const bool isHers = herself_->Person() == face.person;
    button.Find("chosen")->SetActive(isHers);
    button.Find("tick")->SetActive(isHers);
  }
}

// ---- what she wears

void AvatarStepUIControl::Next() {
  // Without a finished role there is nothing to go on with. An older tip is hidden first, so that
  // two don't stand over the button.
  if (isChanging_ || !herself_) {
    if (tip_) tip_->Hide();
    tip_ = AvatarSelectionTextTip::Create(GameMultilingualModule::GetLocalizationText("txt_FTUE_Step01_010"),
                                          nextButton->Owner());
    return;
  }
  if (!isDressing_) {
    FTUETrigger::Dispatch(EFtueTriggerType::OnDressUpNextButtonClicked);
    return ShowClothes();
  }
  const DressedParts covered = herself_->Covered();
  // One of the three is enough: shoes alone let her go on, while a look that covers none of them
  // only brings the message.
  if (covered.upper || covered.lower || covered.shoes) {
    // The answer is given once; another press before the panel closes must not send the events
    // again.
    if (answer_.IsDone()) return;
    FTUETrigger::Dispatch(EFtueTriggerType::OnDressUpNextButtonClicked);
    // looked_ is filled in ShowClothes(), which has run whenever isDressing_ is true.
    looked_->Send(*herself_);
    answer_.Succeed(herself_);
    return;
  }
  NormalTipsControl::Instance().EnqueueMessage(
      GameTipInfoData::FromTextKey("txt_AvatarCustomization_Tooltip_002"));
}

void AvatarStepUIControl::ShowClothes() {
  // From here on Choose() refuses, so herself_ stays the same role. The look kept in the next line
  // and the handler added to onChanged below both depend on that.
  isDressing_ = true;
  looked_.emplace(*herself_);
  title->SetText(GameMultilingualModule::GetLocalizationText("txt_FirstLook_Wear"));
  dressMark->sprite = Sprites::Find("ui/step_done");
  dressSign->SetActive(false);
  for (const std::string& id :
       GeneralDataMgr::GetStringArray("FirstLook_Pieces", ',').value_or(std::vector<std::string>())) {
    const PropBagData* piece = GameEntry::GetModule<GamePropManager>().GetItemBagData(id);
    // An id that the bag data doesn't know is left out; the other pieces still appear.
    if (!piece) continue;
    const Ref<PieceCell> cell = Instantiate<PieceCell>("parts/WardrobeCell", pieces.Get());
    cell->Owner()->name = "piece";
    cell->ShowInWardrobe(*piece, {});
    cell->stars->Owner()->SetActive(false);  // she will hear of them later
    cell->icon->Owner()->Rect()->anchoredPosition.y = -44;
    cell->Owner()->Get<QzButton>()->onClick.Add(this, [this, id] { Tap(id); });
  }
  herself_->onChanged.Add<&AvatarStepUIControl::MarkPieces>(this);
  // onChanged tells only of later changes, so the marks for what she wears already are set here
  // once.
  MarkPieces();
  selectionItemParent->SetActive(false);
  clothes->SetActive(true);
  Stage::Current()->Look("choosingClothes");
  Tween::Value(sheet->Owner(), sheet->Height(), Stage::Current()->eye->View()->Covered(), 0.32f,
               [this](float height) { sheet->SetHeight(height); })
      .Easing(Ease::CubicOut);
}

// Puts the piece on, or takes it off if she wears it. Nothing is marked here: the role's onChanged
// leads to MarkPieces().
void AvatarStepUIControl::Tap(const std::string& piece) {
  if (answer_.IsDone() || !herself_) return;
  GlobalEvent::DispatchEvent("DressupButtonItemClick", piece);
  (herself_->Look().Has(piece) ? herself_->TakeOff({piece}) : herself_->Wear({piece})).Forget();
}

void AvatarStepUIControl::MarkPieces() {
  for (PieceCell* cell : pieces->GetAllInChildren<PieceCell>()) {
    const bool isWorn = herself_->Look().Has(cell->Piece()->ConfigId());
    cell->tick->SetActive(isWorn);
    cell->worn->SetActive(isWorn);
  }
}
