/*
 * Records the callbacks of small components in one shared trace and compares it with the expected
 * order, through activation, frames, cloning, hiding, scene loads and shutdown. Witness writes the
 * trace and can run a test's own action in the middle of a callback. The fixture empties the trace
 * before each test, and TakeTrace hands over what has come so far and starts afresh, so a check
 * covers the stretch since the last one. Further tests look at searches, world poses and
 * allocations.
 */
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/hidden.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> lifeTrace;

std::vector<std::string> TakeTrace() {
    return std::exchange(lifeTrace, {});
}

/// Writes each callback to the trace, and lets a test act inside one of them.
class Witness : public Component {
public:
    DESCRIBED(Witness);

    std::string ActIn;
    std::function<void()> Act;
    Weak<Witness> Partner;
    Event<> OnPoke;

    // The line is written before the action runs, so the trace shows the callback even if the
    // action throws. The action may destroy this component, which is why nothing here is touched
    // after it. Act has to be set whenever ActIn names a callback.
    void Note(std::string callback) {
        lifeTrace.push_back(Name() + " " + callback);
        if (callback == ActIn) Act();
    }

private:
    void WhenCreated() override { Note("created"); }
    void WhenEnabled() override { Note("enabled"); }
    void WhenStarted() override { Note("started"); }
    void EachPhysicsStep() override { Note("step"); }
    void EachFrame() override { Note("frame"); }
    void LateInFrame() override { Note("late"); }
    // By the time this runs, an object that is switched off or being destroyed already counts as
    // inactive. The trace can thus tell disabling the component alone from losing the object.
    void WhenDisabled() override { Note(GetObject()->IsActiveInHierarchy() ? "disabled" : "deactivated"); }
    void WhenDestroyed() override { Note("destroyed"); }
    void WhenPaused(bool) override { Note("paused"); }
    void WhenQuit() override { Note("quit"); }
};
// Describing Note lets a test find it by name and call it from content, as the clone test does.
DESCRIBE(Witness, FIELD(Partner), FIELD(OnPoke), METHOD(Note));

class LifeCycle : public test::EngineTest {
protected:
    LifeCycle() {
        lifeTrace.clear();
        // A step of 0 turns physics steps off, so that traces hold no "step" lines except where a
        // test sets a step itself.
        Time::SetPhysicsStep(0);
    }

    /// Detached: A, with the child B.
    static std::pair<Weak<Witness>, Weak<Witness>> MakePair() {
        const auto a = SceneObject::CreateDetached("A")->Add<Witness>();
        return {a, Spawn<Witness>("B", a)};
    }
};

TEST_F(LifeCycle, CallbacksComeInOrder) {
    Time::SetPhysicsStep(0.01f);
    const auto [a, b] = MakePair();
    EXPECT_THAT(TakeTrace(), IsEmpty());

    Scenes::Activate("First", LoadMode::Single, {a->GetObject()});
    // The parent is created and enabled before its child is created. Starting waits for the first
    // frame.
    EXPECT_THAT(TakeTrace(), ElementsAre("A created", "A enabled", "B created", "B enabled"));

    // Destroy only marks the object. It lives through one more frame, with all its callbacks, and
    // goes at the end of it, taking the child along.
    Destroy(a->GetObject());
    EXPECT_TRUE(a);
    RunFrames();
    EXPECT_THAT(TakeTrace(), ElementsAre("A started", "B started", "A step", "B step", "A frame", "B frame", "A late",
                                         "B late", "A deactivated", "B deactivated", "A destroyed", "B destroyed"));
    EXPECT_FALSE(b);
}

