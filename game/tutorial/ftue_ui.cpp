#include "game/tutorial/ftue_ui.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/loop/drive.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/dialogue/dialog_text.h"
#include "game/common/home.h"
#include "game/common/pieces/piece_cell.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/sound/ui_sound.h"
#include "game/tutorial/guide_line.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FTUEUI)

constexpr float patience = 0.7f;  // seconds; panels cover one another while they change

std::string FTUEUI::Piece(std::string_view id) { return Format("DressView/piece#{0}", id); }

namespace {

struct PieceTarget {  // "DressView/piece#shirt_0012_01/action"
  std::string list, id, part;
  explicit PieceTarget(const std::string& target) {
    const std::size_t mark = target.find('#'), end = std::min(target.find('/', mark), target.size());
    list = target.substr(0, mark);
    id = target.substr(mark + 1, end - mark - 1);
    part = target.substr(end);
  }
  std::string Path() const {  // of its cell; empty: it has none now
    for (int i = 1;; ++i) {
      const std::string path = Format("{0}[{1}]", list, i);
      const SceneObject* cell = Drive::FindVisible(path);
      if (!cell) return {};
      if (cell->Get<PieceCell>()->Piece()->ConfigId() == id) return path;
    }
  }
};

// A long list makes only the cells that are seen: it is turned from its top until the piece comes.
Task<> TurnTo(PieceTarget piece) {
  const SceneObject* first = piece.Path().empty() ? Drive::FindVisible(piece.list) : nullptr;
  const Ref<ScrollView> list = first ? first->GetInParents<ScrollView>() : nullptr;
  if (!list || list->HiddenSize().y <= 0) co_return;
  const float before = list->Position().y, step = 0.7f * list->ViewSize().y / list->HiddenSize().y;
  for (float place = 1; place > -step; place -= step) {
    list->SetVerticalPosition(std::max(0.0f, place));
    co_await Frames(2);
    if (!list || !piece.Path().empty()) co_return;
  }
  list->SetVerticalPosition(before);
}

}  // namespace

static bool IsPiece(const std::string& target) { return target.find('#') != target.npos; }

// The rows of the list change their order while it opens, so a piece is looked for each time.
SceneObject* FTUEUI::FindThing(const std::string& target) {
  if (!IsPiece(target)) return Drive::FindVisible(target);
  const PieceTarget piece(target);
  const std::string path = piece.Path();
  return Drive::FindVisible((path.empty() ? piece.list : path) + piece.part);
}

void FTUEUI::OnCreated() {
  remark->SetActive(false);
  Clear();
  UIBackService::AddDisable<&FTUEUI::IsSpeaking>(this);
}

void FTUEUI::OnDestroyed() {
  UIBackService::RemoveDisable<&FTUEUI::IsSpeaking>(this);
  Lower();
  UIPanel::OnDestroyed();
}

bool FTUEUI::HasPageGone() const {
  if (!page_) return false;
  const UIPanel* panel = *page_ && (*page_)->IsActive() ? (*page_)->GetInParents<UIPanel>() : nullptr;
  return !panel || panel->IsDying() || panel->InHide();
}

bool FTUEUI::IsElsewhere() const {
  return HasPageGone() || (place_ != GameStateType::None && GameStateMgr::Instance().CurState != place_);
}

void FTUEUI::CheckPlace() {
  if (isLeft_ || IsDying() || !IsElsewhere()) return;
  Clear();
  if (HasPageGone()) throw GuideLater();
  throw GuideLeft();
}

Task<bool> FTUEUI::Until(std::string target, float seconds) {
  const double end = FrameClock::Current().time + seconds;
  co_await ::Until([&] { return FindThing(target) || FrameClock::Current().time > end || IsOver(); });
  CheckPlace();
  co_return !IsOver() && FindThing(target) != nullptr;
}

// A list may go on below the menu: its last entry in sight is half hidden there.
static bool IsUnderAnotherPanel(const SceneObject& thing) {
  const Rect place = thing.Rect()->WorldBounds();
  constexpr float inside = 4;
  std::vector<UiHit> hits;
  EventSystem::Raycast({place.Center().x, place.y + inside}, hits);
  const UIPanel* own = thing.GetInParents<UIPanel>();
  return std::ranges::any_of(hits, [own](const UiHit& hit) {
    const UIPanel* panel = hit.object->GetInParents<UIPanel>();
    return panel && panel != own && !panel->Is(FTUEUI::Info()) &&
           panel->PanelCanvas()->order > own->PanelCanvas()->order;
  });
}

