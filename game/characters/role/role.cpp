/*
 * Builds a person out of models and changes what she wears while loads are under way. Wear,
 * TakeOff and WearOnly all end in Change, which loads what is missing, asks EndChange whether it
 * still counts, updates look_ and calls Dress. Dress fits the models of look_ together, shows them
 * and tells others what came and went. Since other calls can run during each co_await, changes_
 * and the running numbers decide which result may still be used, and IsDying is asked again before
 * her parts are touched.
 */
#include "game/characters/role/role.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/config/avatar_config.h"
#include "game/characters/role/role_colours.h"
#include "game/characters/role/role_face.h"
#include "game/characters/role/role_figure.h"
#include "game/characters/role/role_model.h"
#include "game/characters/role/role_movement.h"
#include "game/core/basics/global_event.h"
#include "game/items/catalogue/prop_item_config_dress.h"

REGISTER_TYPE(Role)

static const std::string bodyModel = "Body", underTop = "underwear_001", underShorts = "underwear_002";

// The id must be one that FindDress knows. Change drops the others before they can get here or
// into look_.
static bool HasModel(std::string_view id) { return HasModel(FindDress(id)->clothesType); }

Task<bool> Role::Build(std::string person, std::vector<std::string> ids, MorphyType shape) {
  GlobalEvent::DispatchEvent("CreateRoleStart");
  person_ = person;
  const AvatarConfig* config = FindAvatar(person);
  if (!config) {
    LogError("There is nobody called {0}", person);
    co_return false;
  }
  shape_ = shape == MorphyType::None ? MorphyType::Normal : shape;
  ownStyle_ = config->style;
  // These five are required: Dress later takes body, underwear and own hair from models_ without
  // checking that they are there.
  for (const std::string& id : {bodyModel, "head_" + person, underTop, underShorts, ownStyle_}) {
    const std::shared_ptr<const RoleModel> model = co_await RoleModel::Load(id);
    if (!model) co_return false;
    models_[id] = model;
  }
  if (IsDying()) co_return false;

  const Ref<SceneObject> figure = SceneObject::Create("bones", Owner());
  figure->layer = Owner()->layer;
  figure_ = figure->Add<RoleFigure>();
  figure_->Build(*models_[bodyModel]);
  movement_ = Owner()->Add<RoleMovement>();
  movement_->SetPerson(person);
  motion_ = Owner()->Add<Animator>();
  // A copy of her own, so that overriding her movements doesn't change those of other roles.
  motion_->SetController(RoleMovement::Controller()->Copy());
  const RoleModel& head = *models_["head_" + person];
  head_ = figure_->Add(head, std::make_shared<Mesh>(head.Content()));
  face_ = head_->Owner()->Add<RoleFace>();
  face_->person = person;
  face_->head = head_;

  // Piece by piece: one that is missing must not keep the others off her, and her own of that kind takes its place.
  if (!co_await Wear(ids))
    for (const std::string& id : ids)
      if (!co_await Wear({id}) && FindDress(id))
        for (const std::string& own : config->clothes)
          if (FindDress(own)->clothesType == FindDress(id)->clothesType) co_await Wear({own});
  // Clothes that could not be loaded don't make Build fail. It fails for an unknown person, a
  // missing base model or a role that is going away, and then "CreateRoleEnd" is not sent.
  if (IsDying()) co_return false;
  GlobalEvent::DispatchEvent("CreateRoleEnd", this);
  co_return true;
}

Animator* Role::Motion() const { return motion_.Get(); }
Rig* Role::Bones() const { return figure_ ? figure_->Bones() : nullptr; }

std::string Role::DefaultOf(DressCategory category) const {
  for (const std::string& id : defaults_)
    if (const PropItemConfig_Dress* dress = FindDress(id); dress && dress->clothesType == category) return id;
  return "";
}

std::string Role::HairId() const {
  const std::string worn = look_.Of(DressCategory::HairStyle);
  return worn.empty() ? ownStyle_ : worn;
}

