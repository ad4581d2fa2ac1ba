/*
 * Builds price texts from the inside out: the sprite mark, then the amount after it, then several
 * prices joined by spaces.
 */
#include "game/items/catalogue/text_sprite.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(TextSpriteConfig)

std::string TextSpriteConfig::GetSpriteText() const {
  // The size comes from the second argument: textureSizeAdd 2 gives +2.
  return Format("<size=+{1}><sprite=\"TextSprite\" name=\"{0}\"></size>", name, textureSizeAdd);
}

std::string TextSpriteConfig::GetPriceText() const {
  if (!colorEnable) return Format("{0}{1}", GetSpriteText(), count);
  // The colour mark encloses only the amount.
  return Format("{0}<color=#{1}>{2}</color>", GetSpriteText(), color.ToHex(), count);
}

std::string TextSpriteHandle::GetPriceText(const std::vector<TextSpriteConfig>& parts) {
  std::vector<std::string> texts;
  for (const TextSpriteConfig& part : parts) texts.push_back(part.GetPriceText());
  return Join(texts, " ");
}