// Each list that holds it glides there. What lies in none, or is seen already, stays where it is.
Task<> FTUEUI::ComeIntoSight(std::string target) {
  constexpr float glide = 0.4f;
  if (IsPiece(target) && !IsOver()) co_await TurnTo(PieceTarget(target));
  const SceneObject* thing = IsOver() || target.empty() ? nullptr : FindThing(target);
  bool hasMoved = false;
  const bool isHidden = thing && thing->GetInParents<ScrollView>() && IsUnderAnotherPanel(*thing);
  for (ScrollView* list = thing ? thing->GetInParents<ScrollView>() : nullptr; list;) {
    const SceneObject* above = list->Owner()->Parent();
    if (list->content && ((isHidden && list->vertical) || !list->HasInSight(*thing->Rect()))) {
      hasMoved = true;
      const Vector2 from = list->Position(), to = list->PositionOf(*thing->Rect());
      Tween::Value(list->Owner(), 0, 1, glide, [list = Ref<ScrollView>(list), from, to](float part) {
        if (!list) return;
        list->StopMoving();
        list->SetPosition(Lerp(from, to, part));
      });
    }
    list = above ? above->GetInParents<ScrollView>() : nullptr;
  }
  if (hasMoved) co_await Seconds(glide + 0.1f);
}

Task<> FTUEUI::UntilGone(std::string target) {
  co_await ::Until([&] { return IsOver() || !FindThing(target); });
}

Task<> FTUEUI::Remark(std::string key) {
  if (IsOver()) co_return;
  constexpr float toRead = 2;
  remark->Find("label")->Get<Text>()->SetText(GameMultilingualModule::GetDialogLocalizationText(key));
  remark->SetActive(true);
  Tween::Fade(remark.Get(), 0, 0);
  Tween::Fade(remark.Get(), 1, 0.2f);
  co_await Seconds(toRead);
  if (IsOver()) co_return;
  Tween::Fade(remark.Get(), 0, 0.2f);
  co_await Seconds(0.3f);
  if (!IsOver()) remark->SetActive(false);
}

Task<> FTUEUI::HelpUntil(std::function<bool()> isOver, std::function<std::string()> next, std::string key) {
  constexpr float patience = 4;
  if (!key.empty() && !IsOver() && !isOver()) {
    target_ = FindThing(next());
    Speak(key);
  }
  std::string shown;  // where the hand pointed last
  for (float rested = 0; !IsOver() && !isOver(); co_await Frames(1)) {
    rested = Input::AnyTouch() ? 0 : rested + float(FrameClock::Current().delta);
    const std::string path = rested < patience ? "" : next();
    if (path != std::exchange(shown, path)) co_await ComeIntoSight(path);
    if (IsOver()) break;
    const Ref<SceneObject> thing = path.empty() ? nullptr : FindThing(path);
    const bool isFree = thing && EventSystem::IsOver(*thing, thing->Rect()->WorldBounds().Center());
    target_ = isFree ? thing : nullptr;
    hand->SetActive(isFree);
  }
  if (!IsDying()) Clear();
  if (!isOver()) CheckPlace();
}

Task<> FTUEUI::Lead(std::function<bool()> isOver, std::function<std::string()> next) {
  constexpr float answer = 0.3f;  // seconds until a press shows what it did
  while (!IsOver() && !isOver()) {
    const std::string path = next();
    co_await ComeIntoSight(path);
    if (FindThing(path)) co_await PointUntil(path, [&] { return isOver() || next() != path; });
    if (!IsOver() && !isOver()) co_await Seconds(answer);
  }
  if (!isOver()) CheckPlace();
}

