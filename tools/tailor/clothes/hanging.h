// What the game must know about cloth that hangs around her.
#pragma once
#include "engine/draw/model_file.h"

// The triangles of what one sees through, from behind to the front for eight views around her; packed, or nothing.
std::vector<uint8_t> OrdersOf(const Model& model);
// Those that would come through a skirt, a gown or a long coat when she walks; none for others.
std::vector<ModelJoint> LegsUnder(const Model& model);
// What her legs push need not follow them by itself: a leg behind her would draw the front of a skirt through its back.
void HangFromHips(Model& model);
// Her arms are always below it down to the elbows, whatever she does; all else may show.
void CoverUpperArms(Model& cape, const Model& body);
