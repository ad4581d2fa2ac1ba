// What the popups about a piece of furniture share: how it looks from near, what it costs, and how it is bought.
#pragma once
#include "engine/base/task.h"
#include "game/items/inventory/price.h"

class DecoItem;
class QzButton;
class UIPanel;
struct Sprite;

std::string NearPictureOf(const DecoItem& item);
const Sprite* CurrencySign(std::string_view currency);
std::optional<Price> ShowPrice(QzButton& button, const DecoItem& item);  // none: it isn't for sale
// The bar at the top has what she pays with: a festival's coins alone, or those of the studio.
void ShowPurse(UIPanel& panel, bool forFestival);
// Offers what she lacks first. Once paid, the piece is hers, whatever has closed meanwhile. False, too, when it has another price by
// now than the one that she saw.
Task<bool> BuyPieceOfStudio(DecoItem* item, std::optional<Price> shown);
