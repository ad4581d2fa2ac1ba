// The same work for many places, on all cores.
#pragma once
#include <cstddef>
#include <functional>

void InParallel(size_t count, const std::function<void(size_t)>& work);
