/*
 * Asks the bot generator for outfits and puts them on figures that stand in two rows of three.
 * OnCreated fills the lists of choices; OnStage readies the generator and then brings the figures
 * one after another. DressAll starts a new round for those that have arrived. worn_ gathers the
 * items given out in a round, and each request passes them on as excluded.
 */
#include "game/gallery/gallery_bots.h"

#include <array>

#include "engine/base/type_info.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/slider.h"
#include "game/bots/bot_data_initializer.h"
#include "game/characters/role/role_factory.h"
#include "game/common/stage/stage.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GalleryBots)

static constexpr std::array people{"rival_07", "amara", "chiara", "rival_09", "yuki", "rival_08"};
void GalleryBots::OnCreated() {
  // The first wish is an empty one. The place in wishes_ is also the place in the dropdown, so
  // both have to keep the same order.
  wishes_ = {{}};
  for (const DressCategory kind :
       {DressCategory::Dress, DressCategory::Skirt, DressCategory::Pants, DressCategory::Coat})
    wishes_.push_back({.category = kind});
  for (const DressTag2 theme : AllOf<DressTag2>())
    if (theme != DressTag2::None) wishes_.push_back({.tag = theme});
  std::vector<std::string> wishes, styles{"-"};
  for (const RequirementConfig& one : wishes_) wishes.push_back(one.Name());
  for (const DressTag1 one : AllStyles) styles.push_back(GameEnumTool::GetShowName(one));
  wish->SetOptions(wishes);
  style->SetOptions(styles);
  const auto showPoints = [this] { pointsText->SetText(Format("{0:0}", points->value)); };
  points->onChanged.Add(this, [showPoints](float) { showPoints(); });
  // Called once by hand, as the label would otherwise wait for the first move of the slider.
  showPoints();
  again->onClick.Add<&GalleryBots::DressAll>(this);
}

void GalleryBots::OnStage(Stage& stage) {
  view->room = stage.rooms->Find("bareRoom");
  stage.eye->Look(*view, true);
  generator_.Initialize(BotDataInitializer::DataModel());
  BringFigures().Forget();
}

void GalleryBots::OnDispose() {
  for (const Ref<Role>& figure : figures_) RoleFactory::Delete(figure);
  GalleryStage::OnDispose();
}

Task<> GalleryBots::BringFigures() {
  const Ref<GalleryBots> self = this;
  for (std::size_t place = 0; place < people.size(); ++place) {
    const Ref<Role> figure = co_await RoleFactory::Create(people[place]);
    if (!figure) co_return;
    // This figure isn't in figures_ yet, so OnDispose would miss it.
    if (!self || IsDying() || !Stage::Current()) {
      RoleFactory::Delete(figure);
      co_return;
    }
    // Stored before the dressing, because Dress finds the figure by its place in this list. From
    // here on OnDispose deletes it, and the check after Dress only has to return.
    figures_.push_back(figure);
    co_await Dress(place);
    if (!self || IsDying() || !Stage::Current()) co_return;
    constexpr float apart = 0.76f, above = 2.15f, podium = 0.083f;  // metres
    // Places 0 to 2 form the upper row and 4 is the middle of the lower one. Place 5, for example,
    // gets x = (5 % 3 - 1) * 0.76 = 0.76 and height 0.
    const float height = place < 3 ? above : place == 4 ? podium : 0;
    figure->Owner()->SetParent(Stage::Current()->clientRoot->Parent(), Reparent::Reset);
    figure->Owner()->SetLayerWithChildren(Stage::Current()->clientRoot->layer);
    figure->Owner()->SetPosition({(float(place % 3) - 1) * apart, height, 0});
    figure->Play("standby", 0, float(place) * 0.7f);
  }
}

void GalleryBots::DressAll() {
  // Without this the outfits of the last round would be excluded from the new one too.
  worn_.clear();
  for (std::size_t place = 0; place < figures_.size(); ++place) Dress(place).Forget();
}

Task<> GalleryBots::Dress(std::size_t place) {
  const RequirementConfig& asked = wishes_[wish->Chosen()];
  OOTDBotRequirement request{
      .basics = {ToBotMultiRequirement(asked)},
      .exclude = FromRequirementConfigs({asked}),
      .score = {.benchmark = static_cast<int>(points->value), .expectHigher = place % 2 == 1}};
  // Only the list of items is replaced; whatever else the wish has put into exclude stays.
  request.exclude.itemIds = worn_;
  // The list of styles begins with "-", so 0 means no style and a choice of 3 means AllStyles[2].
  if (style->Chosen() > 0) request.bonusTags = {AllStyles[style->Chosen() - 1]};
  const OOTDBotResult rival = generator_.GenerateBot(request);
  totals[place]->SetText(std::to_string(rival.finalScore));
  std::vector<std::string> ids;
  for (const OOTDBotResult::Item& item : rival.items) ids.push_back(item.itemId);
  // Noted before the wait, so that a Dress starting meanwhile already sees these items.
  worn_.insert(ids.begin(), ids.end());
  co_await figures_[place]->WearOnly(ids);
}
