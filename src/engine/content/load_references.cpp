/*
 * Resolves the references in content to objects. A written one may be null, a map that makes an
 * asset in place, a key or a path from the owner; ResolveReference tells these apart by the node,
 * its prefix, the target type and whether there is an owner. Fields left unwritten are bound by
 * name among the objects below the owner, then by type among its components. A result must fit the
 * field's type, or the node fails with a message that says what was sought.
 */
#include "engine/content/load_references.h"

#include <algorithm>
#include <cctype>

#include <fmt/core.h>

#include "engine/content/object_paths.h"
#include "engine/content/pack.h"
#include "engine/content/spelling.h"
#include "engine/core/asset.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

constexpr std::string_view TemplatePrefix = "template:";

// Fits tries the object on a scratch slot, so asking does not touch the real field. The lambda
// refers to the type, which must outlive the result.
WantedType WantedBy(const ReferenceType& type) {
    return {type.TargetName, type.TargetClass(),
            [&type, scratch = type.Create()](Weak<Object> object) { return type.Set(scratch.get(), object); }};
}

bool TargetsA(const ReferenceType& type, const ClassInfo& base) {
    return type.TargetClass() && type.TargetClass()->IsA(base);
}

Weak<Object> MakeInlineAsset(const Node& node, const ReferenceType& type, const LoadContext& context) {
    if (!TargetsA(type, Asset::DescribedClass())) node.Fail("expected a path or a key, found a map");
    // Assets are remembered by the address of their node, so resolving the same node again with
    // the same map shares one asset. The nodes must stay in place as long as that map is used.
    if (context.Inlined && (*context.Inlined)[&node]) return context.Inlined->at(&node);

    const auto asset = Asset::Create(WrittenClass(node, *type.TargetClass()));
    try {
        // No owner is passed on, so text within the asset is read as a key and not as a path.
        LoadFields(node, InstanceOf(*asset), {.FillsCollections = true, .Inlined = context.Inlined}, "class");
        asset->WhenLoaded();
    } catch (...) {
        // Nothing else refers to the half-filled asset yet, as it is remembered only after it has
        // loaded fully.
        DestroyNow(asset);
        throw;
    }
    if (context.Inlined) (*context.Inlined)[&node] = asset;
    return asset;
}

Weak<Object> RequireKey(const Node& node, std::string_view key, const WantedType& wanted) {
    const auto found = Content::FindAs(key, wanted);
    if (!found) node.Fail(Content::NotFoundMessage(key, wanted.Name));
    return found;
}

Weak<Object> RequireAsWanted(const Node& node, Weak<Object> thing, const WantedType& wanted) {
    const auto found = AsWanted(thing, wanted);
    if (!found) node.Fail(fmt::format("'{}' has no {}", thing->Name(), wanted.Name));
    return found;
}

Weak<Object> ResolveReference(const Node& node, const ReferenceType& type, const LoadContext& context) {
    if (node.IsNull()) return {};
    if (node.IsMap()) return MakeInlineAsset(node, type, context);

    const std::string_view text = node.Text();
    WantedType wanted = WantedBy(type);
    if (text.starts_with(TemplatePrefix)) {
        // Without the kind, an entry of another kind under the same key could be taken.
        wanted.Kind = EntryKind::Template;
        return RequireKey(node, text.substr(TemplatePrefix.size()), wanted);
    }
    if (text.starts_with(AssetPrefix)) return RequireKey(node, text.substr(AssetPrefix.size()), wanted);
    // Plain text is a key when there is no owner to start a path from, or when the field takes an
    // asset, which no path leads to.
    if (!context.Owner || TargetsA(type, Asset::DescribedClass())) return RequireKey(node, text, wanted);
    return RequireAsWanted(node, RequirePath(node, text, context), wanted);
}

/// Ignores case and underscores.
bool IsSameName(std::string_view a, std::string_view b) {
    const auto take = [](std::string_view& name) {
        while (name.starts_with('_')) name.remove_prefix(1);
        if (name.empty()) return 0;
        const int letter = std::tolower(static_cast<unsigned char>(name.front()));
        name.remove_prefix(1);
        return letter;
    };
    // An ended name gives 0, and so does one with only underscores left. '_door' and 'Door_' thus
    // match: four equal letters, then 0 against 0. 'door' and 'doors' differ at the fifth step, 0
    // against 's'.
    while (!a.empty() || !b.empty()) {
        if (take(a) != take(b)) return false;
    }
    return true;
}

