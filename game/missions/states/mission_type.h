/*
 * The kinds of mission, with explicit numbers from 0 to 9.
 */
#pragma once
#include "engine/base/enumeration.h"

ENUM(MissionType, int, None = 0, Normal = 1, OOTD = 2, Contest = 3, FashionShow = 4, AvatarCustomization = 5,
     Selfie = 6, Zurizada = 7, EventSelfie = 8, TopStylist = 9)
