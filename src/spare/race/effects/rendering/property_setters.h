#pragma once

#include <string>
#include <vector>

#include "engine/core/dictionary.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

struct SetPropertyList {
    DESCRIBED(SetPropertyList);

    std::string PropertyName;
    float PropertyValue = 0;
    std::vector<Weak<Renderer>> Renderers;
};

/// Holds numbers in the property blocks of renderers.
class CustomPropertySetter : public Component {
public:
    DESCRIBED(CustomPropertySetter);

private:
    void EachFrame() override;

    std::vector<SetPropertyList> _propertyLists;
};

/// Holds numbers in its renderer's own material.
class SetMaterialFloat : public Component {
public:
    DESCRIBED(SetMaterialFloat);

private:
    void EachFrame() override;

    Weak<Renderer> _renderer;
    Dictionary<std::string, float> _properties;
};

}  // namespace race
