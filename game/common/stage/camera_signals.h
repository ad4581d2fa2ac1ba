// Camera signals: a part of the game that doesn't know the stage's views asks for one by what it is about to do.
//
//   GlobalEvent::DispatchEvent(CameraControlType::Menu, GameStateType::Home);
//   GlobalEvent::DispatchEvent(CameraControlType::Dress, DressCameraType::RolePreview);
//   GlobalEvent::DispatchEvent(CameraControlType::Dress, DressCameraType::DressCategory, DressCategory::Shoes);
#pragma once
#include "engine/base/enumeration.h"

ENUM(CameraControlType, int, None = 0, Menu = 1, Dress = 2)
ENUM(DressCameraType, int, None = 0, Start = 1, Reward = 2, RolePreview = 3, Reset = 4, Full = 5, FTUE = 6,
     DressCategory = 100, ChallengePK = 101, DressUpRewardEnd = 102, TopStylistBattle = 103)
