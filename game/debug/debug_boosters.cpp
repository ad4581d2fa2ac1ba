/*
 * Fills a dropdown with the booster ids and, at a press of the button, applies the typed number to
 * the chosen one. The base class does the reading and checking and then calls the virtual Change,
 * where one class adds to the inventory and the other replaces the count. Both log the count read
 * back afterwards. The options are the ids themselves, so the chosen text goes to the inventory as
 * it is.
 */
#include "game/debug/debug_boosters.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(BoosterAdd)
REGISTER_TYPE(BoosterSet)

static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }

void BoosterAdd::OnStart() {
  button->onClick.Add<&BoosterAdd::OnButtonClick>(this);
  dropdown->SetOptions({std::begin(PropID::BoosterIds), std::end(PropID::BoosterIds)});
  inputField->SetValueWithoutNotice("1000");
}

void BoosterSet::OnStart() {
  BoosterAdd::OnStart();
  // The field follows the choice from here on; until the first change it holds the "1000" that the
  // base class put there.
  dropdown->onChanged.Add(this, [this](int) {
    inputField->SetValueWithoutNotice(std::to_string(Props().GetItemCount(Chosen())));
  });
}

std::string BoosterAdd::Chosen() const { return dropdown->options[dropdown->Chosen()]; }

void BoosterAdd::OnButtonClick() {
  std::int64_t count = 0;
  // Parsed in 64 bits and compared with its own cast, so 3000000000 is refused instead of wrapping
  // to a negative int.
  if (!ParseInt(Trim(inputField->Value()), count) || count != static_cast<int>(count))
    return LogUtil::LogError("[Debug]", "OnButtonClick", "no number: " + inputField->Value());
  Change(Chosen(), static_cast<int>(count));
}

void BoosterAdd::Change(const std::string& id, int count) {
  Props().AddItem(id, count);
  LogUtil::LogInfo(Format("Add {0} - {1} = {2}", id, count, Props().GetItemCount(id)));
}

void BoosterSet::Change(const std::string& id, int count) {
  Props().SetItem(id, count, 1);
  LogUtil::LogInfo(Format("Set {0} - {1} = {2}", id, count, Props().GetItemCount(id)));
}
