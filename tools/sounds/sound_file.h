// The file of a sound, as the game plays it: Ogg Vorbis.
#pragma once
#include <string>

#include "mix.h"

std::string SoundFile(const Stereo& sound);
