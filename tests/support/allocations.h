#pragma once

#include <cstdint>
#include <cstdlib>
#include <new>

// Counts what the program allocates. Include it in one source of a program only.
int64_t allocations = 0;
// The bytes that this thread may still ask for. Who asks for more is refused, and ends the budget: what is cleared up
// after that may allocate again.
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
