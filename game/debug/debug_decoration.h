// For other pages of the debug panel: a player who knows her studios. She has 12 keys, and all places of the first one are open.
#pragma once

void PassStudioGuides();
