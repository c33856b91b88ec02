#include "engine/render/post_processing.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/primitives.h"

namespace engine {

DESCRIBE(PostProcessingProfile, FIELD(HasGrading), FIELD(Contrast), FIELD(Saturation), FIELD(Tint), FIELD(HasVignette),
         FIELD(Vignette), FIELD(HasBloom), FIELD(BloomThreshold), FIELD(Bloom));
DESCRIBE(PostProcessing, FIELD(Profile).Optional(), FIELD(EvenInSoftware), FIELD(Dithers));

namespace {

/// The glow is drawn and blurred at this share of the picture's size.
constexpr int GlowDivisor = 8;
constexpr float ColorStep = 1.0f / 255;

const PropertyId glowTexture("_GlowTex");
const PropertyId grading("_Grading");
const PropertyId tint("_Tint");
const PropertyId strengths("_Strengths");
const PropertyId threshold("_Threshold");

RenderTexture& TextureOf(Weak<RenderTexture>& texture, int width, int height, int samples) {
    if (!texture || texture->Width() != width || texture->Height() != height || texture->Samples() != samples) {
        Destroy(texture);
        texture = RenderTexture::Create(width, height, samples);
    }
    return *texture;
}

}  // namespace

std::array<PostProcessingProfile::Effect, 3> PostProcessingProfile::Effects() {
    return {{{"Color grading", HasGrading}, {"Vignette", HasVignette}, {"Bloom", HasBloom}}};
}

PostProcessing* PostProcessing::Of(const Camera& camera) {
    const auto found = camera.GetObject()->Find<PostProcessing>();
    if (!found || !found->IsActiveAndEnabled() || !found->Profile) return nullptr;
    return found->EvenInSoftware || !Graphics::IsSoftware() ? found.Get() : nullptr;
}

RenderTexture& PostProcessing::Picture(int width, int height, int samples) {
    return TextureOf(_picture, width, height, samples);
}

const Material& PostProcessing::Prepare() {
    _effects->SetTexture(Properties::MainTexture, _picture);
    _effects->SetVector(grading,
                        Profile->HasGrading ? Vector4(Profile->Contrast, Profile->Saturation, 0, 0) : Vector4());
    _effects->SetColor(tint, Profile->HasGrading ? Profile->Tint : Colors::White);
    _effects->SetVector(strengths,
                        {Profile->HasVignette ? Profile->Vignette : 0, Profile->Bloom, Dithers ? ColorStep : 0, 0});
    if (Profile->HasBloom) {
        const int width = std::max(_picture->Width() / GlowDivisor, 1);
        const int height = std::max(_picture->Height() / GlowDivisor, 1);
        _brightParts->SetTexture(Properties::MainTexture, _picture);
        _brightParts->SetFloat(threshold, Profile->BloomThreshold);
        TextureOf(_bright, width, height, 1).Draw(*PrimitiveMesh(Primitive::Quad), *_brightParts);
        _blur->SetTexture(Properties::MainTexture, _bright);
        TextureOf(_glow, width, height, 1).Draw(*PrimitiveMesh(Primitive::Quad), *_blur);
        _effects->SetTexture(glowTexture, _glow);
    } else {
        _effects->SetTexture(glowTexture, nullptr);
    }
    return *_effects;
}

void PostProcessing::WhenCreated() {
    _brightParts = Material::Create(Shader::Find("bright_parts"));
    _blur = Material::Create(Shader::Find("glow_blur"));
    _effects = Material::Create(Shader::Find("picture_effects"));
}

void PostProcessing::WhenDestroyed() {
    for (const auto& texture : {_picture, _bright, _glow}) Destroy(texture);
    for (const auto& material : {_brightParts, _blur, _effects}) Destroy(material);
}

}  // namespace engine
