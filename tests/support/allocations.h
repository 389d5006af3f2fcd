#pragma once

#include <cstdint>
#include <cstdlib>
#include <new>

// Counts the allocations of the program. Include this file in only one source of a program.
int64_t allocations = 0;
// How many bytes this thread may still allocate. A request for more fails, and lifts the limit, so that the cleaning up
// afterwards can allocate again.
thread_local size_t allocationBudget = SIZE_MAX;
thread_local bool allocationRefused = false;

[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept
{
    ++allocations;
    if (size <= allocationBudget) {
        allocationBudget -= size;
        return std::malloc(size);
    }
    allocationBudget = SIZE_MAX;
    allocationRefused = true;
    return nullptr;
}
[[gnu::noinline]] void* operator new(size_t size)
{
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}
