#include "engine/render/material.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Material, FIELD(_shader), FIELD(_queue), FIELD(_properties));

Weak<Material> Material::Create(Weak<Shader> shader) {
    const auto material = Asset::Create<Material>();
    material->_shader = shader;
    if (shader) material->SetName(shader->Name());
    return material;
}

const PropertyValue* Material::FindDefault(PropertyId id) const {
    const auto* const property = _shader ? _shader->FindProperty(id) : nullptr;
    return property ? &property->Default : nullptr;
}

}  // namespace engine
