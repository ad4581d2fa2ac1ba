// The first mission of all is the player herself: it is done once she has chosen her face and clothes.
#pragma once
#include "game/items/rewards/reward_module.h"

RewardList FinishFirstPlay();  // what she got for it; nothing when it was done before
