/*
 * Gathers the touches of a step in `_now`, from Bullet's contact points for solid colliders and
 * from the tree for triggers, and compares them with `_before` to tell listeners of enter, stay
 * and exit. A pair is known by a key made of both serials. `Report` sorts, runs the callbacks and
 * keeps one touch for each pair as the next `_before`, so both searches must have run by then.
 * `_before` must stay sorted by key, since it is searched by halving.
 */
#include "engine/physics/world/contacts.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/world/dynamics.h"
#include "engine/physics/world/shape_tests.h"

namespace engine {
namespace {

/// Those who hear of a collider's contacts. Noted before any callback runs, since one may take the collider away.
struct Audience {
    explicit Audience(const ColliderMirror& mirror)
        : Own(mirror.Source),
          BodyObject(mirror.Body ? mirror.Body->Source()->GetObject() : nullptr),
          Velocity(mirror.Body ? mirror.Body->VelocityBeforeStep() : Vector3()) {}

    template <class Callback>
    void Tell(const Audience& other, std::string_view callbackName, Callback callback) const {
        if (!Own) return;

        const auto object = Own->GetObject();
        // When collider and body share one object, it is told once.
        for (const auto& listener : {object, BodyObject == object ? nullptr : BodyObject}) {
            if (!listener) continue;
            listener->Tell(callbackName, [&](Component& component) {
                // Asked again for each component, since the one before may have removed the other
                // collider or switched this object off.
                if (other.Own && listener->IsActiveInHierarchy()) callback(component);
            });
        }
    }

    Weak<Collider> Own;
    Weak<SceneObject> BodyObject;
    Vector3 Velocity;
};

}  // namespace

// Serials 3 and 7 give 3 in the upper half of the key and 7 in the lower, whichever comes as `a`,
// and `First` is the collider with serial 3.
Contacts::Touch::Touch(ColliderMirror& a, ColliderMirror& b)
    : Key(std::uint64_t{std::min(a.Serial, b.Serial)} << 32 | std::max(a.Serial, b.Serial)),
      First(a.Serial < b.Serial ? &a : &b),
      Second(a.Serial < b.Serial ? &b : &a) {}

void Contacts::FindCollisions(btDispatcher& dispatcher) {
    constexpr float touchingDistance = 0.02f;
    for (int index = 0; index < dispatcher.getNumManifolds(); ++index) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(index);
        for (int each = 0; each < manifold.getNumContacts(); ++each) {
            const btManifoldPoint& point = manifold.getContactPoint(each);
            // Bullet also keeps points that are merely near. One 0.03 apart counts only if it
            // passed on an impulse.
            if (point.getDistance() > touchingDistance && point.getAppliedImpulse() == 0) continue;

            auto& a = Dynamics::ColliderOf(*manifold.getBody0(), point.m_index0);
            auto& touch = _now.emplace_back(a, Dynamics::ColliderOf(*manifold.getBody1(), point.m_index1));
            touch.Order = _now.size();
            // Bullet's normal points towards the first body of the manifold. Flipping it when that
            // is not `First` makes it point towards `First` in every touch.
            touch.Contact = {FromBullet(point.getPositionWorldOnB()),
                             FromBullet(point.m_normalWorldOnB) * (touch.First == &a ? 1.0f : -1.0f)};
            touch.Impulse = point.getAppliedImpulse();
        }
    }
}

// Only colliders on bodies search, so two without a body never meet here. If both have one, the
// pair turns up twice and is kept from the side of the lower serial.
void Contacts::FindTriggerOverlaps(const std::vector<std::unique_ptr<BodyMirror>>& bodies, ColliderTree& tree) {
    for (const auto& body : bodies) {
        for (auto* const own : body->Colliders()) {
            tree.ForEachIn(own->SweptBox, [&](ColliderMirror& other) {
                const bool foundFromTheOtherSide = other.Body && other.Serial < own->Serial;
                if ((!own->IsTrigger && !other.IsTrigger) || other.Body == own->Body || foundFromTheOtherSide) return;
                // The tree's boxes may carry slack, so the true ones are compared again.
                if (!own->Meets(other) || !Intersect(own->SweptBox, other.SweptBox)) return;
                if (const Touch pair(*own, other); Overlap(pair)) _now.push_back(pair);
            });
        }
    }
}