TEST_F(LifeCycle, CreationWaitsForTheFirstActivationEvenOfADisabledComponent) {
    const auto [a, b] = MakePair();
    a->GetObject()->SetActive(false);
    b->SetEnabled(false);
    const auto clone = Instantiate(a);
    RunFrames();
    EXPECT_THAT(TakeTrace(), IsEmpty());

    clone->GetObject()->SetActive(true);
    clone->SetEnabled(false);
    clone->GetObject()->SetActive(false);
    clone->GetObject()->SetActive(true);
    RunFrames();
    // B is created together with its object but never enabled, as it was switched off beforehand.
    // A is disabled while its object is still active; switching the object off and on after that
    // adds nothing, since creation isn't repeated and both components are off. The originals stay
    // silent.
    EXPECT_THAT(TakeTrace(), ElementsAre("A created", "A enabled", "B created", "A disabled"));
}

TEST_F(LifeCycle, AnyCallbackMayDisableDeactivateOrDestroy) {
    // Five actions, tried in seven callbacks, from switching off the component to replacing the
    // whole scene while it is being set up or torn down.
    const std::vector<std::function<void(Weak<Witness>)>> acts{
        [](Weak<Witness> self) { self->SetEnabled(false); },
        [](Weak<Witness> self) { self->GetObject()->Root()->SetActive(false); },
        [](Weak<Witness> self) { DestroyNow(self); },
        [](Weak<Witness> self) { DestroyNow(self->GetObject()->Root()); },
        [](Weak<Witness>) { Scenes::Activate("Next", LoadMode::Single, {}); },
    };
    const auto count = [](const char* line) { return std::ranges::count(lifeTrace, line); };
    for (const auto* callback : {"created", "enabled", "started", "frame", "late", "deactivated", "destroyed"}) {
        for (std::size_t act = 0; act < acts.size(); ++act) {
            SCOPED_TRACE(fmt::format("act {} in {}", act, callback));
            lifeTrace.clear();
            const auto [a, b] = MakePair();
            b->ActIn = callback;
            b->Act = [&, self = b] { acts[act](self); };

            Scenes::Activate("First", LoadMode::Single, {a->GetObject()});
            RunFrames(2);
            // Some actions leave A alive, such as disabling B. Destroying A here ends B too, so
            // the counts below cover a whole life in each case.
            if (a) DestroyNow(a->GetObject());

            EXPECT_FALSE(b);
            EXPECT_EQ(count("B created"), 1);
            EXPECT_EQ(count("B destroyed"), 1);
            // Each enabling is matched by one disabling, whichever way it came about. B may also
            // end without ever having been enabled, and then both sides are 0.
            EXPECT_EQ(count("B enabled"), count("B disabled") + count("B deactivated"));
        }
    }
}

TEST_F(LifeCycle, AFailingCallbackIsLoggedAndTheFrameGoesOn) {
    const auto nullHandle = Spawn<Witness>("Null");
    nullHandle->ActIn = "frame";
    // Partner was never set, so using it throws inside the callback.
    nullHandle->Act = [&] { nullHandle->Partner->Note("reached"); };
    const auto badIndex = Spawn<Witness>("Index");
    badIndex->ActIn = "frame";
    badIndex->Act = [] { List<int>{1}[3] = 0; };
    Spawn<Witness>("Last");

    RunFrames();

    Errors.Expect("Witness::EachFrame on 'Null': The Witness is absent");
    Errors.Expect("Index 3 is outside a list of 1");
    // Others still get their frame callback, and the failing component still gets its later ones.
    EXPECT_THAT(lifeTrace, testing::IsSupersetOf({"Last frame", "Null late"}));
}

TEST_F(LifeCycle, ACloneRefersToItsOwnInsideAndToTheSameOutside) {
    const auto outsider = Spawn<Witness>("Outsider");
    const auto [a, b] = MakePair();
    a->Partner = b;
    b->Partner = outsider;
    b->GetTransform()->SetLocalPosition({0, 0, 2});
    a->OnPoke.SetContentCalls(
        {{b, Witness::DescribedClass().FindMethod("Note"), {std::make_shared<std::string>("poked")}}});
    a->OnPoke += [] { lifeTrace.push_back("run-time listener"); };

    const auto clone = Instantiate(a, {1, 0, 0}, Euler(0, 90, 0));
    clone->Partner->SetName("Copy");
    lifeTrace.clear();
    // This takes away run-time listeners and leaves the calls that came from content, so the poke
    // still arrives. It reaches the clone's own child, now named Copy, and not B.
    clone->OnPoke.RemoveAll();
    clone->OnPoke.Raise();

    EXPECT_THAT(lifeTrace, ElementsAre("Copy poked"));
    EXPECT_EQ(clone->Partner->Partner, outsider);
    // The child sits 2 along the clone's z, which the quarter turn points along x: 1 + 2 = 3.
    EXPECT_LT(Distance(clone->Partner->GetTransform()->Position(), Vector3(3, 0, 0)), 1e-5f);
}