// What the player has chosen for herself comes back; without it, what she was born with.
static bool IsMust(DressCategory category) {
  return category == DressCategory::HairStyle || category == DressCategory::SkinColor ||
         category == DressCategory::EyeColor || category == DressCategory::HairColor;
}

Task<bool> Role::WearOnly(std::vector<std::string> ids) {
  std::vector<std::string> off;
  // Wearing A and B, a call with B and C takes off A and passes B and C on.
  for (const std::string& id : look_.Ids())
    if (std::ranges::find(ids, id) == ids.end()) off.push_back(id);
  return Change(std::move(ids), std::move(off));
}

Task<bool> Role::Change(std::vector<std::string> on, std::vector<std::string> off) {
  // Has to come first, as the lines below use the result of FindDress for these ids unchecked.
  std::erase_if(on, [](const std::string& id) { return !FindDress(id); });
  for (const std::string& id : off) {
    const PropItemConfig_Dress* dress = FindDress(id);
    if (!dress || !IsMust(dress->clothesType)) continue;
    // Hair or a body colour that is taken off needs a successor. If on already holds one of the
    // same kind that one serves, otherwise the default is added, and so is loaded like any other
    // piece.
    const bool isReplaced = std::ranges::any_of(
        on, [&](const std::string& other) { return FindDress(other)->clothesType == dress->clothesType; });
    if (const std::string usual = DefaultOf(dress->clothesType); !usual.empty() && !isReplaced)
      on.push_back(usual);
  }

  // Numbered and listed before anything is awaited, so that a newer change that finishes sooner
  // can find this one and end it.
  const int number = ++lastChange_;
  changes_.push_back({number, on});
  std::vector<std::pair<std::string, Task<std::shared_ptr<const RoleModel>>>> loads;
  for (const std::string& id : on)
    if (HasModel(id) && !models_.contains(id)) loads.emplace_back(id, RoleModel::Load(id, this));
  Models loaded;
  bool isLoaded = true;
  // Each load is awaited even after one has failed; one failure is enough to give up the whole
  // change.
  for (auto& [id, load] : loads) {
    loaded[id] = co_await load;
    isLoaded &= loaded[id] != nullptr;
  }
  // Up to here look_ and models_ are untouched, so a change that failed or was ended leaves her as
  // she was.
  if (!EndChange(number, isLoaded)) co_return false;

  const RoleLook before = look_;
  // Taking off goes before putting on, so an id in both lists ends up worn.
  for (const std::string& id : off) look_.TakeOff(id);
  for (const std::string& id : on) look_.PutOn(id);
  const bool isChanged = look_ != before;
  // No co_await may come between the update of look_ and this line: another Dress running there
  // would find ids in look_ without their models.
  models_.merge(loaded);
  co_await Dress();
  if (IsDying()) co_return false;
  if (isChanged) onChanged();
  co_return true;
}

// A change that could be loaded ends older ones that exclude it.
bool Role::EndChange(int number, bool isLoaded) {
  // Say change 1 brings a dress and change 2 another that can't be worn with it. If 2 is loaded
  // first, it removes 1 from the list; when 1 is ready it isn't found here and gives false. If 2
  // fails, it only removes itself and 1 goes on.
  const auto found = std::ranges::find(changes_, number, &Changing::number);
  if (found == changes_.end() || IsDying()) return false;
  const std::vector<std::string> on = std::move(found->on);
  changes_.erase(found);
  if (!isLoaded) return false;
  std::erase_if(changes_, [&](const Changing& older) {
    return older.number < number && std::ranges::any_of(
                                        older.on,
                                        [&](const std::string& a) {
                                          return std::ranges::any_of(on, [&](const std::string& b) {
                                            return !CanBeWornTogether(a, b);
                                          });
                                        });
  });
  return true;
}

// The loads themselves run on, but EndChange no longer finds their numbers, so each of those calls
// returns false.
void Role::StopDressing() { changes_.clear(); }

