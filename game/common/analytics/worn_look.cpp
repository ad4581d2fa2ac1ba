/*
 * Describes what a Role wears and logs it in up to four events. A fixed table ties each category
 * to a parameter and to the event that carries it; DescribeLook walks through it and groups the
 * worn pieces by event. SendSubmittedLook then adds place, mission and verdict to each group and
 * logs it.
 */
#include "game/common/analytics/worn_look.h"

#include "game/characters/role/role.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"

// Rows with the same event end up as parameters of one report.
struct PartOfLook {
  DressCategory category;
  const char *parameter, *event;
};
// A category without a row here is not reported. To tell of another one, a row is enough:
// DescribeLook creates the group for its event when the first piece needs it.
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
  // The first trait is set off by a slash, later ones by an underscore, whichever comes first: a
  // piece with three stars and no tags ends in "/Star3".
  const auto add = [&](const std::string& trait) { traits += (traits.empty() ? "/" : "_") + trait; };
  for (const DressTag2 tag : {piece.dress->tagB1, piece.dress->tagB2})
    if (tag != DressTag2::None) add(NameOf(tag));
  if (piece.Star() > 0) add("Star" + std::to_string(piece.Star()));
  return piece.ConfigId() + traits;
}

// Wings on a dress and a bow in her hair, unless she has left them off.
static std::string OrnamentOf(const Role& role, DressCategory category) {
  // If the role has no answer for this category, the ornament counts as not shown.
  if (!role.ShowsOrnament(category).value_or(false)) return "";
  return category == DressCategory::Dress ? "_wing" : "_accessory";
}

Dict<std::string, GameAnalytics::Parameters> DescribeLook(const Role& role) {
  Dict<std::string, GameAnalytics::Parameters> parts;
  // Categories in which nothing is worn are skipped, and an event whose categories are all empty
  // gets no entry and is therefore not sent.
  for (const PartOfLook& part : partsOfLook)
    if (const std::string id = role.Look().Of(part.category); !id.empty())
      parts[part.event][part.parameter] =
          Describe(*GameEntry::GetModule<GamePropManager>().GetItemBagData(id)) +
          OrnamentOf(role, part.category);
  return parts;
}

void SendSubmittedLook(const Role& role, const SubmittedLook& look) {
  // The loop owns the map that DescribeLook returns, so the parameters can be extended in place.
  for (auto& [event, parameters] : DescribeLook(role)) {
    parameters["location_source"] = look.location.empty() ? AnalyticsKey::SceneLocation() : look.location;
    parameters["mission_uuid"] = look.mission;
    parameters["mission_type"] = look.missionType;
    // Sent as text, not as a boolean, and left out entirely for the player's own look.
    if (!look.isHerself) parameters["submit_approved"] = look.isApproved ? "true" : "false";
    // The prefix keeps the player's own looks in events apart from those of clients, with the same
    // parameters for the pieces.
    GameAnalytics::LogEvent((look.isHerself ? "avatar_" : "") + event, parameters);
  }
}
