// The debug panel's rows for coupons, updates, the switches of events and reminders.
#pragma once

class DebugLayerConfig;

void AddServiceRows(DebugLayerConfig& page);  // those that also matter before the game starts
