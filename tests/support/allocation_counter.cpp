/*
 * Replaces the global new and delete with versions that bump two per-thread tallies. A counter
 * copies both tallies when it is built and later reports the difference, so counters can nest.
 */
#include "tests/support/allocation_counter.h"

#include <cstdlib>
#include <new>

namespace {

thread_local std::size_t allocationCount = 0;
thread_local std::size_t deallocationCount = 0;

}  // namespace

#if !__has_feature(address_sanitizer)

void* operator new(std::size_t size) {
    ++allocationCount;
    // malloc(0) may give null, which the next line would take for exhausted memory.
    void* const memory = std::malloc(size == 0 ? 1 : size);
    if (!memory) throw std::bad_alloc();
    return memory;
}

void operator delete(void* memory) noexcept {
    if (memory) ++deallocationCount;
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}

#endif

namespace test {

AllocationCounter::AllocationCounter() : _allocationsBefore(allocationCount), _deallocationsBefore(deallocationCount) {}

std::size_t AllocationCounter::Allocations() const {
    return allocationCount - _allocationsBefore;
}

std::ptrdiff_t AllocationCounter::Growth() const {
    // The unsigned difference wraps when more was freed than allocated, and the cast makes it
    // negative: 2 allocations and 5 deallocations give -3.
    return static_cast<std::ptrdiff_t>(Allocations() - (deallocationCount - _deallocationsBefore));
}

UncountedAllocations::UncountedAllocations() : _allocations(allocationCount), _deallocations(deallocationCount) {}

UncountedAllocations::~UncountedAllocations() {
    allocationCount = _allocations;
    deallocationCount = _deallocations;
}

}  // namespace test
