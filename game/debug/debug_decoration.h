// For other pages of the debug panel: a player who knows her studios.
#pragma once

void PassStudioGuides();
