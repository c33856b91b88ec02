#pragma once

#include <string_view>

#include "engine/scene/component.h"
#include "race/basics/ability.h"
#include "race/vehicle/attachments/attachment_markers.h"

namespace race {

/// Anything that acts on a car for a while. Its template holds it switched off. An instance comes from the pool, starts
/// its work in `WhenEnabled` and undoes it in `WhenDisabled`, in both of which `_target` is set, and is used again.
class Attachment : public Component {
public:
    DESCRIBED(Attachment);

    /// Absent while it is in the pool.
    Weak<BaseCarController> Target() const { return _target; }

    // These are called on the template.

    /// Gives the instance, which is back in the pool already if the car has refused or merged it.
    Weak<Attachment> AttachInstance(Weak<BaseCarController> target);
    virtual void AttachInstanceToPlayerCar();
    /// An instance to set up and then `Attach`.
    Weak<Attachment> GetInstance();
    template <class T>
    Weak<T> GetInstance() {
        return GetInstance().template As<T>();
    }

    // These are called on an instance.

    virtual void Attach(Weak<BaseCarController> target);
    /// For one that is a part of the car's own template, and so never goes to the pool.
    void AttachBuiltIn(Weak<BaseCarController> target);
    /// Switches it off, takes it off its car and returns it to the pool. Once is enough, and twice does no harm.
    void Detach();

protected:
    void WhenDestroyed() override { _target = nullptr; }

    Weak<BaseCarController> _target;

private:
    bool _isBuiltIn = false;
    bool _isDetached = false;
};

/// A car carries one of each code: a second is merged into the first.
class UniqueAttachment : public Attachment {
public:
    DESCRIBED(UniqueAttachment);

    virtual std::string_view Code() const = 0;
    void Attach(Weak<BaseCarController> target) override;

protected:
    /// `additive` goes back to the pool afterwards. Unless overridden it is simply dropped.
    virtual void Combine(Weak<UniqueAttachment> /*additive*/) {}
};

/// Acts once, in its first frame on the car.
class ActionAttachment : public Attachment {
public:
    DESCRIBED(ActionAttachment);

protected:
    virtual void Act() {}

private:
    void EachFrame() override;
};

/// Names an object to drop, and does nothing with it.
class Dropper : public ActionAttachment {
public:
    DESCRIBED(Dropper);

    Weak<SceneObject> dropObject;
};

/// The base of those that only show something.
class VisualAttachment : public Attachment {
public:
    DESCRIBED(VisualAttachment);

    Ability::Identity SkillType{};
    float DelayBeforPlayOpenAnim = 0;
    float TimeWaitToHideWhenPlayCloseAnim = 1.1f;

protected:
    VisualAttachment() = default;
};

/// An effect that one car's item or skill puts on another car.
class SkillAttachment : public Attachment {
public:
    DESCRIBED(SkillAttachment);

    /// The share of `currentSpeed` to take away. Above `baseSpeed` that is `slowPercent` of the base speed, and in the
    /// additive form all of the extra speed as well.
    static float CalculateSlowPercent(float baseSpeed, float currentSpeed, float slowPercent, bool isAdditive);

    using Attachment::AttachInstance;
    Weak<SkillAttachment> AttachInstance(Weak<BaseCarController> target, Weak<BaseCarController> master);

    Ability::Identity SkillType{};
    Weak<BaseCarController> Master;  ///< The car that caused it.
};

/// Passes an event of the car model's animation on.
class AnimEventCapturer : public Component {
public:
    DESCRIBED(AnimEventCapturer);

    void OnCaptureAnimationEvent() { OnCaptureEvent.Raise(); }

    Event<> OnCaptureEvent;
};

}  // namespace race
