/*
 * Walks the templates, scenes and data assets of an archive beside the described classes, and
 * fails at the first node that names something unknown. Objects lead to their components and
 * children, components and assets to their fields, and fields to values, which may hold further
 * fields. The keys of the archive are gathered before any entry is checked, so entries may refer
 * to each other in any order.
 */
#include "engine/content/known_content.h"

#include <set>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/load_references.h"
#include "engine/content/object_builder.h"
#include "engine/core/asset.h"
#include "engine/scene/component.h"

namespace engine {
namespace {

class KnownCheck {
public:
    explicit KnownCheck(const Pack& pack) {
        for (const auto& item : pack.Items()) _ownKeys.insert(item.Key);
    }

    void CheckEntry(const ContentEntry& entry) const {
        if (entry.Kind == EntryKind::Template) CheckObject(entry.Data);
        if (entry.Kind == EntryKind::Scene) {
            for (const Node& root : entry.Data.Items()) CheckObject(root);
        }
        if (entry.Kind == EntryKind::Asset) {
            for (const Node& fields : entry.Data.Members())
                CheckFields(fields, RequireClass(fields, fields.Key(), Asset::DescribedClass()));
        }
    }

private:
    void CheckObject(const Node& object) const {
        for (const Node& member : object.Members()) {
            const std::string_view key = member.Key();
            if (!IsComponentKey(key)) continue;
            // What follows '#' is not part of the class name: 'Door#2' is checked as 'Door'.
            // Without a '#', find gives npos and the whole key is taken.
            CheckFields(member, RequireClass(member, key.substr(0, key.find('#')), Component::DescribedClass()));
        }
        if (const Node* const children = object.Find("children")) {
            for (const Node& child : children->Items()) CheckObject(child);
        }
    }

    void CheckFields(const Node& fields, const ClassInfo& info, std::string_view ownKey = {}) const {
        if (fields.IsList()) {
            const auto described = info.Fields();
            // A list gives the fields by position, so it may be shorter than the class's fields
            // but not longer. With 3 fields, 2 values are matched with the first two, and a fourth
            // value fails.
            if (fields.Items().size() > described.size()) fields.Fail(fmt::format("{} has fewer fields", info.Name()));
            for (std::size_t index = 0; index < fields.Items().size(); ++index)
                CheckValue(fields.Items()[index], *described[index].Type);
        } else {
            for (const Node& member : fields.Members()) {
                // The key that names the class stands among the fields without being one, so it
                // would fail as an unknown field.
                if (member.Key() != ownKey) CheckValue(member, *RequireField(member, info).Type);
            }
        }
    }

    void CheckValue(const Node& node, const ValueType& type) const {
        if (node.IsNull()) return;
        switch (type.Kind) {
            // Loading into a scratch value lets LoadValue itself reject an unknown member.
            case TypeKind::Enum: return LoadValue(node, type, type.Create().get());
            case TypeKind::Struct: return CheckFields(node, type.As<StructType>().Class());
            case TypeKind::Shared: return CheckFields(node, WrittenClass(node, type.As<SharedType>().Class()), "class");
            case TypeKind::Optional: return CheckValue(node, type.As<OptionalType>().Element());
            case TypeKind::List:
                for (const Node& item : OneOrMany(node)) CheckValue(item, type.As<ListType>().Element());
                return;
            case TypeKind::Dictionary:
                for (const Node& member : node.Members()) CheckValue(member, type.As<DictionaryType>().Value());
                return;
            case TypeKind::Reference: return CheckReference(node, type.As<ReferenceType>());
            // Values of other kinds name nothing that could be lacking here, so their text is not
            // checked.
            default: return;
        }
    }

    void CheckReference(const Node& node, const ReferenceType& type) const {
        const ClassInfo* const target = type.TargetClass();
        if (!target || !target->IsA(Asset::DescribedClass())) return;  // It may be a path within the template.
        // A map is an asset written in place, so its fields are checked instead of a key.
        if (node.IsMap()) return CheckFields(node, WrittenClass(node, *target), "class");

        std::string_view key = node.Text();
        if (key.starts_with(AssetPrefix)) key.remove_prefix(AssetPrefix.size());
        // For 'hero[idle]' it is enough that the archive has 'hero'; whether the part exists is
        // not checked. The same goes for the type that the key would give.
        const bool isOwn = _ownKeys.contains(key) || _ownKeys.contains(key.substr(0, key.find('[')));
        if (!isOwn && !Content::Has(key)) node.Fail(Content::NotFoundMessage(key, type.TargetName));
    }

    std::set<std::string, std::less<>> _ownKeys;
};

}  // namespace

void RequireKnown(const Pack& pack) {
    const KnownCheck check(pack);
    for (const auto& item : pack.Items()) {
        // The rest is files, which are read when they are first used.
        if (item.Kind == EntryKind::Template || item.Kind == EntryKind::Scene || item.Kind == EntryKind::Asset)
            check.CheckEntry(pack.Read(item));
    }
}

}  // namespace engine
