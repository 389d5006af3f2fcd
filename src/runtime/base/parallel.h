#pragma once

#include <functional>

namespace rt {

// Runs call(0) to call(count − 1) on all cores and returns when the last one has ended. The calls mustn't throw.
void inParallel(int count, const std::function<void(int)>& call);

} // namespace rt
