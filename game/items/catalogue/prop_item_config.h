// IPropItemConfig: what every entry of the catalogue answers, be it a dress, a currency or a client.
#pragma once
#include <string>

#include "game/core/tables/static_data.h"
#include "game/items/catalogue/prop_category.h"

struct PropKind {  // what it is one of
  std::string category, type;
};

class IPropItemConfig {
 public:
  virtual ~IPropItemConfig() = default;
  virtual const std::string& ConfigId() const = 0;
  virtual PropCategory GetCategory() const = 0;
  virtual std::string GetIcon() const = 0;  // an asset id; may be empty
  virtual std::string GetName() const = 0;  // in the player's language, as the next
  virtual std::string GetDescription() const = 0;
  virtual PropKind Kind() const { return {}; }  // of furniture: "sofa" is a "seat"
};

// The row of a prop. The tables of clothes, collections, clients and rewards extend it.
struct PropItemConfig : GameStaticData, IPropItemConfig {
  PropCategory category = PropCategory::None;
  std::string icon;
  std::string name, description;  // keys of texts
  RECORD_OF(GameStaticData, category, icon, name, description)

  const std::string& ConfigId() const override { return id; }
  PropCategory GetCategory() const override { return category; }
  std::string GetIcon() const override { return icon; }
  std::string GetName() const override;
  std::string GetDescription() const override;
};
