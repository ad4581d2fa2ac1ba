#pragma once
struct Model;

// Hair that falls over her ears would hide them: then they hang in front of it.
void HangOverHair(Model& earrings, const Model& hair);
