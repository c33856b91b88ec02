/*
 * Turns the listeners written for an event into calls, each with a target, a described method and
 * optional constants. LoadEvent parses each text, finds the object it means, looks up the method
 * there, and then either checks what the event passes or loads the written arguments by the
 * method's parameter types. The search for a target starts at the owner in the context and goes
 * outwards. Any step that fails throws at the node of that listener.
 */
#include <algorithm>
#include <vector>

#include <fmt/core.h>

#include "engine/content/load_references.h"
#include "engine/content/object_paths.h"
#include "engine/core/asset.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

/// "Target.Method(arguments)", where only the method is a must.
struct WrittenCall {
    std::string_view Target;
    std::string_view Method;
    std::vector<Node> Arguments;
};

// For 'Door.Open(3, fast)' the target is 'Door', the method 'Open' and the arguments '3' and
// 'fast'. The arguments are cut off before the dot is sought, so the dot in 'Set(0.5)' does not
// split the name. 'Open()' has no arguments and is treated like 'Open'.
WrittenCall ParseCall(const Node& node) {
    std::string_view text = node.Text();
    WrittenCall call;
    if (const auto open = text.find('('); open != text.npos) {
        if (!text.ends_with(')')) node.Fail(fmt::format("'{}' lacks its ')'; a call with a comma needs quotes", text));
        for (auto list = text.substr(open + 1, text.size() - open - 2); !list.empty();) {
            const auto argument = list.substr(0, list.find(','));
            call.Arguments.push_back(Node::Scalar(Strings::Trim(argument), node.Where()));
            // The last argument has no comma after it: for ' fast' size + 1 is 6, but only 5
            // characters are left to remove.
            list.remove_prefix(std::min(argument.size() + 1, list.size()));
        }
        text = text.substr(0, open);
    }
    const auto dot = text.rfind('.');
    if (dot != text.npos) call.Target = text.substr(0, dot);
    call.Method = dot == text.npos ? text : text.substr(dot + 1);
    return call;
}

// The first component with the method wins, and the object's own class comes last, so a
// component's method hides one of the same name on the object.
Weak<Object> ComponentWithMethod(Weak<SceneObject> object, std::string_view method) {
    for (int index = 0; index < object->ComponentCount(); ++index) {
        if (object->ComponentAt(index)->Class().FindMethod(method)) return object->ComponentAt(index);
    }
    return object->Class().FindMethod(method) ? object : nullptr;
}

/// Ancestors come before everything else: a button in one of many like cells means its own cell.
Weak<Object> NearestListener(const WrittenCall& call, const LoadContext& context) {
    const auto pick = [&](Weak<SceneObject> object) -> Weak<Object> {
        if (call.Target.empty()) return ComponentWithMethod(object, call.Method);
        return MemberNamed(object, call.Target);
    };
    for (auto object = context.Owner; object; object = object->Parent()) {
        if (const auto found = pick(object)) return found;
    }
    // A method without a target is sought only on the owner and above, as some unrelated object
    // could have one of that name.
    if (call.Target.empty()) return {};

    // The search gives the object that holds the listener, so pick runs once more to get the
    // listener itself.
    const auto holder = NearestAround(context.Owner, context.Roots, [&](auto object) { return bool(pick(object)); });
    return holder ? pick(holder) : nullptr;
}

Weak<Object> FindListener(const Node& node, const WrittenCall& call, const LoadContext& context) {
    constexpr std::string_view assetPrefix = "asset:";
    if (call.Target.starts_with(assetPrefix)) {
        const auto key = call.Target.substr(assetPrefix.size());
        const auto asset = Content::Find<Asset>(key);
        if (!asset) node.Fail(Content::NotFoundMessage(key, "asset"));
        return asset;
    }
    if (context.Owner && call.Target.find('/') == call.Target.npos) {
        // A name that is not found here is not yet an error: it goes on to RequirePath, which
        // finds it as a path or fails with a hint.
        if (const auto found = NearestListener(call, context)) return found;
        if (call.Target.empty()) node.Fail(fmt::format("nothing here or above has a method '{}'", call.Method));
    }

    const auto target = RequirePath(node, call.Target, context);
    const auto object = target.As<SceneObject>();
    // A path that ends in the class name means the object itself, even if one of its components
    // has the method too.
    const bool namesClass = call.Target.ends_with("/SceneObject");
    const auto component = object && !namesClass ? ComponentWithMethod(object, call.Method) : nullptr;
    return component ? component : target;
}

// The event may pass more than the method takes, but not less or in another order. An event that
// passes an int and a string can call a method that takes the int or nothing, but not one that
// takes only the string. Types are compared by address, so they must be the same ValueType object.
void CheckPassedArguments(const Node& node, const MethodInfo& method, std::span<const ValueType* const> passed) {
    for (std::size_t index = 0; index < method.Parameters.size(); ++index) {
        if (index < passed.size() && passed[index] == method.Parameters[index]) continue;
        node.Fail(fmt::format("{} takes {} as argument {}, but the event passes {}", method.Name,
                              method.Parameters[index]->Name, index + 1,
                              index < passed.size() ? passed[index]->Name : "nothing"));
    }
}

ContentCall LoadCall(const Node& node, const EventFieldType& type, const LoadContext& context) {
    const WrittenCall written = ParseCall(node);
    ContentCall call{.Target = FindListener(node, written, context)};
    call.Method = call.Target->Class().FindMethod(written.Method);
    if (!call.Method) {
        node.Fail(fmt::format("{} '{}' has no described method '{}'", call.Target->Class().Name(), call.Target->Name(),
                              written.Method));
    }

    const auto parameters = call.Method->Parameters;
    // Written arguments replace those of the event, so what the event passes matters only when
    // there are none.
    if (written.Arguments.empty()) {
        CheckPassedArguments(node, *call.Method, type.Arguments());
    } else if (written.Arguments.size() != parameters.size()) {
        node.Fail(
            fmt::format("{} takes {} arguments, not {}", written.Method, parameters.size(), written.Arguments.size()));
    }
    for (std::size_t index = 0; index < written.Arguments.size(); ++index) {
        const auto& constant = call.Constants.emplace_back(parameters[index]->Create());
        // A type that creates no value has no form in content, so this must be checked before
        // LoadValue writes to it.
        if (!constant) node.Fail(fmt::format("a {} cannot be written in content", parameters[index]->Name));
        LoadValue(written.Arguments[index], *parameters[index], constant.get(), context);
    }
    return call;
}

}  // namespace

void LoadEvent(const Node& node, const EventFieldType& type, void* address, const LoadContext& context) {
    std::vector<ContentCall> calls;
    // All listeners are loaded first, so one that fails leaves the event untouched.
    for (const Node& listener : OneOrMany(node)) calls.push_back(LoadCall(listener, type, context));
    type.Get(address).SetContentCalls(std::move(calls));
}

}  // namespace engine
