// What hair is made of. Each lock is a strip that follows the strands, so streaks, creases and tips run as hair does.
#pragma once
#include "tools/tailor/head/flow.h"

constexpr float hairTile = 256;  // size of the texture's tile

void AddLocks(Surface& hair, const Flow& flow, const Words& words, bool under);
void AddRinglets(Surface& hair, const Flow& flow,
                 const Words& words);  // corkscrews around the way of the strands
// Locks around a line of (x, y, z, radius): ponytails; with much twist and a short line a bun.
void AddTail(Surface& hair, const std::vector<vec4>& keys, int locks, float twist, float depth);
void AddBraid(Surface& hair, vec3 from, vec3 bend, vec3 to, float size, float turns);
void AddWisps(Surface& hair, int count, bool tied);  // a few fine strands over the edge of her face
Surface Cloud(const Words& words);                   // of small curls; a tile of cloth shows one
