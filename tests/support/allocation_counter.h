#pragma once

#include <cstddef>

namespace test {

/// Counts this thread's uses of `new` from its construction on. Under the sanitizers, which bring their own allocator
/// and need it to find faults, the count stays 0.
class AllocationCounter {
public:
    AllocationCounter();

    std::size_t Allocations() const;
    /// Allocations less deallocations.
    std::ptrdiff_t Growth() const;

private:
    std::size_t _allocationsBefore;
    std::size_t _deallocationsBefore;
};

/// What this thread does while one of these lives is not counted: the work of a server that shares it with the game.
class UncountedAllocations {
public:
    UncountedAllocations();
    UncountedAllocations(const UncountedAllocations&) = delete;
    ~UncountedAllocations();

private:
    std::size_t _allocations;
    std::size_t _deallocations;
};

}  // namespace test
