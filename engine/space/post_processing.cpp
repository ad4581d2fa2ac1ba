#include "engine/space/post_processing.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(PostProcessing)
