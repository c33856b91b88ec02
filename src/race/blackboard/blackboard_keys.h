/*
 * Defines the constants through which the parts of a race read and write shared values. A key
 * carries the type of its value, which `SetValue` and `GetValue` deduce from it, so a wrong type
 * fails to compile. The names are literals, which outlive every key made from them. Only the hash
 * of the text tells keys apart, so two keys used on one blackboard need different texts. Nothing
 * here records which blackboard a key belongs to: a car's key used on the world's blackboard
 * compiles, and finds nothing unless someone has stored it there.
 */
#pragma once

#include <string>

#include "data/records/enums/car_enums.h"
#include "engine/core/dictionary.h"
#include "engine/math/vector.h"
#include "race/basics/ability.h"
#include "race/basics/interaction.h"
#include "race/blackboard/blackboard.h"

namespace engine {
// A key holds a name and a hash but no value, so a declaration of the type is enough for it.
class AudioSource;
class Image;
class Material;
class Mesh;
class MeshRenderer;
class Renderer;
class SceneObject;
class Transform;
}  // namespace engine

namespace data {
// Declared in its own namespace, since a declaration inside `race` would make a different type.
struct CarData;
}

namespace race {

class AbilityUI;
class BaseCarController;
class DynamicCollisionReactor;
class GameItem;
class GameModeMaster;
class IObstacle;
class IPersistentSnapShotObject;
class LeaderBoardController;
class ParkPoints;
class RacerCameraVS;
class StoneArch;
class TimeBonusGatesManager;
// The attribute structs are stored by value. Reading or writing one copies or moves it, which
// takes the complete type, and a change to a copy that was read must be written back with
// `SetValue`.
struct BazookaAttributes;
struct BlinkAttributes;
struct BlinkAttributesVS;
struct BzkRocketVisualAttributes;
struct ElectricStormAttributes;
struct ElectricStormAttributesVS;
struct FictionSkillAttributes;
struct InvulnerableAttributes;
struct MagnetAttributes;
struct MagnetVisualAttributes;
struct MeteorAttributes;
struct OilAttributes;
struct OilAttributesVS;
struct RadarAbilityAttributes;
struct RatioItemRank;
struct RocketAttributes;
struct RocketVisualAttributes;
struct ShieldAttributes;
struct ShieldVisualAttributes;
struct ShockwaveAttributes;
struct SpikeAttributes;
struct SpikeVisualAttributes;
struct StealNitroAttributes;
struct StealNitroAttributesVS;
struct ThunderBoltSkillAttributes;
struct VacuumAttributes;

/// Every fixed key, with the type of its value. Whoever uses one includes the header of that type.
namespace BlackboardKeys {

// On a car's blackboard. `Rank` is 0 for the leader.
inline constexpr TypedKey<List<Shared<Ability>>> ActiveAttackAbility{"active-attack-ability"};
// Five ability lists have this same type, so the compiler can't catch one being used for another.
// Their elements are shared: an ability put in two lists is one object, and a change to it shows
// in both.
inline constexpr TypedKey<List<Shared<Ability>>> Abilities{"abilities"};
// This text and the next have an underscore where others have a hyphen. A key made from text at
// run time must match it exactly.
inline constexpr TypedKey<Weak<Image>> AbilitySprite{"ability_sprite"};
// The constant hides the type of the same name in this namespace, hence the `race::` here and on
// other keys named like their types.
inline constexpr TypedKey<Weak<race::AbilityUI>> AbilityUI{"ability_ui"};
inline constexpr TypedKey<Weak<Mesh>> ColliderMesh{"collider-mesh"};
inline constexpr TypedKey<Vector3> CarShieldScale{"car-shield-scale"};
inline constexpr TypedKey<Weak<Mesh>> CarNitroStealLeakCollider{"car-nitrosteal-leak-collider"};
inline constexpr TypedKey<Vector3> CarObstacleScale{"car-obstacle-scale"};
inline constexpr TypedKey<List<Shared<Ability>>> DefenseAbility{"defense-ability"};
// The value's type comes from the key alone, so an `int` passed to `SetValue` is converted and the
// entry stays a `float`.
inline constexpr TypedKey<float> DesiredDistance{"desired-distance"};
inline constexpr TypedKey<List<Dictionary<Ability::Identity, float>>> FinalRatioAbilities{"final-ratio-abilities"};
// The type is that of `Blackboard::ListenerKey`, so this key works with `AddListener`,
// `RemoveListener` and `InvokeAction`. Its text differs from the constant's name.
inline constexpr TypedKey<List<Action<>>> InitShield{"create-shield"};
inline constexpr TypedKey<Weak<Material>> MainMaterial{"main-material"};
inline constexpr TypedKey<std::string> Name{"name"};
inline constexpr TypedKey<List<Shared<Ability>>> PassiveAttackAbility{"passive-attack-ability"};
// `GetValue` also gives 0 when no rank is stored, which reads as the leader. `TryGetValue` or
// `ContainsKey` tells the two apart.
inline constexpr TypedKey<int> Rank{"rank"};
inline constexpr TypedKey<List<Weak<Renderer>>> Renderers{"renderers"};
inline constexpr TypedKey<Weak<SceneObject>> RadarEffect{"radar-effect"};
// The value is a `MeshRenderer`, whatever the name suggests.
inline constexpr TypedKey<Weak<MeshRenderer>> ShieldTransform{"ShieldTransform"};
inline constexpr TypedKey<Weak<AudioSource>> SkidAudioSource{"skid-audio-source"};
inline constexpr TypedKey<List<Shared<Ability>>> SpeedAbility{"speed-ability"};
inline constexpr TypedKey<Dictionary<Ability::Identity, float>> SpecialStats{"special-stats"};
// When nothing is stored, `GetValue` gives the `CarType` whose value is zero, not a sign that it
// is missing.
inline constexpr TypedKey<CarType> SkillType{"skill-type"};
inline constexpr TypedKey<int> SkillLevel{"skill-level"};
// Groups hazards by kind, so a confirmed hit need only search the list of its own kind. The outer
// value is a dictionary, which `SafeAddToList` doesn't accept: its users have to add the inner
// lists themselves. The references are weak and don't keep a hazard alive.
inline constexpr TypedKey<Dictionary<MultiplayerInteractType, List<Weak<IMultiplayerInteractable>>>>
    InteractableItemsMultiplay{"interactable-items-multiplay"};
inline constexpr TypedKey<int> Tier{"tier"};

// The tuning of a car's items and skill, also on its own blackboard.
inline constexpr TypedKey<race::BazookaAttributes> BazookaAttributes{"bazooka-attributes"};
inline constexpr TypedKey<BzkRocketVisualAttributes> BazookaVisualAttributes{"bazooka-visual-attributes"};
inline constexpr TypedKey<race::BlinkAttributes> BlinkAttributes{"blink-attributes"};
inline constexpr TypedKey<BlinkAttributesVS> BlinkVisualAttributes{"blink-visual-attributes"};
// The constant has a small "s" where the type has a capital one, so the names don't clash and no
// `race::` is needed.
inline constexpr TypedKey<ElectricStormAttributes> ElectricstormAttributes{"electricstorm-attributes"};
inline constexpr TypedKey<ElectricStormAttributesVS> ElectricstormVisualAttributes{"electricstorm-visual-attributes"};
inline constexpr TypedKey<FictionSkillAttributes> FictionAttributes{"fiction-attributes"};
inline constexpr TypedKey<race::InvulnerableAttributes> InvulnerableAttributes{"invulnerable-attributes"};
inline constexpr TypedKey<race::MagnetAttributes> MagnetAttributes{"magnet-attributes"};
inline constexpr TypedKey<race::MagnetVisualAttributes> MagnetVisualAttributes{"magnet-visual-attributes"};
inline constexpr TypedKey<race::MeteorAttributes> MeteorAttributes{"meteor-attributes"};
inline constexpr TypedKey<race::OilAttributes> OilAttributes{"oil-attributes"};
inline constexpr TypedKey<OilAttributesVS> OilVisualAttributes{"oil-visual-attributes"};
inline constexpr TypedKey<race::RocketAttributes> RocketAttributes{"rocket-attributes"};
inline constexpr TypedKey<race::RocketVisualAttributes> RocketVisualAttributes{"rocket-visual-attributes"};
inline constexpr TypedKey<RadarAbilityAttributes> RadarAttributes{"radar-attributes"};
inline constexpr TypedKey<race::ShieldAttributes> ShieldAttributes{"shield-attributes"};
inline constexpr TypedKey<race::ShieldVisualAttributes> ShieldVisualAttributes{"shield-visual-attributes"};
inline constexpr TypedKey<race::ShockwaveAttributes> ShockwaveAttributes{"shockwave-attributes"};
inline constexpr TypedKey<race::SpikeAttributes> SpikeAttributes{"spike-attributes"};
inline constexpr TypedKey<race::SpikeVisualAttributes> SpikeVisualAttributes{"spike-visual-attributes"};
inline constexpr TypedKey<race::StealNitroAttributes> StealNitroAttributes{"stealnitro-attributes"};
inline constexpr TypedKey<StealNitroAttributesVS> StealNitroVisualAttributes{"stealnitro-visual-attributes"};
inline constexpr TypedKey<ThunderBoltSkillAttributes> ThunderBoltAttributes{"thunderBolt-attributes"};
inline constexpr TypedKey<race::VacuumAttributes> VacuumAttributes{"vacuum-attributes"};

// On the world's blackboard.
inline constexpr TypedKey<Weak<Transform>> BB1Ref{"bb1-ref"};
inline constexpr TypedKey<Weak<Transform>> BB2Ref{"bb2-ref"};
// Each element holds the odds of one place, as percentages by item.
inline constexpr TypedKey<List<RatioItemRank>> BotItemRates{"bot-item-rates"};
// A plain number, so a scoped enum has to be cast both when written and when read.
inline constexpr TypedKey<int> CameraMode{"camera-mode"};
inline constexpr TypedKey<int> CurrentLevelIndex{"current-level-index"};
inline constexpr TypedKey<std::string> CurrentRaceSessionID{"current-race-session-id"};
inline constexpr TypedKey<Weak<TimeBonusGatesManager>> CheckpointsManager{"checkpoints-manager"};
// Shared, unlike the weak references around it: the blackboard keeps this record alive until the
// entry is replaced, removed or cleared.
inline constexpr TypedKey<Shared<data::CarData>> CarData{"car-data"};
inline constexpr TypedKey<List<Weak<DynamicCollisionReactor>>> DynamicObstacles{"dynamic-obstacles"};
// The text is spelt "eletric", unlike the constant. A key made from text must repeat that spelling
// to have the same hash.
inline constexpr TypedKey<float> ElectricstormDistanceOnPath{"eletric-storm-distance-on-path"};
inline constexpr TypedKey<Weak<GameModeMaster>> GameMaster{"game-master"};
inline constexpr TypedKey<List<Weak<GameItem>>> Item{"item"};
inline constexpr TypedKey<List<Weak<SceneObject>>> ItemLayoutTutorial{"item-layout-tutorial"};
inline constexpr TypedKey<Weak<LeaderBoardController>> LeaderBoard{"leader-board"};
inline constexpr TypedKey<List<Weak<BaseCarController>>> ListCarRank{"list-car-rank"};
// Has the same type as `ListCarRank` and `Vehicles`, so only the key chosen tells the three lists
// of cars apart.
inline constexpr TypedKey<List<Weak<BaseCarController>>> NetworkPlayers{"network-players"};
inline constexpr TypedKey<List<Weak<IPersistentSnapShotObject>>> NetworkPersistentSnapShots{
    "network-persistent-snapshots"};
inline constexpr TypedKey<List<Weak<IObstacle>>> Obstacle{"obstacle"};
inline constexpr TypedKey<List<Weak<SceneObject>>> ObstacleLayoutTutorial{"obstacle-layout-tutorial"};
inline constexpr TypedKey<List<Weak<MeshRenderer>>> ObstacleMeshRendererTutorial{"obstacle-mesh-renderer-tutorial"};
// An unset distance reads as 0 through `GetValue`, just like a real distance of 0.
inline constexpr TypedKey<float> OilDistanceOnPath{"oil-distance-on-path"};
inline constexpr TypedKey<Weak<ParkPoints>> ParkPointBotTut{"park-point-bot-tut"};
inline constexpr TypedKey<List<Weak<RacerCameraVS>>> RaceCameras{"race-cameras"};
inline constexpr TypedKey<Weak<race::StoneArch>> StoneArch{"StoneArch"};
inline constexpr TypedKey<float> SpikeDistanceOnPath{"spike-distance-on-path"};
inline constexpr TypedKey<List<Weak<BaseCarController>>> Vehicles{"vehicles"};

// Reserved.
inline constexpr BlackboardKey NetworkItem{"network-item"};
// The keys of this group have no value type, so `SetValue` and `GetValue` don't accept them.
// `ContainsKey` and `Remove` do, and wrapping one in a `TypedKey` gives it a type.
inline constexpr BlackboardKey NetworkDynamicSnapShots{"network-dynamic-snapshots"};
inline constexpr BlackboardKey OnHitMisteryBox{"hit-mistery-box"};
// Separate from `CarData`, whose text is "car-data": storing under one leaves the other unset.
inline constexpr BlackboardKey PlayerCarData{"player-car-data"};
inline constexpr BlackboardKey PlayerCarType{"player-car-type"};
inline constexpr BlackboardKey RevPerfectly{"rev-perfectly"};
inline constexpr BlackboardKey TriggerRock{"trigger-rock-trans"};
inline constexpr BlackboardKey VehicleCategory{"vehicle-category"};

}  // namespace BlackboardKeys

}  // namespace race
