#include "tests/source_folder.h"

std::string SourceFile(const std::string& path) { return SOURCE_DIR + path; }
