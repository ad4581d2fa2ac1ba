// What the shop tells on the message bus.
#pragma once
#include "engine/base/enumeration.h"

// A daily offer was bought, with its id; a pack of the event "Get the look" was bought.
ENUM(EShopEventType, int, ShopItemPurchased = 0, GTLPurchased = 1)
