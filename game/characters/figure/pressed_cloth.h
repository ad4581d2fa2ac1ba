// How cloth gives way where something lies on it: values for each vertex, carried on to its neighbours.
#pragma once
#include "engine/draw/model_file.h"

// For each vertex the first one of the piece of cloth that it belongs to.
std::vector<std::size_t> PiecesOf(const Model& cloth);

// Spreads values over neighbouring vertices, less and less: the largest for lifts, the deepest for pushes.
void Spread(std::vector<float>& values, const std::vector<uint16_t>& indices, float sign);

// Lets cloth swing back softly from where it is pressed down.
void Soften(std::vector<float>& push, const std::vector<uint16_t>& indices, const std::vector<bool>& isFree);

// Piping and frills that nothing lies on keep to the cloth that they are sewn to.
void KeepTrimmings(std::vector<float>& push, const Model& cloth, const std::vector<bool>& isFree);

// Beads and stones lie at the edge of a collar as a whole; only a string bends there.
void LiftBeads(std::vector<float>& lift, const Model& necklace);
