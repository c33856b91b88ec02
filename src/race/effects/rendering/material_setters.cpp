#include "race/effects/rendering/material_setters.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(SetPropertyList, FIELD(PropertyName), FIELD(PropertyValue), FIELD(Renderers));
DESCRIBE(CustomPropertySetter, FIELD(_propertyLists));
DESCRIBE(SetMaterialFloat, FIELD(_renderer), FIELD(_properties));
DESCRIBE(ShaderWarmer, FIELD(collections));

void CustomPropertySetter::EachFrame() {
    for (const auto& list : _propertyLists) {
        for (const auto& renderer : list.Renderers)
            renderer->Overrides().SetFloat(list.PropertyName, list.PropertyValue);
    }
}

void SetMaterialFloat::EachFrame() {
    for (const auto& [name, value] : _properties) _renderer->OwnMaterial()->SetFloat(name, value);
}

void ShaderWarmer::WhenCreated() {
    for (const auto& collection : collections) {
        if (!collection) continue;
        for (const auto& shader : collection->Shaders) shader->WarmUp();
    }
    Initialized = true;
}

}  // namespace race
