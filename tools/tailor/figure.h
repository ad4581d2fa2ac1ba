// The figure herself: body, head, face paint and hair as models.
#pragma once
#include "garment.h"
#include "picture.h"

Model MakeBodyModel();  // with the skeleton
Model MakeHeadModel();
Model MakeHairModel(const std::string& style);  // Long, Bob, Bun, Ponytail, Curls
const std::vector<std::string>& HairStyles();

float Skull(vec3 p);  // rough, for hair and shade

// A person is a line of content/figure/people.txt.
Picture PaintFace(const std::string& drawing, const Words& person);
// The part's colours for this person.
void Colour(std::vector<ModelPart>& parts, const Description& person);
