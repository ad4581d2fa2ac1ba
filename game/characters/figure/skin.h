// The skin comes in named pieces (tools/tailor/skin_pieces.h), so that clothes can hide some of it.
#pragma once
#include <string>
#include <vector>

struct Model;

void LeaveOutSkin(Model& body, const std::vector<std::string>& pieces);  // the rest of it is drawn as one
