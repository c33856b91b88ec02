/*
 * Keeps unused clones in a stack for each template and remembers which template a clone came from.
 * Take draws from the stack and falls back to CreateInstance, which records the pair in
 * OriginalByInstance; ReturnToPool follows that record back to the right stack. All of them share
 * one global TemplatePools, so a clone that was made elsewhere cannot be returned. PoolObjectNew
 * ties this to an object's life: its timer deactivates the object, and being disabled returns it.
 */
#include "common/pools/pool.h"

#include <unordered_map>

#include "common/pools/instance_stack.h"
#include "engine/core/asset.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"

namespace common {
namespace {

struct TemplatePools {
    std::unordered_map<Weak<Object>, InstanceStack> PoolByOriginal;
    std::unordered_map<Weak<Object>, Weak<Object>> OriginalByInstance;
    std::size_t InstancesAfterSweep = 0;
};

/// Instances go with their scene and never say so. Sweeping when their number has doubled costs little for each.
void ForgetDestroyedInstances(TemplatePools& pools) {
    // After a sweep that leaves 10 entries, the next one runs when 21 are found. The initial 0
    // lets the first sweep run as soon as there is an entry.
    if (pools.OriginalByInstance.size() <= 2 * pools.InstancesAfterSweep) return;

    const auto isDestroyed = [](const auto& entry) { return !entry.first; };
    std::erase_if(pools.OriginalByInstance, isDestroyed);
    std::erase_if(pools.PoolByOriginal, isDestroyed);
    pools.InstancesAfterSweep = pools.OriginalByInstance.size();
}

InstanceStack& PoolOf(Weak<Object> original) {
    return Global<TemplatePools>().PoolByOriginal[original];
}

Weak<Object> CloneOf(Weak<Object> original) {
    if (const auto asset = original.As<Asset>()) return Instantiate(asset);
    return Instantiate(original.As<SceneMember>());
}

}  // namespace

Weak<Object> Pool::Take(Weak<Object> original) {
    if (!original) ThrowMissing("template");

    const auto kept = PoolOf(original).Take();
    return kept ? kept : CreateInstance(original);
}

void Pool::PrespawnObjectToPool(Weak<Object> original, int count) {
    // With 3 kept and a count of 5, two clones are made. PoolOf is asked again after each one,
    // because CreateInstance may sweep and erase entries of the map.
    for (int kept = PoolOf(original).Count(); kept < count; ++kept) {
        const auto instance = CreateInstance(original);
        PoolOf(original).Keep(instance);
    }
}

void Pool::ReturnToPool(Weak<Object> instance) {
    if (!instance) return;

    const auto& originals = Global<TemplatePools>().OriginalByInstance;
    if (originals.empty()) return Log::Warning("OriginalByInstance is null or empty");

    const auto found = originals.find(instance);
    if (found == originals.end()) return Log::Warning("{} is not pooled object", instance->Name());
    // A clone whose template is gone has no stack to go to, and is left as it is.
    if (found->second) PoolOf(found->second).Keep(instance);
}

Weak<Object> Pool::CreateInstance(Weak<Object> original) {
    const auto instance = CloneOf(original);
    auto& pools = Global<TemplatePools>();
    ForgetDestroyedInstances(pools);
    pools.OriginalByInstance.emplace(instance, original);
    return instance;
}

// A template gets its stack when PoolOf is first asked for it, even if that stays empty. So true
// does not mean that the instance is in the pool now.
bool Pool::IsReleasedPool(Weak<Object> instance) {
    const auto& pools = Global<TemplatePools>();
    const auto found = pools.OriginalByInstance.find(instance);
    return found != pools.OriginalByInstance.end() && pools.PoolByOriginal.contains(found->second);
}

void Pool::Clear() {
    // Clones that are still in use are forgotten too, so returning one later only logs a warning.
    Global<TemplatePools>() = {};
}

DESCRIBE(PoolObjectNew, FIELD(_timeDelayToReturnPool));

void PoolObjectNew::WhenDisabled() {
    // Otherwise an instance that was disabled with its parent would wake in the pool when the parent is switched on.
    GetObject()->SetActive(false);
    Pool::ReturnToPool(GetObject());
}

void PoolObjectNew::EachFrame() {
    // Tested before the subtraction, so the object lives one frame longer: a timer of 0.01 falls
    // to -0.01 in a frame of 0.02, and the next frame deactivates.
    const bool isOver = _timer < 0;
    _timer -= Time::Delta();
    if (isOver) GetObject()->SetActive(false);
}

}  // namespace common
