#include "game/avatar/look_events.h"

#include "game/characters/role/role.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"

struct PartOfLook {
  DressCategory category;
  const char *parameter, *event;
};
constexpr PartOfLook partsOfLook[] = {
    {DressCategory::Dress, "dress_selected", "look_submitted"},
    {DressCategory::Coat, "coat_selected", "look_submitted"},
    {DressCategory::Shirt, "shirt_selected", "look_submitted"},
    {DressCategory::Skirt, "skirt_selected", "look_submitted"},
    {DressCategory::Pants, "pants_selected", "look_submitted"},
    {DressCategory::Shoes, "shoes_selected", "look_submitted"},
    {DressCategory::Earrings, "earrings_selected", "accessories_submitted"},
    {DressCategory::Shades, "glasses_selected", "accessories_submitted"},
    {DressCategory::Necklace, "necklace_selected", "accessories_submitted"},
    {DressCategory::Bracelet, "bracelet_selected", "accessories_submitted"},
    {DressCategory::Bag, "bag_selected", "accessories_submitted"},
    {DressCategory::Ring, "ring_selected", "accessories_submitted"},
    {DressCategory::HairStyle, "hair_style_selected", "hair_submitted"},
    {DressCategory::HairColor, "hair_color_selected", "hair_submitted"},
    {DressCategory::EyeColor, "eye_color_selected", "hair_submitted"},
    {DressCategory::SkinColor, "skin_color_selected", "hair_submitted"},
    {DressCategory::Lipstick, "lipstick_selected", "makeup_submitted"},
    {DressCategory::EyeMakeup, "eye_makeup_selected", "makeup_submitted"},
    {DressCategory::Blush, "blush_selected", "makeup_submitted"},
    {DressCategory::Nails, "nails_selected", "makeup_submitted"},
};

// "Dress_TieredBoho/Romantic_Casual_Star3"
static std::string Describe(const PropBagData& piece) {
  std::string traits;
  const auto add = [&](const std::string& trait) { traits += (traits.empty() ? "/" : "_") + trait; };
  for (const DressTag2 tag : {piece.dress->tagB1, piece.dress->tagB2})
    if (tag != DressTag2::None) add(NameOf(tag));
  if (piece.Star() > 0) add("Star" + std::to_string(piece.Star()));
  return piece.ConfigId() + traits;
}

LookEvents::Parts LookEvents::Describe(const Role& role) {
  Parts parts;
  for (const PartOfLook& part : partsOfLook)
    if (const std::string id = role.Look().Of(part.category); !id.empty())
      parts[part.event][part.parameter] = ::Describe(*GameEntry::PropManager().GetItemBagData(id));
  parts["hair_submitted"]["body_shape_selected"] = role.Shape() == MorphyType::Fat      ? "chubby"
                                                   : role.Shape() == MorphyType::Normal ? "normal"
                                                                                        : "";
  return parts;
}

static bool AreSame(const GameAnalytics::Parameters& a, const GameAnalytics::Parameters& b) {
  if (a.size() != b.size()) return false;
  for (const auto& [name, value] : a)
    if (const AnalyticsValue* other = b.Find(name); !other || *other != value) return false;
  return true;
}

void LookEvents::Send(const Role& now) const {
  for (auto& [event, parameters] : Describe(now)) {
    const GameAnalytics::Parameters* before = before_.Find(event);
    if (before && AreSame(*before, parameters)) continue;
    GameAnalytics::Parameters all = parameters;
    all["change_location"] = "avatar custo menu";
    GameAnalytics::LogEvent("avatar_" + event, all);
  }
}