TEST_F(LifeCycle, AListenerMayDestroyTheSender) {
    const auto sender = Spawn<Witness>("Sender");
    const auto listener = Spawn<Witness>("Listener");
    // The event is a member of the component that this destroys, so Raise has to finish its round
    // without it. The listener bound to the sender is then skipped, and the one bound to a living
    // object is still called.
    sender->OnPoke += [&] { DestroyNow(sender->GetObject()); };
    sender->OnPoke += Bind(sender, [] { lifeTrace.push_back("dead listener"); });
    sender->OnPoke += Bind(listener, [&] { listener->Note("heard"); });
    lifeTrace.clear();

    sender->OnPoke.Raise();

    EXPECT_THAT(lifeTrace, ElementsAre("Sender deactivated", "Sender destroyed", "Listener heard"));
}

TEST_F(LifeCycle, ASingleLoadDestroysTheOldSceneFirstAndSparesWhatIsKept) {
    Scenes::Activate("First", LoadMode::Single, {});
    Spawn<Witness>("Old");
    const auto kept = Spawn<Witness>("Kept");
    Scenes::KeepAcrossLoads(kept);
    Scenes::OnUnloaded() += [](std::string name) { lifeTrace.push_back(name + " unloaded"); };
    Scenes::OnLoaded() += [](Weak<Scene> scene, LoadMode) { lifeTrace.push_back(scene->Name() + " loaded"); };
    lifeTrace.clear();

    // The new object is made detached before the load begins, and is created only once the old
    // scene has gone. Kept appears nowhere in the trace.
    Scenes::Activate("Second", LoadMode::Single, {SceneObject::CreateDetached("New")->Add<Witness>()->GetObject()});

    EXPECT_THAT(TakeTrace(), ElementsAre("Old deactivated", "Old destroyed", "First unloaded", "New created",
                                         "New enabled", "Second loaded"));
    EXPECT_EQ(Scenes::FindByName("Kept"), kept->GetObject());
    EXPECT_EQ(Scenes::Active()->Name(), "Second");
}

TEST_F(LifeCycle, PauseAndQuitReachComponentsBeforeListeners) {
    Spawn<Witness>("A");
    Application::OnPause() += [](bool) { lifeTrace.push_back("pause listener"); };
    Application::OnQuit() += [] { lifeTrace.push_back("quit listener"); };
    lifeTrace.clear();

    Application::SetPaused(true);
    Restart();

    // Quit listeners come last of all, after the objects have been destroyed, so they can't count
    // on any.
    EXPECT_THAT(lifeTrace,
                ElementsAre("A paused", "pause listener", "A quit", "A deactivated", "A destroyed", "quit listener"));
}

// RunsWhileHidden exempts a component from the rest that hiding brings, which makes the frame
// count a check on it.
struct Countdown : Component, RunsWhileHidden {
    void EachFrame() override { ++Frames; }

    int Frames = 0;
};

