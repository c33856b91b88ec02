/*
 * Loads the mounted assets, templates and scenes one by one to find those that fail, and notes
 * which component classes turn up. Run passes each key to CheckEntry, which has NoteComponents add
 * to `_used`. UnusedComponents and HasUsed answer from that set, so they need a run first.
 */
#include "pipeline/core/check.h"

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/pack.h"
#include "engine/content/scene_loading.h"
#include "engine/scene/component.h"
#include "pipeline/core/faults.h"

namespace pipeline {

void ContentCheck::Run() {
    Content::SetChecksOn(true);
    Faults faults;
    for (const char* const kind : {EntryKind::Asset, EntryKind::Template, EntryKind::Scene}) {
        for (const auto& key : Content::KeysOfKind(kind)) {
            faults.Catch(fmt::format("{} {}", kind, key), [&] { CheckEntry(kind, key); });
            // Done after a failed entry too, so that nothing waiting for destruction lingers into
            // the next check.
            FinishDestruction();
        }
    }
    faults.ThrowIfAny();
}

std::vector<std::string_view> ContentCheck::UnusedComponents() const {
    std::vector<std::string_view> names;
    for (const ClassInfo* const info : ClassInfo::All()) {
        if (info->IsA(Component::DescribedClass()) && info->CanCreate() && !_used.contains(info))
            names.push_back(info->Name());
    }
    return names;
}

bool ContentCheck::HasUsed(std::string_view component) const {
    return _used.contains(ClassInfo::Find(component));
}

void ContentCheck::CheckEntry(std::string_view kind, std::string_view key) {
    if (kind == EntryKind::Scene) {
        for (const auto& root : Scenes::Build(key)) {
            NoteComponents(root);
            DestroyNow(root);
        }
        return;
    }

    auto wanted = WantedType::Of<Object>();
    wanted.Kind = kind;
    // Asking for any Object of this kind lets assets through that are no scene objects. Those are
    // loaded but have no components to note.
    if (const auto root = Content::FindAs(key, wanted).As<SceneObject>()) NoteComponents(root);
}

void ContentCheck::NoteComponents(Weak<SceneObject> root) {
    for (const auto& component : root->FindAllInChildren<Component>(Inactive::Include)) {
        // Base classes count as used along with the component's own.
        for (const ClassInfo* info = &component->Class(); info; info = info->Base()) _used.insert(info);
    }
}

}  // namespace pipeline