Task<> Role::SetShape(MorphyType shape) {
  if (shape_ == shape) co_return;
  shape_ = shape;
  co_await Dress();
  onChanged();
}

Task<> Role::Dress() {
  const int number = ++lastDress_;
  // The last value is 1 for Fat and 0 for each other shape.
  WornModels worn{models_[bodyModel], {}, models_[ownStyle_], shape_ == MorphyType::Fat ? 1.0f : 0.0f};
  // Underwear is added only for the half of the body that the outfit leaves uncovered.
  const DressedParts covered = PartsCovered(look_.Categories(), CoverLayer::Inner);
  if (!covered.upper) worn.clothes.push_back(models_[underTop]);
  if (!covered.lower) worn.clothes.push_back(models_[underShorts]);
  // Hair has a single place and replaces her own style there; each other piece gets a new entry in
  // clothes.
  for (const std::string& id : look_.Ids())
    if (HasModel(id))
      (FindDress(id)->clothesType == DressCategory::HairStyle ? worn.hair : worn.clothes.emplace_back()) =
          models_[id];
  const Task<> painted = Paint();
  const std::shared_ptr<const FittedModels> fitted = co_await RoleFigure::Fit(std::move(worn));
  co_await painted;
  // An older outfit may be ready later than a newer one.
  if (IsDying() || number < shownDress_) co_return;
  shownDress_ = number;

  const std::vector<std::string> before = figure_->Shown();
  figure_->Show(*fitted);
  movement_->stature = fitted->outfit.stature;
  // Only after Show, because the pieces to be coloured are looked up among those now on the
  // figure.
  const RoleColours colours(person_, look_);
  for (ModelRenderer* piece : {head_.Get(), figure_->Find(bodyModel), figure_->Find(HairId())})
    if (piece) colours.Apply(*piece);
  ApplyOrnaments();

  // What nobody wears any more may go.
  std::erase_if(models_, [&](const auto& entry) {
    // Entries that the catalogue doesn't know stay, and so does her own hair, which each Dress
    // reads even while she wears another.
    return FindDress(entry.first) && !look_.Has(entry.first) && entry.first != ownStyle_;
  });
  TellWhatChanged(before);
}

// With a and b before and b and c now, "RemovedCloth" goes out for a, then "AddedCloth" for c.
// Nothing is sent for b.
void Role::TellWhatChanged(const std::vector<std::string>& before) {
  const std::vector<std::string> now = figure_->Shown();
  const auto tell = [this](const char* notice, const std::vector<std::string>& of,
                           const std::vector<std::string>& but) {
    for (const std::string& id : of)
      if (std::ranges::find(but, id) == but.end()) GlobalEvent::DispatchEvent(notice, this, id);
  };
  tell("RemovedCloth", before, now);
  tell("AddedCloth", now, before);
}

Task<> Role::Paint() {
  const FaceColours colours = RoleColours(person_, look_).Face();
  // RoleFace::Paint takes the colours by value, so this local may end before the painting does.
  return face_->Paint(colours);
}

bool Role::Play(std::string_view movement, float fade, float start) {
  // CrossFade is given the start as a share of the movement: 0.5 into one of length 2 becomes
  // 0.25. Without a known length it begins at 0, which also avoids dividing by zero.
  const float length = motion_ ? motion_->StateLength(movement) : 0;
  if (motion_ && motion_->CrossFade(movement, fade, -1, length > 0 ? start / length : 0)) return true;
  LogWarning("{0} can't do {1}", person_, movement);
  return false;
}

// After her animator has moved her.
void Role::OnLateUpdate() {
  // Both are empty until Build has got that far.
  if (!movement_ || !face_) return;
  face_->SetMood(movement_->Performance().Mood());
  face_->SetGaze(movement_->Performance().Gaze());
}

void Role::OnDestroyed() {
  // A change still loading then finds no entry in EndChange and leaves her alone.
  changes_.clear();
  GlobalEvent::DispatchEvent("RoleDestroyed", this);
}
