// The clients: who they are, and what hands them out.
#pragma once
#include "game/items/catalogue/prop_item_config.h"

struct ClientConfig : PropItemConfig {
  std::string clientRes;  // the person on the stage
  std::string source;  // empty: nothing
  int sourceIndex = 0;
  RECORD_OF(PropItemConfig, clientRes, source, sourceIndex)
};
struct ClientConfigJson {
  Dict<std::string, ClientConfig> clientConfig;
  RECORD(clientConfig)
};