TEST_F(LifeCycle, AHiddenObjectStaysActiveButItsFrameCallbacksRest) {
    const auto screen = SceneObject::Create("Screen");
    const auto row = Spawn<Witness>("Row", screen);
    const auto countdown = Spawn<Countdown>("Countdown", screen);
    SetHidden(screen, true);
    RunFrames(3);
    // Hiding holds back the frame and late callbacks but not creation, enabling or the start.
    EXPECT_THAT(TakeTrace(), ElementsAre("Row created", "Row enabled", "Row started"));
    EXPECT_EQ(countdown->Frames, 3);

    // Hiding goes by the current parents: the row wakes on leaving the hidden screen and rests
    // again on returning.
    row->GetObject()->SetParent(nullptr);
    RunFrames();
    EXPECT_THAT(TakeTrace(), ElementsAre("Row frame", "Row late"));
    row->GetObject()->SetParent(screen);
    RunFrames();
    EXPECT_THAT(TakeTrace(), IsEmpty());
    SetHidden(screen, false);
    RunFrames();
    EXPECT_THAT(TakeTrace(), ElementsAre("Row frame", "Row late"));
}

TEST_F(LifeCycle, SearchesRespectDirectionAndActivity) {
    const auto root = Spawn<Witness>("Root");
    const auto hidden = Spawn<Witness>("Hidden", SceneObject::Create("Branch", root));
    const auto shown = Spawn<Witness>("Shown", root);
    hidden->GetObject()->Parent()->SetActive(false);

    EXPECT_THAT(root->FindAllInChildren<Witness>(), ElementsAre(root, shown));
    EXPECT_THAT(root->FindAllInChildren<Witness>(Inactive::Include), ElementsAre(root, hidden, shown));
    // The search starts at the component itself. Hidden is inactive through its branch and is
    // passed over, so the root is found.
    EXPECT_EQ(hidden->FindInParents<Witness>(Inactive::Skip), root);
    EXPECT_EQ(root->FindChild("Branch/Hidden"), hidden->GetObject());
    // A path finds inactive objects too, while a search by name through the scenes does not.
    EXPECT_FALSE(Scenes::FindByName("Hidden"));

    shown->GetObject()->SetAsFirstSibling();
    EXPECT_EQ(root->GetObject()->Child(0), shown->GetObject());
    // Shown is a child of the root, so this would close a circle.
    EXPECT_THROW(root->GetObject()->SetParent(shown), ArgumentError);
}

TEST_F(LifeCycle, ReparentingKeepsTheWorldPose) {
    const auto parent = SceneObject::Create("Parent")->GetTransform();
    parent->SetPositionAndRotation({10, 0, 0}, Euler(0, 90, 0));
    parent->SetLocalScale({2, 2, 2});
    const auto child = SceneObject::Create("Child")->GetTransform();
    child->SetPosition({14, 0, 0});

    child->SetParent(parent);
    // The child is 4 away along the world's x, which is the parent's z after its quarter turn.
    // Divided by the parent's scale of 2, that leaves 2.
    EXPECT_LT(Distance(child->LocalPosition(), Vector3(0, 0, 2)), 1e-5f);
    EXPECT_LT(Distance(child->Forward(), Vector3(0, 0, 1)), 1e-5f);
    EXPECT_EQ(child->LocalScale(), Vector3(0.5f));

    // The version has to change when a parent moves, or whoever compares versions would go on
    // using an old pose.
    const auto version = child->Version();
    parent->Translate({0, 1, 0});
    EXPECT_NE(child->Version(), version);
    EXPECT_LT(Distance(child->Position(), Vector3(14, 1, 0)), 1e-5f);
}

struct Spinner : Component {
    void WhenStarted() override { StartRoutine(Blink()); }
    void EachFrame() override { GetTransform()->Rotate({0, 1, 0}); }
    Routine Blink() {
        while (true) co_await WaitSeconds(0.02f);
    }
};

TEST_F(LifeCycle, ASteadyFrameAllocatesNothing) {
    Time::SetPhysicsStep(0.02f);
    for (int count = 0; count < 20; ++count) Spawn<Spinner>();
    // The first frames start the routines and may allocate; the count begins after them. The
    // steady frames then cover rotation, physics steps and waiting routines.
    RunFrames(3);

    const test::AllocationCounter counter;
    RunFrames(20);
    EXPECT_EQ(counter.Allocations(), 0U);
}

}  // namespace
}  // namespace engine
