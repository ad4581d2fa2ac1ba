/*
 * Opens the dialogue panel, leads through the lines one after another and hands the outcome to the
 * caller. Play waits for end_, which OnDestroyed fulfils, so the caller goes on however the panel
 * goes. PlayLines picks the lines and follows the links between dialogues; PlayLine shows one and
 * waits until a choice, a tap, a skip or the time lets it go. Taps reach these two routines only
 * through members such as isLeft_, isSkipping_ and choice_, which their waits look at.
 */
#include "game/common/dialogue/dialog_play_control.h"

#include <set>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "game/common/dialogue/speech_bubble.h"
#include "game/common/dressup_switches.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DialogPlayControl)

static constexpr float readingSeconds = 2;  // before a line leaves by itself

// Who has woken up stays awake, and whoever has her hands full doesn't drop it between two gestures.
static constexpr std::pair<std::string_view, const char*> lasting[] = {{"wake", "awake"}, {"carry", "carry"}};

Task<DialogEnd> DialogPlayControl::Play(DialogPrefabData dialog) {
  if (GameEntry::GetModule<GameDialogModule>().GetDialogData(dialog.dialogId).empty()) co_return {};
  const Ref<DialogPlayControl> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<DialogPlayControl>("ui/DialogPlayer");
  if (!panel) co_return {};
  panel->dialog_ = std::move(dialog);
  panel->result_.isAutoPlay = panel->dialog_.isAutoPlay;
  // Comes after dialog_ and result_ are filled, because the routine reads both.
  panel->StartRoutine(panel->PlayLines());
  const DialogEnd end = co_await panel->end_.Task();
  co_return end;
}

void DialogPlayControl::OnCreated() {
  buttonNext->onClick.Add<&DialogPlayControl::GoOn>(this);
  buttonSkip->onClick.Add<&DialogPlayControl::Skip>(this);
  buttonAutoPlay->onClick.Add<&DialogPlayControl::PlayAlone>(this);
  // Keeps an address, not a copy: the option is part of the line in the table.
  bubble->onChoose = [this](const DialogSelectionData& choice) { choice_ = &choice; };
  if (Stage::Current() && GameDebugDressup::HideDialogShadow) Stage::Current()->ShowShadows(false);
}

void DialogPlayControl::OnDestroyed() {
  end_.Succeed(result_);
  if (Stage::Current() && GameDebugDressup::HideDialogShadow) Stage::Current()->ShowShadows(true);
  UIPanel::OnDestroyed();
}

Routine DialogPlayControl::PlayLines() {
  std::set<std::string> skipped;  // dialogues that lead in a circle have no end to skip to
  std::string next = dialog_.dialogId;
  while (!next.empty()) {
    const DialogLines& lines = GameEntry::GetModule<GameDialogModule>().GetDialogData(next);
    // If A leads to B and B back to A, a skip that began in A meets B a second time and stops
    // here.
    if (isSkipping_ && !skipped.insert(next).second) break;
    next.clear();
    result_.lines = int(lines.size());
    for (std::size_t i = 0; i < lines.size() && next.empty(); ++i) {
      const DialogConfigData& line = *lines[i];
      const bool isLast = i + 1 == lines.size() && line.nextDialogID.empty();
      if (isSkipping_) result_.skippedAt = int(i) + 1;
      if (!isSkipping_ || line.HasButton()) co_await PlayLine(line, isLast);
      next = line.nextDialogID;
      if (!choice_) continue;
      // A choice may well lead back to a dialogue that was skipped through, so the search for
      // circles starts afresh.
      skipped.clear();
      // The option overrules the line's own nextDialogID, and choice_ is emptied so that the next
      // choice waits again.
      next = std::exchange(choice_, nullptr)->nextDialogID;  // none: it closes
      break;
    }
  }
  popupResult = result_.key == DialogCustomKey::MissionTryAgain ? "retry" : "close";
  ClosePanel();
}

Routine DialogPlayControl::PlayLine(const DialogConfigData& line, bool isLast) {
  // This ends a skip once it has reached a choice. hasSkipped_ stays set, so that later lines
  // stand there in full at once.
  isLeft_ = isSkipping_ = false;
  buttonNext->Owner()->SetActive(!line.HasButton());
  buttonSkip->Owner()->SetActive(dialog_.canSkip && !line.HasButton());
  buttonAutoPlay->Owner()->SetActive(!result_.isAutoPlay && !line.HasButton());
  // Goes first, since it settles side_, which the bubble and NameOf need.
  LetSpeak(line);
  bubble->Show(line, side_, NameOf(line));
  if (line.HasButton()) {
    co_await Until([this] { return choice_ != nullptr; });
    // An option without a key keeps the one from an earlier choice.
    if (choice_->customKey != DialogCustomKey::None) result_.key = choice_->customKey;
    co_return;
  }
  if (hasSkipped_) bubble->Reveal();
  co_await Until([this] { return !bubble->IsTyping() || isSkipping_; });
  if (!isLast && !result_.isAutoPlay) bubble->InviteTap();
  // Counted from the end of the typing. Only the last line and automatic play leave by this time;
  // any other line needs a tap or a skip.
  const double read = FrameClock::Current().time + readingSeconds;
  co_await Until([&] {
    return isLeft_ || isSkipping_ || ((isLast || result_.isAutoPlay) && FrameClock::Current().time >= read);
  });
}

