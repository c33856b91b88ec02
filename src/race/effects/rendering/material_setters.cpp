#include "race/effects/rendering/material_setters.h"

#include "engine/core/describe.h"
#include "race/effects/rendering/renderer_utilities.h"

namespace race {

DESCRIBE(SetPropertyList, FIELD(PropertyName), FIELD(PropertyValue), FIELD(Renderers));
DESCRIBE(CustomPropertySetter, FIELD(_propertyLists));
DESCRIBE(SetMaterialFloat, FIELD(_renderer), FIELD(_properties));
DESCRIBE(ShaderWarmer, FIELD(collections));

void CustomPropertySetter::EachFrame() {
    for (const auto& list : _propertyLists) {
        for (const auto& renderer : list.Renderers)
            RendererUtilities::SetFloat(*renderer, list.PropertyName, list.PropertyValue, true);
    }
}

void SetMaterialFloat::EachFrame() {
    for (const auto& [name, value] : _properties) RendererUtilities::SetFloat(*_renderer, name, value, false);
}

void ShaderWarmer::WhenCreated() {
    for (const auto& collection : collections) {
        if (collection) collection->WarmUp();
    }
    Initialized = true;
}

}  // namespace race