Task<> FTUEUI::Say(std::string key, std::string target, std::string other) {
  CheckPlace();
  if (IsOver() || (read && read->Has(key))) co_return;
  if (!target.empty() && !co_await Until(target))
    co_return LogWarning("A guide speaks of {0}, which isn't there", target);
  if (IsPiece(target) || IsPiece(other)) co_await Seconds(0.4f);  // their list still opens
  if (!target.empty()) co_await ComeIntoSight(target);
  if (IsOver()) co_return CheckPlace();
  Show(target.empty() ? nullptr : FindThing(target), false);
  spokenOf_ = target;
  if (SceneObject* thing = other.empty() ? nullptr : FindThing(other)) Lift(*thing);
  Speak(key);
  co_await Seconds(0.4f);  // a tap that came too early isn't meant for it
  const auto isGone = [this] { return IsOver() || missing_ > patience; };
  const auto isTapped = [isGone] { return isGone() || Input::PointerWentUp(); };
  co_await ::Until([&] { return !words->IsTyping() || isTapped(); });
  if (IsOver()) co_return CheckPlace();
  const float toRead = words->IsTyping() ? 0.5f : 0.2f;  // the second tap of a hasty pair isn't meant for it
  words->Reveal();
  rootContinue->SetActive(true);
  co_await Seconds(toRead);
  co_await ::Until(isTapped);
  if (IsOver()) co_return CheckPlace();
  if (!isGone()) {
    UISound::PlaySfx("audio/sfx/tap_dialog");
    if (read) read->Add(key);
  }
  Clear();
}

Task<> FTUEUI::Point(std::string target, std::string key, Voice voice) {
  if (!co_await Until(target)) co_return LogWarning("A guide points at {0}, which isn't there", target);
  co_await Seconds(0.4f);  // it may still be on its way to its place
  co_await ComeIntoSight(target);
  co_await PointUntil(target, [] { return false; }, key, voice);
}

Task<> FTUEUI::PointUntil(std::string target, std::function<bool()> isOver, std::string key, Voice voice) {
  const Ref<SceneObject> thing = IsOver() ? nullptr : FindThing(target);
  if (!thing) co_return CheckPlace();
  const auto isPressed = std::make_shared<bool>(false);
  if (QzButton* button = thing->Get<QzButton>())
    button->onClick.Add(this, [isPressed] { *isPressed = true; });
  constexpr float largest = 180;
  const Vector2 size = thing->Rect()->Size();
  isPointing_ = true;
  covered_ = patience;  // nothing shows before it can be touched
  lastLook_ = 0;
  Show(thing.Get(), size.x <= largest && size.y > size.x * 0.85f);
  if (!key.empty()) Speak(key, voice);
  co_await ::Until([&] { return *isPressed || !thing || !thing->IsActive() || isOver() || IsOver(); });
  if (!IsDying()) Clear();
  if (!*isPressed) CheckPlace();
}

Task<> FTUEUI::Expect(std::string target, std::string key) {
  if (!co_await Until(target)) co_return LogWarning("A guide expects {0}, which isn't there", target);
  const Ref<SceneObject> thing = IsOver() ? nullptr : FindThing(target);
  if (!thing) co_return;
  const auto isPressed = std::make_shared<bool>(false);
  if (QzButton* button = thing->Get<QzButton>())
    button->onClick.Add(this, [isPressed] { *isPressed = true; });
  if (!key.empty()) Speak(key);
  co_await HelpUntil([=] { return *isPressed || !thing || !thing->IsActive(); }, [target] { return target; });
}

void FTUEUI::Speak(const std::string& key, Voice voice) {
  bubble->SetActive(true);
  hasWords_ = true;
  speaker->Owner()->SetActive(voice == Voice::Player);
  if (Home::Player())
    speaker->texture =
        DrawPortrait(*Home::Player(), {.middle = 1.4f, .half = 0.26f, .width = 320, .height = 320});
  rootContinue->SetActive(false);
  // It stands where it hides nothing that it speaks of.
  constexpr float lowest = 48, room = 250, speaks = 470;  // speaks: her head and the words
  const float height = Owner()->Rect()->Height();
  float low = height, high = 0, right = 0;  // from the lower left corner
  for (const Ref<SceneObject>& thing : {target_, lifted_}) {
    if (!thing) continue;
    const Rect world = thing->Rect()->WorldBounds();
    const Rect screen = Owner()->Rect()->LocalRect();
    low = std::min(low, Owner()->ToLocal({world.x, world.y, 0}).y - screen.y);
    high = std::max(high, Owner()->ToLocal({world.x, world.Top(), 0}).y - screen.y);
    right = std::max(right, Owner()->ToLocal({world.Right(), world.y, 0}).x - screen.x);
  }
  // Her head stands on the right of the bubble. Where neither place has room for it her words have to do.
  constexpr float head = 360;
  const bool fitsAbove = high + lowest + speaks < height;
  const bool meetsHead = low < speaks && right > Owner()->Rect()->Width() - head;
  // At the foot of the screen the hand comes from above: it has its place between the thing and the words.
  const float reach = hand->Rect()->Height();
  if (isPointing_ && low < reach) high += reach;
  const bool isAside = voice == Voice::Client;
  const bool isBelow = !isAside && low >= room && !(meetsHead && fitsAbove);
  if (isBelow && meetsHead) speaker->Owner()->SetActive(false);
  bubble->Rect()->anchoredPosition.y = isBelow ? lowest : fitsAbove ? high + lowest : height * 0.45f;
  // A client's own words lie over her picture: the title and the story of her mission stay free.
  if (const SceneObject* title = isAside && target_ ? target_->Parent()->Find("title") : nullptr) {
    const Rect world = title->Rect()->WorldBounds();
    bubble->Rect()->anchoredPosition.y =
        Owner()->ToLocal({world.x, world.Top(), 0}).y - Owner()->Rect()->LocalRect().y;
  }
  words->Say(key);
}

