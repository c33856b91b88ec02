#include "common/components/singleton.h"
#include "common/pools/pool.h"
#include "common/pools/quor_pooled_object.h"
#include "engine/core/describe.h"
#include "engine/effects/particle_system.h"
#include "spare/common/pools/pooling_object.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

struct PooledShell : PoolingObject<PooledShell> {
    DESCRIBED(PooledShell);
};
DESCRIBE(PooledShell);

struct FirstWins : MonoSingleton<FirstWins> {};
struct LastWins : GameSingleton<LastWins> {};
struct Survivor : GameSingletonPersistent<Survivor> {};

struct PoolTest : test::ContentTest {
    static void ReloadScene() { Scenes::Activate("GamePlay", LoadMode::Single, {}); }

    Weak<SceneObject> Plain = SceneObject::CreateDetached("Plain");
    Weak<SceneObject> Spark = Content::Load<SceneObject>("common/Spark");
    Weak<QuorPooledObject> Rock = Content::Load<QuorPooledObject>("common/Rock");
    Weak<PooledShell> Shell = SceneObject::CreateDetached("Shell")->Add<PooledShell>();
};

TEST_F(PoolTest, TheLatestReturnGoesOutFirstAndASecondReturnThrows) {
    const auto first = Pool::GetFromPool(Plain);
    const auto second = Pool::GetFromPool(Plain);
    Pool::ReturnToPool(first);
    Pool::ReturnToPool(second);
    EXPECT_THROW(Pool::ReturnToPool(first), InvalidOperationError);
    EXPECT_EQ(Pool::GetFromPool(Plain), second);

    Pool::PrespawnObjectToPool(Plain, 3);
    EXPECT_EQ(Scenes::Roots().size(), 4U);
    Pool::ReturnToPool(Plain);
    EXPECT_EQ(Errors.CountMessages("Plain is not pooled object"), 1);
}

TEST_F(PoolTest, TakingAndReturningAllocateNothing) {
    const auto cycle = [&] {
        Pool::ReturnToPool(Pool::GetFromPool(Plain));
        const auto shell = Shell->GetInstance();
        shell->ReleaseInstance(shell);
    };
    cycle();
    const test::AllocationCounter counter;
    cycle();
    EXPECT_EQ(counter.Allocations(), 0U);
}

TEST_F(PoolTest, TimedObjectsGoBackByThemselves) {
    const auto spark = Pool::GetFromPool(Spark);
    const auto rock = Rock->GetInstance();
    rock->GetObject()->SetActive(true);
    RunSeconds(0.4);
    EXPECT_TRUE(spark->IsActiveSelf());
    RunSeconds(0.2);
    EXPECT_EQ(Pool::GetFromPool(Spark), spark);
    EXPECT_TRUE(rock->IsActiveAndEnabled());
    RunSeconds(0.5);
    EXPECT_FALSE(rock->GetObject()->IsActiveSelf());
    EXPECT_EQ(Rock->GetInstance(), rock);
}

TEST_F(PoolTest, AnObjectThatWentWithItsParentDoesNotComeBackWithIt) {
    const auto parent = SceneObject::Create("Parent");
    const auto spark = Pool::GetFromPool(Spark);
    spark->SetParent(parent);
    for (int times = 0; times < 2; ++times) {
        parent->SetActive(false);
        parent->SetActive(true);
    }
    EXPECT_FALSE(spark->IsActiveSelf());
}

TEST_F(PoolTest, ParticlesGoBackOnceTheyHaveStopped) {
    const auto puff = Content::Load<ParticleSystem>("common/Puff");
    const auto taken = Pool::GetFromPool(puff);
    taken->Play();
    RunFrames();
    EXPECT_NE(Pool::GetFromPool(puff), taken);
    taken->Stop();
    ASSERT_TRUE(RunUntil([&] { return !taken->IsPlaying(); }));
    RunFrames();
    EXPECT_EQ(Pool::GetFromPool(puff), taken);
}

TEST_F(PoolTest, DisablingANamedPoolsComponentDetachesAndReturnsIt) {
    const auto rock = Rock->GetInstance();
    rock->GetObject()->SetParent(SceneObject::Create("Cliff"));
    rock->GetObject()->SetActive(true);
    rock->SetEnabled(false);
    EXPECT_FALSE(rock->GetObject()->Parent());
    EXPECT_EQ(Rock->GetInstance(), rock);
}

TEST_F(PoolTest, SceneReloadsLeaveNoDestroyedInstanceBehind) {
    const auto survivor = Spawn<Survivor>();
    for (int race = 0; race < 3; ++race) {
        const auto manager = Spawn<FirstWins>();
        EXPECT_EQ(FirstWins::Instance(), manager);

        // Of each kind, one goes with its scene while it is in use and one while it is kept.
        for (const bool isKept : {false, true}) {
            const auto spark = Pool::GetFromPool(Spark);
            const auto rock = Rock->GetInstance();
            const auto shell = Shell->GetInstance();
            ASSERT_TRUE(spark && rock && shell);
            rock->GetObject()->SetActive(true);
            if (!isKept) continue;
            spark->SetActive(false);
            rock->ReleaseInstance();
            shell->ReleaseInstance(shell);
        }
        RunFrames();
        ReloadScene();
        RunFrames();
        EXPECT_FALSE(FirstWins::Instance());
    }
    EXPECT_EQ(Survivor::Instance(), survivor);
}

TEST_F(PoolTest, ASecondSingletonLosesOrWinsAndTheLosersEndChangesNothing) {
    const auto first = Spawn<FirstWins>();
    const auto ignored = Spawn<FirstWins>();
    EXPECT_FALSE(ignored->IsEnabled());
    DestroyNow(ignored);
    EXPECT_EQ(FirstWins::Instance(), first);

    const auto replaced = Spawn<LastWins>();
    const auto last = Spawn<LastWins>();
    Errors.Expect("Another instance of LastWins is co-exist");
    DestroyNow(replaced);
    EXPECT_EQ(LastWins::Instance(), last);
}

}  // namespace
}  // namespace common
