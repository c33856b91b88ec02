#pragma once

#include <string_view>

#include "engine/content/load_value.h"

// The parts of `LoadValue` that tie things together.

namespace engine {

/// Says that a reference is a key, where it could be a path as well.
inline constexpr std::string_view AssetPrefix = "asset:";

void LoadReference(const Node& node, const ReferenceType& type, void* address, const LoadContext& context);

/// Adds every child of the object that "Path/*" names to a list of references. False for any other node.
bool LoadChildReferences(const Node& node, const ListType& type, void* address, const LoadContext& context);

/// Binds a reference that `fields` leaves out, or fails there if it is required and nothing suits.
void BindUnwrittenReference(const Node& fields, const FieldInfo& field, Instance object, const LoadContext& context);

/// The object or component at a path from the context's owner. Fails at `origin`.
Weak<Object> RequirePath(const Node& origin, std::string_view path, const LoadContext& context);

/// The class of that name, which must derive from `base` and be one that can be made. Fails at `origin`.
const ClassInfo& RequireClass(const Node& origin, std::string_view name, const ClassInfo& base);

/// The field that a map's member names. Fails at the member when the class has none.
const FieldInfo& RequireField(const Node& member, const ClassInfo& info);

/// The class that a map's `class` member names, or else `declared`.
const ClassInfo& WrittenClass(const Node& node, const ClassInfo& declared);

void LoadEvent(const Node& node, const EventFieldType& type, void* address, const LoadContext& context);

}  // namespace engine