void FTUEUI::Show(SceneObject* target, bool isRound) {
  target_ = target;
  isRound_ = isRound;
  dark->SetActive(true);
  dark->Get<CanvasGroup>()->alpha = target && !isPointing_ ? 1 : 0;
  PlaceHole();
  if (isPointing_) StepAside();
}

void FTUEUI::Lift(SceneObject& thing) {
  lifted_ = &thing;
  Canvas* canvas = thing.GetOrAdd<Canvas>();
  canvas->overrideSorting = true;
  canvas->order = PanelCanvas()->order + 1;
  canvas->takesInput = false;
  const Rect from = target_ ? target_->Rect()->WorldBounds() : thing.Rect()->WorldBounds();
  const Rect to = thing.Rect()->WorldBounds();
  const float aside = 11 * Canvas::ScreenScale();  // on the margin: all within it has words
  line->Show({to.x - aside, from.y}, {to.x - aside, to.Center().y}, PanelCanvas()->order + 2);
}

void FTUEUI::Lower() {
  if (Canvas* canvas = lifted_ ? lifted_->Get<Canvas>() : nullptr) {
    canvas->overrideSorting = false;
    canvas->takesInput = true;
  }
  lifted_ = nullptr;
}

void FTUEUI::Leave() {
  isLeft_ = true;
  remark->SetActive(false);
  Clear();
}

void FTUEUI::Clear() {
  Lower();
  line->Owner()->SetActive(false);
  target_ = nullptr;
  spokenOf_.clear();
  missing_ = 0;
  isPointing_ = hasWords_ = false;
  covered_ = 0;
  for (const Ref<SceneObject>& part : {dark, hand, bubble}) part->SetActive(false);
}

// Something else may come over what the hand points at. Then the player deals with that first.
void FTUEUI::StepAside() {
  constexpr double looksEvery = 0.1;  // seconds: the whole screen is searched for what lies on top
  const double now = FrameClock::Current().realTime;
  if (now < lastLook_ + looksEvery) return;
  const QzButton* button = target_->Get<QzButton>();
  const bool isCovered = !EventSystem::IsOver(*target_, target_->Rect()->WorldBounds().Center()) ||
                         (button && !button->IsInteractable());
  covered_ = isCovered ? covered_ + float(now - lastLook_) : 0;
  lastLook_ = now;
  for (const Ref<SceneObject>& part : {dark, hand}) part->SetActive(covered_ < patience);
  if (hasWords_) bubble->SetActive(covered_ < patience);
}

void FTUEUI::OnLateUpdate() {
  if (isPointing_ && target_) StepAside();
  if (!target_ && !dark->IsActiveSelf()) return;
  if (!spokenOf_.empty()) {
    const bool isThere = target_ && target_->IsActive() && !target_->IsDying();
    if (SceneObject* thing = isThere && !IsPiece(spokenOf_) ? target_.Get() : FindThing(spokenOf_))
      target_ = thing;
    missing_ = target_ && target_->IsActive() ? 0 : missing_ + float(FrameClock::Current().realDelta);
  }
  constexpr float urgeSeconds = 0.35f;
  urge_ = isPointing_ && Input::PointerWentDown()
              ? 1
              : std::max(0.0f, urge_ - float(FrameClock::Current().realDelta) / urgeSeconds);
  PlaceHole();
  const float wave = 0.5f - 0.5f * std::cos(float(FrameClock::Current().realTime) * 7);
  hand->Get<RectTransform>()->pivot = {0.06f - 0.05f * wave, 0.94f + 0.05f * wave};
}

