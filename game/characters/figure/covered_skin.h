// Which skin lies under a piece of clothing, which of that nobody can see, and how it is left out.
#pragma once
#include "engine/base/math.h"
#include "engine/draw/model_file.h"

constexpr float hides = 14;  // cloth further off than this hides no skin

inline Vector3 ToVector(const float (&values)[3]) { return {values[0], values[1], values[2]}; }

// How high a piece stands over each vertex of her body, 0 where that is bare. `heel` is that of her shoes.
std::vector<float> HeightsOver(const Model& body, const Model& cloth, float heel);
void ShortenForFlats(Model& cloth, float heel);

// Under a sleeve it is hidden, however far off the cloth is: a raised arm would push it out there.
bool IsArmpit(const ModelVertex& skin);

// 1 for the skin of the legs that is covered and at least `inSight` away from any that is bare, else 0.
std::vector<float> DeepUnder(const Model& body, const std::vector<bool>& covered, float inSight);

// Leaves out triangles of skin or cloth that lie fully under cloth and don't touch its edge, in all copies of the mesh;
// nor do they throw a shadow on it.
void LeaveOut(Model& model, const std::vector<bool>& covered);
// Of what one sees through only all can be left out.
void LeaveOutVeils(Model& worn);