// A line without a side belongs to whoever spoke last.
void DialogPlayControl::LetSpeak(const DialogConfigData& line) {
  const bool isFirst = side_ == DialogSideType::None;
  DialogSideType side = line.sideType == DialogSideType::None ? side_ : line.sideType;
  if (side == DialogSideType::None) side = DialogSideType::Left;
  const bool isOther = side != side_;
  if (isOther) {
    // Has to happen before side_ changes, while Speaker and Idle still answer for the one who
    // spoke until now.
    if (Role* before = Speaker()) before->Play(Idle(), 0.3f);
    side_ = side;
    const char* usual = side == DialogSideType::Left ? "dialog_left" : "dialog_right1";
    Stage::Current()->Look(line.cameraName.empty() ? usual : line.cameraName, true);
  }
  // After "wake" on the left, Idle gives "awake" there and still "talk_idle" on the right.
  for (const auto& [beginning, idle] : lasting)
    if (line.animation == beginning) lastingSide_ = side, lasting_ = idle;
  Role* speaker = Speaker();
  // Whoever goes on speaking with a line that names no animation keeps her present motion; a new
  // speaker gets "talk02".
  if (speaker && (isOther || !line.animation.empty()))
    speaker->Play(line.animation.empty() ? "talk02" : line.animation, isFirst ? 0 : 0.3f);
}

// A gesture takes two or three seconds, a line longer.
void DialogPlayControl::OnUpdate() {
  Role* speaker = Speaker();
  if (speaker && speaker->Motion()->HasEnded()) speaker->Play(Idle(), 0.5f);
}

// What the one does who speaks, between gestures.
const char* DialogPlayControl::Idle() const {
  return side_ != DialogSideType::None && side_ == lastingSide_ ? lasting_ : "talk_idle";
}

Role* DialogPlayControl::Speaker() const {
  if (side_ == DialogSideType::None) return nullptr;
  return (side_ == DialogSideType::Left ? dialog_.leftRole : dialog_.rightRole).Get();
}

std::string DialogPlayControl::NameOf(const DialogConfigData& line) const {
  // The caller's name wins; then come the mark for the player, an entry of the catalogue and at
  // last a text key.
  const std::string& given = side_ == DialogSideType::Left ? dialog_.leftName : dialog_.rightName;
  if (!given.empty()) return given;
  if (line.roleId == "[PlayerName]")
    return GameMultilingualModule::GetLocalizationText("txt_MissionDialog_NameBubble_001");
  const IPropItemConfig* client = GameEntry::GetModule<GameConfigManager>().GetItemConfig(line.roleId);
  return client ? client->GetName() : GameMultilingualModule::GetLocalizationText(line.roleId);
}

// ---- what she does

// A line that a tap has completed stays for a moment: the second tap of a hasty pair would lose it unread.
void DialogPlayControl::GoOn() {
  // A tap at 10.0 completes the text, one at 10.3 does nothing, one at 10.5 leaves the line. Text
  // that has finished by itself isn't held back like this.
  constexpr double toRead = 0.5;
  const double now = FrameClock::Current().time;
  if (!bubble->IsTyping()) {
    if (now >= revealedAt_ + toRead) isLeft_ = true;
    return;
  }
  revealedAt_ = now;
  bubble->Reveal();
  if (Role* speaker = Speaker()) speaker->Play(Idle());
}

// Works like a tap, except at a choice, where buttonNext is off and an option must be picked.
bool DialogPlayControl::OnBackButtonPress() {
  if (buttonNext->Owner()->IsActive()) GoOn();
  return true;
}

void DialogPlayControl::Skip() { isSkipping_ = hasSkipped_ = true; }

void DialogPlayControl::PlayAlone() {
  result_.isAutoPlay = true;
  buttonAutoPlay->Owner()->SetActive(false);
  // A line that is still typing isn't cut off: it finishes and then gets its time to be read.
  if (!bubble->IsTyping()) isLeft_ = true;
}