static void Put(SceneObject& part, float left, float bottom, float right, float top) {
  RectTransform& rect = *part.Rect();
  rect.anchoredPosition = {left, bottom, 0};
  rect.sizeDelta = {std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

// What is written on the thing, from the lowest to the highest line; in this panel's space. A button on a piece's cell lies
// over the words of the cell.
std::optional<std::pair<float, float>> FTUEUI::WordsOf(const SceneObject& thing) const {
  std::optional<std::pair<float, float>> words;
  const SceneObject* cell = thing.Parent() && thing.Parent()->Get<PieceCell>() ? thing.Parent() : nullptr;
  const Rect place = thing.Rect()->WorldBounds();
  for (const Text* text : (cell ? *cell : thing).GetAllInChildren<Text>()) {
    if (cell && text->Owner()->Rect()->WorldBounds().Center().y > place.Top()) continue;
    if (!text->IsRunning()) continue;
    const Rect box = text->Owner()->Rect()->LocalRect();
    for (const TextLine& line : text->Shown().lines) {
      const auto heightOf = [&](float y) {
        return Owner()->ToLocal(text->Owner()->ToWorld({box.x, box.y + y, 0})).y;
      };
      const float low = heightOf(line.place.y), high = heightOf(line.place.Top());
      words = words ? std::pair(std::min(words->first, low), std::max(words->second, high))
                    : std::pair(low, high);
    }
  }
  return words;
}

// The fingertip rests beside the words, which she has to read: below them, or where the screen ends or somebody speaks, above.
// A hand without words to spare comes from below, too, unless it would lie on what is said there.
void FTUEUI::PlaceHand(const Rect& thing) {
  const Rect screen = Owner()->Rect()->LocalRect();
  const float reach = hand->Rect()->Height();
  Vector2 tip = thing.Center();
  const Rect spoken = bubble->Rect()->WorldBounds();
  const float spokenTop = Owner()->ToLocal({spoken.x, spoken.Top(), 0}).y;
  const auto isTakenBelow = [&](float place, float end) {
    return place - reach < (bubble->IsActiveSelf() && spokenTop < place ? spokenTop : end);
  };
  bool isFromAbove = isTakenBelow(tip.y, screen.y - reach);
  if (const auto words = WordsOf(*target_)) {
    isFromAbove = isTakenBelow(words->first, screen.y);
    // Never beside the thing, though a badge may reach over its edge.
    tip.y = isFromAbove ? std::min((words->second + thing.Top()) / 2, thing.Top() - 8)
                        : std::max(words->first - 6, thing.y + 8);
  }
  hand->Rect()->anchoredPosition = {tip.x, tip.y, 0};
  const float size = 1 + 0.3f * urge_;
  hand->SetLocalScale({tip.x > screen.Right() - 240 ? -size : size, isFromAbove ? -size : size, 1});
}

void FTUEUI::PlaceHole() {
  const Rect screen = Owner()->Rect()->LocalRect();
  Rect hole{screen.x, screen.y, 0, 0};  // without a target all is dark
  if (target_) {
    const Rect world = target_->Rect()->WorldBounds();
    const Vector2 low = Owner()->ToLocal({world.x, world.y, 0}),
                  high = Owner()->ToLocal({world.Right(), world.Top(), 0});
    constexpr float least = 142, around = 6, softness = 40;
    const Vector2 middle = (low + high) / 2;
    Vector2 half = (high - low) / 2 + Vector2{around, around};
    if (isRound_) half = {std::max(least, half.x), std::max(least, half.x)};
    half = half + Vector2{softness, softness};
    hole = {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
    PlaceHand(Rect{low.x, low.y, high.x - low.x, high.y - low.y});
  }
  Put(*above, screen.x, hole.Top(), screen.Right(), screen.Top());
  Put(*below, screen.x, screen.y, screen.Right(), hole.y);
  Put(*before, screen.x, hole.y, hole.x, hole.Top());
  Put(*after, hole.Right(), hole.y, screen.Right(), hole.Top());
  edge->SetActive(!isRound_);
  roundEdge->SetActive(isRound_);
  Put(isRound_ ? *roundEdge : *edge, hole.x, hole.y, hole.Right(), hole.Top());
}
