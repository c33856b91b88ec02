/*
 * Writes named numbers to renderers again in each frame, so a changed value takes hold on the next
 * pass. The last argument of SetFloat picks the property block (true) or the material (false).
 */
#include "spare/race/effects/rendering/property_setters.h"

#include "engine/core/describe.h"
#include "race/effects/rendering/renderer_utilities.h"

namespace race {

DESCRIBE(SetPropertyList, FIELD(PropertyName), FIELD(PropertyValue), FIELD(Renderers));
DESCRIBE(CustomPropertySetter, FIELD(_propertyLists));
DESCRIBE(SetMaterialFloat, FIELD(_renderer), FIELD(_properties));

void CustomPropertySetter::EachFrame() {
    // Where two lists share a renderer and a property, the later one wins.
    for (const auto& list : _propertyLists) {
        for (const auto& renderer : list.Renderers)
            RendererUtilities::SetFloat(*renderer, list.PropertyName, list.PropertyValue, true);
    }
}

void SetMaterialFloat::EachFrame() {
    for (const auto& [name, value] : _properties) RendererUtilities::SetFloat(*_renderer, name, value, false);
}

}  // namespace race
