/*
 * Copies values in depth by walking their type descriptions. CopyValue picks a routine by the
 * value's kind, and the routines for records, containers and events come back to it, directly or
 * through CopyFields and CopyToNew, until a kind with nothing nested ends the descent. The same
 * `remap` is handed down, so nested references are redirected too. Nothing remembers what has been
 * copied, so a record held by two fields becomes two records.
 */
#include "engine/core/copy.h"

#include "engine/core/event.h"
#include "engine/core/string.h"

namespace engine {
namespace {

std::shared_ptr<void> CopyToNew(const ValueType& type, const void* from, const ReferenceMap& remap) {
    auto copy = type.Create();
    CopyValue(type, copy.get(), from, remap);
    return copy;
}

void CopyShared(const SharedType& type, void* to, const void* from, const ReferenceMap& remap) {
    const Instance original = type.Get(from);
    if (!original) return type.Reset(to);
    // The class comes from the instance and not from the field's type, so the new record and the
    // walk over its fields agree.
    CopyFields(*original.Class, type.Emplace(to, *original.Class).Address, original.Address, remap);
}

void CopyReference(const ReferenceType& type, void* to, const void* from, const ReferenceMap& remap) {
    type.Assign(to, from);
    // An empty std::function throws when called, so `remap` is tested first; an absent target
    // never reaches it.
    if (const auto target = type.Get(from); target && remap) type.Set(to, remap(target));
}

void CopyOptional(const OptionalType& type, void* to, const void* from, const ReferenceMap& remap) {
    const void* const value = type.Get(from);
    if (!value) return type.Reset(to);
    CopyValue(type.Element(), type.Emplace(to), value, remap);
}

void CopyList(const ListType& type, void* to, const void* from, const ReferenceMap& remap) {
    // A null source resets the target, while an empty one goes on to Renew and appends nothing.
    if (type.IsNull(from)) return type.Reset(to);

    type.Renew(to);
    for (int index = 0; index < type.Count(from); ++index) {
        type.Append(to, [&](void* element) { CopyValue(type.Element(), element, type.At(from, index), remap); });
    }
}

void CopyDictionary(const DictionaryType& type, void* to, const void* from, const ReferenceMap& remap) {
    if (type.IsNull(from)) return type.Reset(to);

    type.Renew(to);
    for (int index = 0; index < type.Count(from); ++index) {
        // Both temporaries live until the end of this statement, so the raw pointers stay valid
        // throughout Set.
        type.Set(to, CopyToNew(type.Key(), type.KeyAt(from, index), remap).get(),
                 CopyToNew(type.Value(), type.ValueAt(from, index), remap).get());
    }
}

void CopyEvent(const EventFieldType& type, void* to, const void* from, const ReferenceMap& remap) {
    std::vector<ContentCall> calls;
    // Each call is taken by value, because the source's list must stay as it is. Its constants are
    // still shared pointers to the source's values until the loop below replaces them.
    for (ContentCall call : type.Get(const_cast<void*>(from)).ContentCalls()) {
        if (call.Target && remap) call.Target = remap(call.Target);
        for (std::size_t index = 0; index < call.Constants.size(); ++index) {
            call.Constants[index] = CopyToNew(*call.Method->Parameters[index], call.Constants[index].get(), remap);
        }
        calls.push_back(std::move(call));
    }
    // An empty list is set as well, which clears calls that the target had before. Its run-time
    // listeners are not touched.
    type.Get(to).SetContentCalls(std::move(calls));
}

}  // namespace

void CopyValue(const ValueType& type, void* to, const void* from, const ReferenceMap& remap) {
    switch (type.Kind) {
        case TypeKind::Struct: return CopyFields(type.As<StructType>().Class(), to, from, remap);
        case TypeKind::Shared: return CopyShared(type.As<SharedType>(), to, from, remap);
        case TypeKind::Reference: return CopyReference(type.As<ReferenceType>(), to, from, remap);
        case TypeKind::Optional: return CopyOptional(type.As<OptionalType>(), to, from, remap);
        case TypeKind::List: return CopyList(type.As<ListType>(), to, from, remap);
        case TypeKind::Dictionary: return CopyDictionary(type.As<DictionaryType>(), to, from, remap);
        case TypeKind::Event: return CopyEvent(type.As<EventFieldType>(), to, from, remap);
        case TypeKind::Bytes: {
            const auto& bytes = *static_cast<const Shared<Bytes>*>(from);
            *static_cast<Shared<Bytes>*>(to) = bytes ? New<Bytes>(*bytes) : nullptr;
            return;
        }
        // A new kind that holds nested or shared data needs its own case, or it is merely assigned
        // here.
        default: return type.Assign(to, from);
    }
}

void CopyFields(const ClassInfo& info, void* to, const void* from, const ReferenceMap& remap) {
    for (const auto& field : info.Fields()) CopyValue(*field.Type, field.In(to), field.In(from), remap);
}

}  // namespace engine
