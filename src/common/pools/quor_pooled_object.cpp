/*
 * Pools components under a name in one global map. GetInstance takes a kept instance of the
 * template's name or clones the template, and stamps the name on the result; Release later finds
 * the stack by that name, keeps the component and deactivates its object. A release comes from a
 * direct call, from the routine that a timed object starts when enabled, or from disabling the
 * component while its object stays active.
 */
#include "common/pools/quor_pooled_object.h"

#include <unordered_map>

#include "common/pools/instance_stack.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/instantiate.h"

namespace common {
namespace {

struct NamedPools : std::unordered_map<std::string, InstanceStack> {};

}  // namespace

DESCRIBE(QuorPooledObject, FIELD(_poolName), FIELD(IsTimedObject), FIELD(TimeSpan), METHOD(ReleaseInstance));

Weak<QuorPooledObject> QuorPooledObject::GetInstance() {
    if (!GetObject()) return nullptr;
    try {
        // Stored on first use, so renaming the template afterwards does not move it to another
        // pool.
        if (_poolName.empty()) _poolName = Name();
        // Indexing creates the stack of a new name, and Release throws unless it finds one.
        auto instance = Global<NamedPools>()[_poolName].Take().As<QuorPooledObject>();
        if (!instance) instance = Instantiate(Weak(this));
        instance->SetPool(_poolName);
        return instance;
    } catch (const std::exception&) {
        Log::Warning("Quor => Cant instance object");
        return nullptr;
    }
}

void QuorPooledObject::ReleaseInstance() {
    if (!GetObject() || !GetObject()->IsActiveInHierarchy()) return;
    try {
        Release();
    } catch (const std::exception& error) {
        Log::Info("Cant release this to ppol: {}", error.what());
    }
}

void QuorPooledObject::ResetPool() {
    // Instances in use then fail to go back until GetInstance creates a stack of their name again.
    Global<NamedPools>().clear();
}

void QuorPooledObject::WhenEnabled() {
    if (IsTimedObject) StartRoutine(ReturnToPool());
}

void QuorPooledObject::WhenDisabled() {
    // An object that is being deactivated or destroyed does not go back.
    if (!IsEnabled() && GetObject()->IsActiveInHierarchy()) {
        if (GetObject()->Parent()) GetObject()->SetParent(nullptr);
        ReleaseInstance();
    }
    // Ends a timed return that is still waiting, which could otherwise release the object during
    // its next use.
    StopRoutines();
}

void QuorPooledObject::Release() {
    const auto pool = Global<NamedPools>().find(_poolName);
    if (pool == Global<NamedPools>().end()) throw KeyError(fmt::format("There is no pool '{}'", _poolName));

    pool->second.Keep(this);
    GetObject()->SetActive(false);
}

Routine QuorPooledObject::ReturnToPool() {
    co_await WaitSeconds(TimeSpan);
    try {
        Release();
    } catch (const std::exception&) {
        // When no pool takes it, as after ResetPool, the object is still switched off once its
        // time is over.
        GetObject()->SetActive(false);
    }
}

}  // namespace common