bool Contacts::Overlap(const Touch& pair) const {
    const ColliderMirror& a = *pair.First;
    const ColliderMirror& b = *pair.Second;
    // Nothing has moved, so the last answer still holds and the costly shape test is skipped.
    if (a.IsAtRest() && b.IsAtRest()) return TouchedBefore(pair.Key);  // Most hazards just lie on the road.
    if (ShapesOverlap(a.Shape(), a.Pose, b.Shape(), b.Pose)) return true;
    // A pair that touched before and is now apart has simply parted. Looking along the way would
    // find the old touch and hold back the exit.
    if (TouchedBefore(pair.Key)) return false;

    // One may have passed right through the other, so look along the way in strides too short to miss.
    constexpr float mostSamples = 32;
    const btVector3 sweep = a.Sweep() - b.Sweep();
    // With a sweep of 6 and thicknesses of 0.5 each, there are 6 strides and 5 tests, since the
    // end has just been tested. Two colliders without thickness give infinity, which the cap turns
    // into 32.
    const float samples = std::min(std::ceil(sweep.length() / (a.Thickness() + b.Thickness())), mostSamples);
    for (float sample = 1; sample < samples; ++sample) {
        // Only `a` is moved back, by the motion of both combined, and the rotation stays that of
        // the end.
        const btTransform earlier(a.Pose.getBasis(), a.Pose.getOrigin() - sweep * (sample / samples));
        if (ShapesOverlap(a.Shape(), earlier, b.Shape(), b.Pose)) return true;
    }
    return false;
}

bool Contacts::TouchedBefore(std::uint64_t key) const {
    return std::ranges::binary_search(_before, key, {}, &Touch::Key);
}

// Exits are told first. Equal keys then lie side by side after sorting, so each run of them is one
// pair with all its contact points.
void Contacts::Report() {
    std::sort(_now.begin(), _now.end());
    for (const auto& old : _before) {
        if (!std::ranges::binary_search(_now, old.Key, {}, &Touch::Key)) Report({&old, 1}, Change::Exit);
    }
    for (auto first = _now.begin(); first != _now.end();) {
        const auto last = std::ranges::upper_bound(first, _now.end(), first->Key, {}, &Touch::Key);
        Report({first, last}, TouchedBefore(first->Key) ? Change::Stay : Change::Enter);
        first = last;
    }

    // Has to wait for the callbacks, which still need every point of a pair. An exit later needs
    // only the pair itself.
    _now.erase(std::ranges::unique(_now, {}, &Touch::Key).begin(), _now.end());
    std::swap(_now, _before);
    _now.clear();
}

void Contacts::Report(std::span<const Touch> touches, Change change) {
    const Touch& pair = touches.front();
    if (!pair.First || !pair.Second) return;  // Switched off, perhaps by an earlier callback of this step.
    if (!pair.First->IsTrigger && !pair.Second->IsTrigger) return ReportCollision(touches, change);

    constexpr std::array callbacks{&Component::WhenTriggerEntered, &Component::WhileInTrigger,
                                   &Component::WhenTriggerExited};
    // The change serves as an index, so its values must follow the order enter, stay, exit.
    const auto callback = callbacks.at(static_cast<std::size_t>(change));
    const Audience first(*pair.First);
    const Audience second(*pair.Second);
    first.Tell(second, "Trigger", [&](Component& each) { (each.*callback)(second.Own); });
    second.Tell(first, "Trigger", [&](Component& each) { (each.*callback)(first.Own); });
}

void Contacts::ReportCollision(std::span<const Touch> touches, Change change) {
    const Audience first(*touches.front().First);
    const Audience second(*touches.front().Second);
    Vector3 impulse;
    _points.clear();
    // On exit the touch is last step's, so its point and impulse are out of date and listeners get
    // neither.
    for (const auto& touch : change == Change::Exit ? std::span<const Touch>() : touches) {
        _points.push_back(touch.Contact);
        impulse += touch.Contact.Normal * touch.Impulse;
    }

    constexpr std::array callbacks{&Component::WhenCollisionEntered, &Component::WhileColliding,
                                   &Component::WhenCollisionExited};
    const auto tell = [&](const Audience& own, const Audience& other, Vector3 received) {
        // The velocity is the other's as seen from one's own: moving at 5 towards something still
        // gives -5.
        const Collision collision{own.Own, other.Own, other.Velocity - own.Velocity, received, _points};
        own.Tell(other, "Collision",
                 [&](Component& each) { (each.*callbacks.at(static_cast<std::size_t>(change)))(collision); });
    };
    tell(first, second, impulse);
    // The second side gets the same points seen from its own end, so the normals turn only after
    // the first has been told.
    for (auto& point : _points) point.Normal = -point.Normal;
    tell(second, first, -impulse);
}

}  // namespace engine
