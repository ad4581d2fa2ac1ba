// What the popups about a piece of furniture share: how it looks from near, what it costs, and how it is bought.
#pragma once
#include <string>

#include "engine/base/task.h"

class DecoItem;
class QzButton;
struct Sprite;

std::string NearPictureOf(const DecoItem& item);
const Sprite* CurrencySign(std::string_view currency);
void ShowPrice(QzButton& button, const DecoItem& item);
// Offers what she lacks first. Once paid, the piece is hers, whatever has closed meanwhile.
Task<bool> BuyPieceOfStudio(DecoItem* item);
