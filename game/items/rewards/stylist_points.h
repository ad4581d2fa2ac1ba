// Experience that comes with a reward. The stylist's level owns it and defines this.
#pragma once

void AddStylistPoints(int count);
