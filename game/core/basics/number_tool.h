// Small calculations that several features share.
#pragma once

namespace MathUtil {
bool Approximately(float a, float b, float errorRange = 0.0001f);
float WrapAngle(float degrees);  // between -180 and 180, both included
}  // namespace MathUtil

namespace IntUtil {
void CountUp(int& count);        // one more; the highest number stays, as a saved one may be anything
int GetSaleInt(float discount);  // of a price factor: 0.7 of the price is "30%" off
}  // namespace IntUtil
