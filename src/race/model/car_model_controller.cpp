/*
 * Finds the bones of a car model by name and hangs loaded parts on them. The bones lie in one flat
 * list indexed by the enum, so the name tables, the enum and the order in which `FindReference`
 * appends have to change together. Mounting goes from a slot to its bones, loads one part for each
 * bone and lets `Replace` clear the bone and attach the part. The wheel stances move bones of the
 * same skeleton.
 */
#include "race/model/car_model_controller.h"

#include <algorithm>

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "engine/scene/instantiate.h"

namespace race {
namespace {

using CarBone = CarSkeleton::Component;

// The bones in the order of their enum: the body's, then each wheel's parts, then the wheels.
constexpr std::array<std::string_view, 22> BodyBones{
    "BumperF",         "BumperR",        "Engine",     "Fenders",  "Hood",     "Boot",
    "BumperChassisF",  "BumperChassisR", "Chassis",    "Door",     "Exhausts", "FendersChassisF",
    "FendersChassisR", "Glass",          "HeadLightL", "Interior", "Mirror",   "Roof",
    "SteeringWheel",   "TailLightL",     "Skirts",     "Spoiler"};
constexpr std::array<std::string_view, 4> WheelCorners{"BL", "BR", "FL", "FR"};
constexpr std::array<std::string_view, 3> WheelParts{"Tire", "Brake", "Rim"};

// Searches depth first, the object itself before its children, and takes the first match: "Hood"
// finds an object named "Hood_01". An absent object gives an absent result, so searches can be
// chained.
Weak<SceneObject> FindByPrefix(Weak<SceneObject> object, std::string_view prefix) {
    if (!object || object->Name().starts_with(prefix)) return object;
    for (const auto& child : object->Children()) {
        if (const auto found = FindByPrefix(child, prefix)) return found;
    }
    return nullptr;
}

// Slot 2 stands for the accessory type of value 2000. A rim slot gives four bones, so that a
// single key fills all the wheels.
std::vector<CarBone> BonesOfSlot(int slot) {
    using enum CarBone;
    constexpr int typesPerSlot = 1000;
    switch (static_cast<AccessoryType>(slot * typesPerSlot)) {
        // These have no bone to hang on, so a key given for them loads nothing and is no error.
        case AccessoryType::None:
        case AccessoryType::Engine: return {};
        case AccessoryType::FrontBumper: return {BumperF};
        case AccessoryType::RearBumper: return {BumperR};
        case AccessoryType::Fender: return {Fenders};
        case AccessoryType::Spoiler: return {Spoiler};
        case AccessoryType::Rim: return {WheelMeshBLRim, WheelMeshBRRim, WheelMeshFLRim, WheelMeshFRRim};
        case AccessoryType::Hood: return {Hood};
        case AccessoryType::Skirt: return {Skirts};
        default: throw ArgumentError(fmt::format("There is no accessory slot {}", slot));
    }
}

}  // namespace

DESCRIBE(CarModelController);
DESCRIBE(VehicleTransformer, FIELD(carWheelsTransformData), FIELD(_skeleton));

std::string CarSkeleton::NameOf(Component component) {
    const auto index = static_cast<std::size_t>(component);
    // The enum holds 22 body bones, then 12 wheel parts, then 4 wheels, and the index tells the
    // group. `WheelMeshFRBrake` is 32: less 22 that is 10, and 10 / 3 = 3 gives "FR", 10 % 3 = 1
    // gives "Brake". `RootWheelFL` is 36, which is 2 past `RootWheelBL` and gives "FL".
    if (component < Component::WheelMeshBLTire) return std::string(BodyBones[index]);
    if (component >= Component::RootWheelBL) {
        return fmt::format("RootWheel{}", WheelCorners.at(index - static_cast<std::size_t>(Component::RootWheelBL)));
    }
    const std::size_t part = index - BodyBones.size();
    return fmt::format("WheelMesh{}{}", WheelCorners[part / WheelParts.size()], WheelParts[part % WheelParts.size()]);
}

void CarSkeleton::FindReference(Weak<SceneObject> root) {
    // A missing bone is still appended, as an absent entry, since leaving it out would shift every
    // bone after it.
    const auto add = [this](Weak<SceneObject> bone) { FlatBones.push_back(bone ? bone->GetTransform() : nullptr); };
    const auto wheelAt = [&](std::string_view corner) {
        return FindByPrefix(root, fmt::format("{}_WheelMesh", corner));
    };
    FlatBones.clear();
    for (const auto prefix : BodyBones) add(FindByPrefix(root, prefix));
    for (const auto corner : WheelCorners) {
        // The wheels share their part names, so "Tire" is looked for only below the wheel of its
        // corner.
        for (const auto part : WheelParts) add(FindByPrefix(wheelAt(corner), part));
    }
    // A root wheel is the very object below which that corner's parts were found, so moving it
    // takes them along.
    for (const auto corner : WheelCorners) add(wheelAt(corner));
}

const CarSkeleton& CarModelController::Skeleton() {
    if (_skeleton.FlatBones.empty()) _skeleton.FindReference(GetObject());
    return _skeleton;
}

Task<> CarModelController::MountAccessories(List<String> accessories) {
    // Called only for the lookup. Once parts hang in the model, their objects could match a bone's
    // prefix.
    Skeleton();
    std::vector<Task<>> slots;
    for (int slot = 0; slot < accessories.Count(); ++slot) {
        const std::string key = accessories[slot];
        // An empty key leaves the slot as the model brought it.
        if (!key.empty()) slots.push_back(SetupCarAccessory(key, slot));
    }
    return WhenAll(std::move(slots));
}

Task<> CarModelController::SetupCarAccessory(std::string accessory, int i) {
    // The loads for all bones are requested before the first is awaited, so the four rims do not
    // wait for one another.
    std::vector<std::pair<Bone, Task<Weak<SceneObject>>>> loads;
    for (const Bone bone : BonesOfSlot(i)) {
        loads.emplace_back(
            bone, LoadingHelper::InstantiateAsync(LoadingHelper::GetRCarComponentPath({}, accessory), this, true));
    }
    for (const auto& [bone, load] : loads) {
        const auto part = co_await load;
        // The controller may have been destroyed during the wait, and its bones must not be
        // touched then.
        if (IsAlive()) Replace(bone, part, false);
    }
}

void CarModelController::Replace(Bone component, Weak<SceneObject> replacement, bool isInstantiate) {
    const auto bone = Skeleton()[component]->GetObject();
    // At once: the merge may follow in this very frame, and would take the old part in.
    for (const auto& child : bone->Children()) {
        // The replacement is spared in case it already hangs on this bone.
        if (child != replacement) DestroyNow(child);
    }
    if (!replacement) return Log::Warning("Replace {} by null", CarSkeleton::NameOf(component));

    const auto part = isInstantiate ? Instantiate(replacement, bone) : replacement;
    // Keeps the part's own offset and scale relative to the bone; only its rotation is then reset.
    part->SetParent(bone, Keep::LocalPose);
    part->GetTransform()->SetLocalRotation(NoRotation);
    // A loaded part may come switched off. A copy keeps the state of its source.
    if (!isInstantiate) part->SetActive(true);
}

void VehicleTransformer::Transform(int id) {
    // With duplicate ids the first entry counts.
    const auto stance = std::ranges::find(carWheelsTransformData, id, &CarWheelsTransformData::id);
    if (stance == carWheelsTransformData.end()) return;

    using enum CarBone;
    for (const auto& [wheel, pose] : {std::pair{RootWheelBL, stance->wheelBL},
                                      {RootWheelBR, stance->wheelBR},
                                      {RootWheelFL, stance->wheelFL},
                                      {RootWheelFR, stance->wheelFR}}) {
        _skeleton->SetLocalPosition(wheel, pose.position);
        _skeleton->SetLocalScale(wheel, pose.scale);
    }
}

}  // namespace race
