// Big blocks come and go in each frame: pictures, meshes, what the graphics driver works with. The C library would hand
// them back to the system and ask for them anew, which costs more than all work with them. Call it before anything else.
#pragma once

void KeepFreedMemory();
