/*
 * Checks that inParallel() runs each index exactly once and has finished them all when it returns,
 * for counts from 0 to 39.
 */
#include "runtime/base/parallel.h"

#include <gtest/gtest.h>
#include <vector>

using namespace rt;

TEST(InParallel, RunsEveryPartOnceBeforeItReturns)
{
    for (int round = 0; round < 2000; ++round) {
        const int count = round % 40;
        std::vector<int> runs(static_cast<size_t>(count));
        inParallel(count, [&](int i) { ++runs[static_cast<size_t>(i)]; });
        ASSERT_EQ(runs, std::vector<int>(static_cast<size_t>(count), 1));
    }
}
