// The clients: who they are, and what hands them out.
#pragma once
#include "game/items/catalogue/prop_item_config.h"

struct ClientConfig : PropItemConfig {
  std::string source;  // empty: nothing
  int sourceIndex = 0;
  RECORD_OF(PropItemConfig, source, sourceIndex)
};
struct ClientConfigJson {
  Dict<std::string, ClientConfig> clientConfig;
  RECORD(clientConfig)
};
