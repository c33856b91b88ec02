#pragma once

#include <optional>

#include "engine/core/asset.h"
#include "engine/render/shader.h"

namespace engine {

/// A shader with values for its properties. One that the material does not set reads as the shader's default.
class Material : public Asset, public PropertyBlock {
public:
    DESCRIBED(Material);

    /// It lives until it is destroyed, as does the copy that `Instantiate(material)` makes.
    static Weak<Material> Create(Weak<Shader> shader);

    Weak<Shader> GetShader() const { return _shader; }
    /// The material keeps all its values.
    void SetShader(Weak<Shader> shader) { _shader = shader; }
    /// Whether the shader declares it.
    bool HasProperty(PropertyId id) const { return _shader && _shader->FindProperty(id); }

    /// The shader's, unless one was set.
    int Queue() const { return _queue.value_or(_shader ? _shader->Queue() : Queues::Opaque); }
    void SetQueue(int queue) { _queue = queue; }

private:
    const PropertyValue* FindDefault(PropertyId id) const override;

    Weak<Shader> _shader;
    std::optional<int> _queue;
};

}  // namespace engine
