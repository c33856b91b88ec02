#include "tools/effects/keyboard_demos.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/platform/input.h"
#include "race/model/meshes/mesh_registries.h"

namespace tools {

DESCRIBE(DemoBlink, FIELD(_carModel), FIELD(_camera), FIELD(_spiral), FIELD(_core), FIELD(_starField), FIELD(_smoke),
         FIELD(_portal), FIELD(_returnLerpParam), FIELD(_fixedLerpParam), FIELD(_lerpParam), FIELD(_blinkDistance),
         METHOD(Dash), METHOD(DisableCameraFollow), METHOD(PlayStartJumpParticle), METHOD(ResetPosition));
DESCRIBE(DemoConfetti, FIELD(_confetti));
DESCRIBE(DemoAnimRock, FIELD(_rigidBodies), FIELD(_center), FIELD(_dropForce), FIELD(_explosionForce),
         FIELD(_explosionRadius), FIELD(_upwardsModifier), METHOD(StartRecord));
DESCRIBE(ChangeMaterial, METHOD(SetAlpha));
DESCRIBE(DecalViewer, FIELD(_decal), FIELD(_outlines));
DESCRIBE(DemoDecal);

namespace {

constexpr Vector3 PortalPlace{0, 2, 5};
constexpr float PortalSeconds = 0.1f;

}  // namespace

void DemoBlink::EachFrame() {
    constexpr float restingView = 60;
    if (Input::KeyWentDown(Key::Space)) Dash();
    if (Input::KeyWentDown(Key::R)) ResetPosition();
    _camera->FieldOfView =
        Math::Lerp(_camera->FieldOfView, restingView, Math::Clamp01(_returnLerpParam ? _lerpParam : _fixedLerpParam));
}

Routine DemoBlink::RunDash() {
    StartRoutine(Prepare());
    co_await WaitSeconds(0.3f);
    Jump();
    co_await WaitSeconds(0.2f);
    End();
}

Routine DemoBlink::Prepare() {
    const auto portal = _portal->GetTransform();
    DisableCameraFollow();
    portal->GetObject()->SetActive(true);
    portal->SetLocalScale(Vector3(0.01f));
    portal->SetLocalPosition(PortalPlace);
    _portal->Play();
    Tweens::Scale(portal, 1.5f, PortalSeconds);
    co_await WaitSeconds(PortalSeconds);

    Tweens::Scale(_carModel, 0, PortalSeconds);
    Tweens::MoveLocal(_carModel, PortalPlace, PortalSeconds);
    co_await WaitSeconds(PortalSeconds);

    Tweens::Scale(portal, 0, PortalSeconds);
    PlayStartJumpParticle();
}

void DemoBlink::Jump() {
    constexpr float wideView = 120;
    constexpr float carLength = 2;
    _portal->GetObject()->SetActive(false);
    _camera->FieldOfView = wideView;
    GetTransform()->Translate(GetTransform()->Forward() * (_blinkDistance - carLength) + LINE_HEIGHT);
    for (const auto& particles : {_spiral, _starField, _core}) particles->Play();
}

void DemoBlink::End() {
    _core->Stop();
    StartRoutine(ReturnLerpParam(0.2f));
    _carModel->SetLocalPosition(Vectors::Up);
    Tweens::Scale(_carModel, 1, 1);
    Tweens::MoveLocal(_carModel, Along::Y, 0, 1);
}

Routine DemoBlink::ReturnLerpParam(float duration) {
    constexpr float share = 0.02f;
    for (float elapsed = 0.01f; elapsed <= duration;) {
        elapsed += Time::Delta();
        _lerpParam = elapsed / duration * share;
        co_await NextFrame();
    }
}

void DemoConfetti::EachFrame() {
    if (Input::KeyWentDown(Key::Space)) _confetti->Play();
}

Routine DemoAnimRock::Fall() {
    _rigidBodies.at(0)->SetKinematic(false);
    _rigidBodies.at(0)->AddForce(Vectors::Down * _dropForce, ForceMode::Impulse);
    co_await WaitSeconds(1);
    for (std::size_t index = 1; index < _rigidBodies.size(); ++index) {
        _rigidBodies[index]->SetKinematic(false);
        _rigidBodies[index]->AddExplosionForce(_explosionForce, _center->Position(), _explosionRadius, _upwardsModifier,
                                               ForceMode::Impulse);
    }
}

void ChangeMaterial::SetAlpha(float alpha) {
    const auto material = Find<MeshRenderer>()->OwnMaterial();
    material->SetColor(Properties::Tint, material->GetColor(Properties::Tint).WithAlpha(alpha));
}

void ChangeMaterial::EachFrame() {
    if (Input::KeyWentDown(Key::B)) SetAlpha(0);
}

void DecalViewer::WhenEnabled() {
    const Gradient yellow(Colors::Yellow, Colors::Yellow);
    for (std::size_t index = 0; index < _outlines.size(); ++index) {
        const auto corners = _decal->Child(static_cast<int>(index))->GetTransform();
        const Vector3 a = corners->Child(0)->Position(), b = corners->Child(1)->Position();
        const Vector3 d = corners->Child(2)->Position();
        _outlines[index]->Points = {a, b, b + d - a, d, a};
        _outlines[index]->Tint = yellow;
    }
}

void DemoDecal::WhenCreated() {
    auto meshes = List<Weak<Mesh>>::New();
    auto renderers = List<Weak<MeshRenderer>>::New();
    MeshExtensions::GetAllMeshAndRenderers(*this, meshes, renderers);
    MeshDictionary::AddListMesh(GetTransform(), meshes);
    MeshRendererDictionary::AddListRenderer(GetTransform(), renderers);
}

}  // namespace tools
