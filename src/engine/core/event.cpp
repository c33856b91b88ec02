/*
 * Stores and runs the listeners that content has bound to an event. A stored list is never
 * changed, only replaced, so a raise under way keeps the one it began with.
 */
#include "engine/core/event.h"

#include "engine/core/class_info.h"

namespace engine {

void ContentCall::Invoke(std::span<const void* const> eventArguments) const {
    if (!Target) return;

    std::array<const void*, MethodInfo::MaxParameters> constants{};
    // at() throws if there are more constants than MaxParameters.
    for (std::size_t index = 0; index < Constants.size(); ++index) constants.at(index) = Constants[index].get();
    Method->Invoke(*Target, Constants.empty() ? eventArguments.data() : constants.data());
}

std::span<const ContentCall> EventBase::ContentCalls() const {
    return _contentCalls ? std::span<const ContentCall>(*_contentCalls) : std::span<const ContentCall>();
}

void EventBase::SetContentCalls(std::vector<ContentCall> calls) {
    // No calls are stored as null, which lets a raise skip this part.
    _contentCalls = calls.empty() ? nullptr : std::make_shared<const std::vector<ContentCall>>(std::move(calls));
}

void EventBase::RunContentCalls(std::shared_ptr<const std::vector<ContentCall>> calls,
                                std::span<const void* const> arguments) {
    // `calls` is held by value, so the list outlives an event destroyed by its listener.
    for (const auto& call : *calls) Guarded(call.Method->Name, [&] { call.Invoke(arguments); });
}

}  // namespace engine