Weak<Object> FindUnwrittenTarget(const FieldInfo& field, Instance object, Weak<SceneObject> owner) {
    const auto& type = field.Type->As<ReferenceType>();
    // A namesake must also give the wanted type, so a child 'Door' without the component sought
    // does not stop the search for a deeper one.
    const WantedType wanted = WantedBy(type);
    const auto namesake = NearestBelow(
        owner, [&](Weak<SceneObject> each) { return IsSameName(each->Name(), field.Name) && AsWanted(each, wanted); });
    if (namesake) return AsWanted(namesake, wanted);

    // Every object has a transform, so falling back on the owner's would hide a misnamed child.
    if (field.IsOptional || TargetsA(type, Transform::DescribedClass())) return {};
    // The holder of the field is passed over by its address, so that a field of its own type is
    // not bound to itself. Index 0 is left out, so a wide type such as an interface does not pick
    // up that first component.
    for (int index = 1; index < owner->ComponentCount(); ++index) {
        const auto component = owner->ComponentAt(index);
        if (InstanceOf(*component).Address != object.Address && wanted.Fits(component)) return component;
    }
    return {};
}

}  // namespace

void LoadReference(const Node& node, const ReferenceType& type, void* address, const LoadContext& context) {
    type.Set(address, ResolveReference(node, type, context));
}

bool LoadChildReferences(const Node& node, const ListType& type, void* address, const LoadContext& context) {
    if (type.Element().Kind != TypeKind::Reference || !node.IsScalar() || !node.Text().ends_with("/*")) return false;

    const auto& element = type.Element().As<ReferenceType>();
    const auto parent = RequirePath(node, node.Text().substr(0, node.Text().size() - 2), context).As<SceneMember>();
    for (const auto& child : parent->GetObject()->Children()) {
        type.Append(address, [&](void* item) { element.Set(item, RequireAsWanted(node, child, WantedBy(element))); });
    }
    return true;
}

void BindUnwrittenReference(const Node& fields, const FieldInfo& field, Instance object, const LoadContext& context) {
    const auto& type = field.Type->As<ReferenceType>();
    void* const address = field.In(object.Address);
    // A reference that is already set is kept, so the search only fills gaps.
    if (type.Get(address)) return;

    // An asset is not searched for, since it has no place below the owner; a required one without
    // a key fails.
    const bool searches = context.Owner && !TargetsA(type, Asset::DescribedClass());
    if (searches) type.Set(address, FindUnwrittenTarget(field, object, context.Owner));
    if (type.Get(address) || field.IsOptional) return;

    const std::string why =
        searches ? fmt::format("no {} of that name is under '{}'", type.TargetName, context.Owner->Name())
                 : fmt::format("it needs the key of a {}", type.TargetName);
    fields.Fail(fmt::format("{} is not bound: {}", field.Name, why));
}

Weak<Object> RequirePath(const Node& origin, std::string_view path, const LoadContext& context) {
    if (!context.Owner) origin.Fail("a path leads nowhere from an asset or a record");
    if (const auto found = FollowPath(context.Owner, context.Roots, path)) return found;

    // The path may be the key of a template whose prefix was forgotten, which deserves a clearer
    // message than a spelling hint.
    if (Content::Has(path, EntryKind::Template)) {
        origin.Fail(fmt::format("there is no object '{0}'; for the template, write 'template:{0}'", path));
    }
    std::vector<std::string_view> names;
    // The predicate refuses each object, so the search runs to its end and gathers the names for
    // the hint.
    NearestAround(context.Owner, context.Roots, [&](Weak<SceneObject> each) {
        names.push_back(each->Name());
        return false;
    });
    origin.Fail(fmt::format("there is no object '{}'{}", path, SpellingHint(path, names)));
}

const ClassInfo& RequireClass(const Node& origin, std::string_view name, const ClassInfo& base) {
    const ClassInfo* const info = ClassInfo::Find(name);
    // A class that exists but does not derive from the base is reported as unknown too, and the
    // hint offers only classes that would be accepted.
    if (info && info->IsA(base)) {
        if (!info->CanCreate()) origin.Fail(fmt::format("{} is abstract; name a class that derives from it", name));
        return *info;
    }

    std::vector<std::string_view> names;
    for (const ClassInfo* const each : ClassInfo::All()) {
        if (each->IsA(base) && each->CanCreate()) names.push_back(each->Name());
    }
    origin.Fail(fmt::format("unknown {} class '{}'{}", base.Name(), name, SpellingHint(name, names)));
}

const ClassInfo& WrittenClass(const Node& node, const ClassInfo& declared) {
    const Node* const name = node.IsMap() ? node.Find("class") : nullptr;
    // Failures point at the 'class' node rather than the whole map. Without that node the declared
    // class is used, provided it can be created.
    if (name) return RequireClass(*name, name->Text(), declared);
    if (!declared.CanCreate()) node.Fail(fmt::format("{} is abstract; name a class with 'class'", declared.Name()));
    return declared;
}

}  // namespace engine
