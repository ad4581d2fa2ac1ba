// The skin comes in named pieces, and clothes hide those that nobody sees while they are worn, in any pose.
#pragma once
#include <string>
#include <vector>

#include "engine/draw/model_file.h"

// "L_Arm_0100" and so on: arms count from the shoulder to the wrist, legs from hip to ankle, the upper body from the
// collar bones to the hips. Neck, hands and feet have no name: they are "skin".
void CutIntoPieces(Model& body);

std::vector<std::string> PiecesHiddenBy(const Model& garment, const Model& body);
