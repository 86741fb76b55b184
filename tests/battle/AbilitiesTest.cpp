#include "battle/hud/MainUIEvent.h"
#include "battle/player/abilities/SpAb.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/system/FeatureState.h"
#include "engine/object/Describe.h"
#include "skills/frame/SkillTools.h"
#include "tests/battle/BattleTest.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/walker/RovivuWalk.h"

namespace QProject {

/// Writes down which abilities reach it.
class Sandbag : public Dummy {
public:
    List<Skill_Type> hits;
    double damage = 0;
    std::function<void()> whenHit;

    void BeHitSkill(const SkillDamage& hit) override {
        hits.add(hit.skillType);
        damage = hit.damage;
        // The callback is taken out before it runs, so a hit that it causes on this same zombie is
        // recorded without calling it again. Left in place, it would recurse without end.
        if (const auto call = std::exchange(whenHit, nullptr)) call();
    }
    void FreezeRovivu(const std::string&, const Handle<SceneObject>&) override {}
};
DESCRIBE(Sandbag, Component) {}

// Start and frame do nothing, so the HUD can exist without the screen it would otherwise drive.
class QuietHud : public MainUIEvent {
public:
    void started() override {}
    void frame() override {}
};
DESCRIBE(QuietHud, Component) {}

namespace {

class AbilitiesTest : public BattleTest {
protected:
    AbilitiesTest() {
        for (const int branch :
             {1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 201}) {
            SkillSpAbConfig row;
            // The damage differs from row to row, so it tells which row a hit came from: the 101
            // expected of fire is row 1.
            row.totalDam = 100 + branch;
            row.areaOfEffect = 5;
            row.numChain = 3;
            system->features.dicSkillConfig.set(branch, Shared<SkillSpAbConfig>::make(row));
        }
        player = create("Player")->add<TestPlayer>();
        // Twenty units from the origin, so that an area around the player and one around the
        // origin reach different zombies.
        player->object().setPosition({0, 0, -20});
        player->CreateAbilities();
        system->state.player = player;
        create("Hud")->add<QuietHud>();
        session.frame();
    }

    // Gives a bare object the state of a zombie that has finished its start: 100 hit points, half
    // of them in the head and half in the body, and an entry in the pool's list. Size scales the
    // whole object.
    Handle<Sandbag> Zombie(const Vector3& place, float size = 1) {
        const Handle<SceneObject> object = create("Zombie");
        object->place(place, {});
        object->setLocalScale(Vector3::one() * size);
        const Handle<Sandbag> zombie = object->add<Sandbag>();
        zombie->rovivuSbApEffControl = object->add<RovivuSbApEffControl>();
        zombie->listDetectExplosion = {object};
        zombie->totalHP = 100;
        zombie->curHeadHP = zombie->curBodyHP = 50;
        zombie->SetCurTotalHP(100);
        zombie->initRovivuState = InitState::INIT_END;
        system->RovivuPool()->zombiesSpawned.add(zombie);
        return zombie;
    }

