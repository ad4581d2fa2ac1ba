// NewPieces: what came into the wardrobe and wasn't looked at yet.
#pragma once

class PropBagData;

namespace NewPieces {
bool IsNew(const PropBagData& piece);
void MarkSeen(const PropBagData& piece);
}  // namespace NewPieces
