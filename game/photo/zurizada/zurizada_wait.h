// The wait between two looks of a day, on a sheet or a page: how long it is, or that the day ends first.
#pragma once
#include <string>

class WaitView;

void FollowWait(WaitView& view, std::string location);  // `location` as analytics call it
