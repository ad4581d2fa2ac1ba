// Birthstones: one line in content/tables/collection_offers/birthstoneOfferConfig.txt is one stone. All have the same four jewels, and
// all else of theirs is called like the stone.
#include <cctype>

#include "engine/base/text.h"
#include "tables.h"

void AddBirthstones(Tables& tables, const std::string& sheet) {
  for (const auto& [id, row] : std::vector(tables.RowsOf("birthstoneOfferConfig"))) {
    const std::string name = id.substr(id.find('_') + 1);  // "birthstone_garnet"
    const std::string ending = std::string(1, char(std::toupper(name.front()))) + name.substr(1);
    JsonValue& stone = *tables.Find("birthstoneOfferConfig", id);
    stone["rewardGroupId"] = TextValue(id);
    stone["BgImage"] = TextValue("pictures/" + name + "_her");
    stone["BirthstoneName"] = TextValue("txt_Birthstone_" + ending);
    stone["SceneDecoration"] = TextValue("decorations/birthstone");
    int index = 0;
    for (const char* jewel : {"Earrings", "Necklace", "Ring", "Bracelet"}) {
      const SheetRow gives{.place = sheet, .cells = {{"rewards", Format("{0}_{1} 1", jewel, ending)}}};
      JsonValue& pack = tables.Add("rewardGroupConfig", Format("{0}_{1}", id, ++index), gives);
      pack["groupId"] = TextValue(id);
      pack["index"] = NumberValue(index);
      pack["rewards"] = RewardValues(gives, "rewards");
    }
  }
}
