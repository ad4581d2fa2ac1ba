// The head of the figure. All share one skull above the cheekbones, so that each hair style fits each head; eyes,
// nose, mouth, jaw, chin and cheeks are her own: words in her line of content/figure/people.txt.
#pragma once
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/panel.h"

Model MakeHead(const Words& person);

constexpr vec3 headMiddle(0, 1160, -16);
float Skull(vec3 p);                 // the distance to it: rough, for hair and shade
vec3 OnHead(vec3 unit, float lift);  // over her head: `unit` looks there from its middle, `lift` is how high
float Hairline(float beside);        // its height, beside the middle of her face
void Enlarge(Surface& mesh);         // what belongs to the head, once it is made
