#include "game/events/currency_run.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(CurrencyEventConfig)
REGISTER_TYPE(CurrencyRun)

void CurrencyEventConfig::NamePictures() {
  const std::pair<std::string&, const char*> pictures[] = {
      {place, ""},       {card, "_card"}, {guest, "_opens"}, {waits, "_waits"},
      {sells, "_sells"}, {ends, "_ends"}, {half, "_half"}};
  for (const auto& [picture, ending] : pictures)
    if (picture.empty()) picture = "pictures/" + id + ending;
}
