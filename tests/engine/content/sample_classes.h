/*
 * Gives the content tests a small set of components, assets and plain records, chosen to cover the
 * kinds of field that content can fill: weak references, interfaces, lists, events, flags and
 * optional values. Bell reports its lifecycle and its calls to Journal, which the tests read to
 * check order. Each described type needs a matching DESCRIBE in the source file.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/content/asset_reference.h"
#include "engine/content/terms.h"
#include "engine/core/asset.h"
#include "engine/core/date_time.h"
#include "engine/core/dictionary.h"
#include "engine/core/string.h"
#include "engine/scene/transform.h"

/// Components and assets for the content tests to write about.
namespace sample {

using namespace engine;

/// What the sample components have done in this run of the engine.
std::vector<std::string>& Journal();

// Lets a reference ask for an ability instead of a component class.
class IRingable {
public:
    virtual ~IRingable() = default;
    virtual void Ring() = 0;
};

class Bell : public Component, public IRingable {
public:
    DESCRIBED(Bell);

    void Ring() override { Note("rang"); }
    void RingTimes(int count) { Note("rang " + std::to_string(count)); }

    int Pitch = 0;
    int Volume = 0;

private:
    // Entries start with the object's name, as in "Low rang 3", so tests can tell several bells
    // apart.
    void Note(const std::string& what) const { Journal().push_back(Name() + " " + what); }
    void WhenCreated() override { Note("created"); }
    void WhenEnabled() override { Note("enabled"); }
    void WhenStarted() override { Note("started"); }
    void EachFrame() override { Note("frame"); }
    void LateInFrame() override { Note("late"); }
    void WhenDisabled() override { Note("disabled"); }
    void WhenDestroyed() override { Note("destroyed"); }
};

class Doorbell : public Component {
public:
    DESCRIBED(Doorbell);

    // Raise passes its int to listeners that take one, unless the content wrote a fixed argument.
    Event<int> OnPressed;
};

class Tune : public Asset {
public:
    DESCRIBED(Tune);

    void SetBeats(int beats) { Beats = beats; }

    int Beats = 0;
    int Bars = 0;
    // Weak, so two tunes that name each other don't keep each other alive.
    Weak<Tune> Next;
    Weak<Bell> Instrument;
};

/// Its references are required.
class BellTower : public Component {
public:
    DESCRIBED(BellTower);

    // The name matters: a reference left unwritten is matched to an object called BigBell or
    // big_bell.
    Weak<Bell> _bigBell;
    Weak<Transform> _rope;
};

/// Its references are optional.
class BellRinger : public Component {
public:
    DESCRIBED(BellRinger);

    Weak<SceneMember> Target;
    Weak<IRingable> Ringable;
    List<Weak<Bell>> Bells;
    Weak<Tune> Melody;
    AssetReference Later;
    TermKey Caption;
};

class TiltedTransform : public Transform {
public:
    DESCRIBED(TiltedTransform);
};

// Powers of two, so that a written list such as [Tin, Iron] can be stored as one value, 5.
enum class Metal { Tin = 1, Brass = 2, Iron = 4 };
DESCRIBED_ENUM(Metal);

struct Casting {
    DESCRIBED(Casting);
    // Castings are held through Shared<Casting>, and the virtual destructor makes the type
    // polymorphic so that a CrackedCasting can be recovered with As.
    virtual ~Casting() = default;

    Metal Alloy = Metal::Tin;
    std::uint8_t Weight = 0;
};

struct CrackedCasting : Casting {
    DESCRIBED(CrackedCasting);

    float Length = 0;
};

struct Foundry {
    DESCRIBED(Foundry);

    String Owner;
    DateTime Founded;
    TimeSpan Shift;
    // Optional, so that an unwritten number differs from a written 0.
    std::optional<int> Staff;
    List<Shared<Casting>> Castings;
    Dictionary<Metal, int> Stock;
    List<int> Orders;
};

}  // namespace sample
