// Bullet asks for memory whenever two bodies come near each other or one is rebuilt. A pool hands the same blocks out
// again. The sanitizers need to see each block, so they go without.

#include <cstddef>
#include <memory_resource>

#include <LinearMath/btAlignedAllocator.h>

#if !__has_feature(address_sanitizer)

namespace engine {
namespace {

struct alignas(std::max_align_t) BulletBlock {
    std::size_t Size;
};

/// Never destroyed, because Bullet's own statics may outlive ours.
std::pmr::memory_resource& BulletPool() {
    static auto* const pool = new std::pmr::synchronized_pool_resource;
    return *pool;
}

void* TakeBulletBlock(std::size_t size) {
    size += sizeof(BulletBlock);
    return new (BulletPool().allocate(size)) BulletBlock{size} + 1;
}

void ReturnBulletBlock(void* memory) {
    if (!memory) return;

    auto* const block = static_cast<BulletBlock*>(memory) - 1;
    BulletPool().deallocate(block, block->Size);
}

[[maybe_unused]] const bool isBulletPooled = (btAlignedAllocSetCustom(TakeBulletBlock, ReturnBulletBlock), true);

}  // namespace
}  // namespace engine

#endif