    Handle<TestPlayer> player;
};

TEST_F(AbilitiesTest, anAreaReachesLargeBodiesFromFartherAway) {
    // The area is 5. The zombie at 4 is inside and the one at 6 is not, yet the one at 6 with a
    // scale of 1.3 is hit. The dead one at 1 is passed over, so the count is 2.
    const auto near = Zombie({4, 0, 0}), far = Zombie({6, 0, 0}), large = Zombie({0, 0, 6}, 1.3f);
    const auto dead = Zombie({1, 0, 0});
    dead->isDeadAlready = true;
    EXPECT_EQ(player->UseSpAb(player->spAbFire, {}, false), 2);
    EXPECT_EQ(near->hits, List{Skill_Type::Fire});
    EXPECT_EQ(near->damage, 101);
    EXPECT_EQ(large->hits.size(), 1);
    EXPECT_TRUE(far->hits.empty());
    EXPECT_TRUE(dead->hits.empty());
}

TEST_F(AbilitiesTest, aBlastThatSetsOffTheSameAbilityReachesAllOfBoth) {
    const auto first = Zombie({4, 0, 0}), second = Zombie({1, 0, 0}), behind = Zombie({8, 0, 0});
    // The second blast starts inside the first, while that one is still dealing its hits. Around x
    // = 4 it reaches all three, at distances 0, 3 and 4; the outer one, around 0, misses the
    // zombie at 8. That makes 2, 2 and 1.
    first->whenHit = [&] { player->UseSpAb(player->spAbFire, first->object().position(), false); };
    player->UseSpAb(player->spAbFire, {}, false);
    EXPECT_EQ(first->hits.size(), 2);
    EXPECT_EQ(second->hits.size(), 2);
    EXPECT_EQ(behind->hits.size(), 1);
}

TEST_F(AbilitiesTest, lightningTakesTheNearestOfItsChain) {
    List<Handle<Sandbag>> zombies;
    // Distances from the player at z = -20, listed out of order on purpose. A chain of 3 takes
    // those at 1, 2 and 3.
    for (const float away : {4.5f, 1.0f, 3.0f, 2.0f, 6.0f}) zombies.add(Zombie({0, 0, away - 20}));
    player->UseLightningSpAb();
    List<int> hits;
    for (const auto& zombie : zombies) hits.add(zombie->hits.size());
    EXPECT_EQ(hits, (List{0, 1, 1, 1, 0}));
}

TEST_F(AbilitiesTest, theButtonOfTheIceWorksAroundThePlayerOncePerFrame) {
    // The first is 2 units from the player, the second 1 from the origin but 21 from the player.
    const auto atPlayer = Zombie({0, 0, -18}), atOrigin = Zombie({0, 0, 1});
    player->UseNovaSpAb();
    // Without an update in between, the second press does nothing.
    player->UseNovaSpAb();
    EXPECT_EQ(atPlayer->hits.size(), 1);
    EXPECT_TRUE(atOrigin->hits.empty());
    player->UpdateAbilities(0.01f);
    player->UseNovaSpAb();
    EXPECT_EQ(atPlayer->hits.size(), 2);
    player->ownIce->fireSpABConfig->totalDam = 0;
    player->UpdateAbilities(0.01f);
    EXPECT_FALSE(player->IsNovaSpAbReady());
}

TEST_F(AbilitiesTest, aButtonWaitsOnlyWhenSomebodyWasHit) {
    player->ownIce->wait = 2;
    // Nobody is near yet, so this press starts no wait.
    player->UseNovaSpAb();
    player->UpdateAbilities(0.01f);
    EXPECT_TRUE(player->IsNovaSpAbReady());
    const auto zombie = Zombie({0, 0, -18});
    player->UseNovaSpAb();
    // Looks after 0.5 and 1.5 seconds of the wait of 2. The loop ends right at 2, and the short
    // update below carries it past the end.
    for (int second = 0; second < 2; ++second) {
        player->UpdateAbilities(0.5f);
        EXPECT_FALSE(player->IsNovaSpAbReady());
        player->UpdateAbilities(0.5f);
    }
    player->UpdateAbilities(0.01f);
    EXPECT_TRUE(player->IsNovaSpAbReady());
    EXPECT_EQ(zombie->hits.size(), 1);
}

TEST_F(AbilitiesTest, capsulesAndBoostsKeepWholeNumbers) {
    const auto above = Zombie({1, 30, 0});  // these abilities reach any height
    // Fractions are cut off, not rounded: 2.9 becomes 2 and 3.9 becomes 3. The share of 0.5 is
    // kept as 50 percent.
    player->UseSpAbForCryoCapsule({}, 7, 2.9f, 0.5f, 3.9f);
    const SkillSpAbConfig& ice = *player->spAbCryoCapsule->fireSpABConfig;
    EXPECT_EQ(ice.areaOfEffect, 2);
    EXPECT_EQ(ice.specialEff, 50);
    EXPECT_EQ(ice.timeAlive, 3);
    EXPECT_EQ(above->hits, List{Skill_Type::CryoCapsule});
    EXPECT_EQ(above->damage, 7);
}

TEST_F(AbilitiesTest, aStrikeOfLightningCanSpareBosses) {
    const auto near = Zombie({1, 0, 0}), far = Zombie({3, 0, 0});
    // A radius of 2 takes in the zombie at 1 and leaves out the one at 3.
    player->UseLightning({}, 2, 50, false, true);
    EXPECT_EQ(near->damage, 50);
    EXPECT_TRUE(far->hits.empty());
}

/// Its own object waits where the last step began.
TEST_F(AbilitiesTest, areasReachAWalkerAtItsFeet) {
    const Handle<SceneObject> object = create("Walker");
    object->setActive(false);
    const Handle<RovivuWalk> walker = object->add<RovivuWalk>();
    EXPECT_EQ(FeetOf(walker), Vector3());
    // Until this bone exists, the walker's own position counts as its feet. The second call finds
    // the bone, so the first must not have settled the answer for good.
    create("Bip001 Footsteps", create("Bip001", object))->setPosition({0, 0, 3});
    EXPECT_EQ(FeetOf(walker), Vector3(0, 0, 3));
}

}  // namespace
}  // namespace QProject
