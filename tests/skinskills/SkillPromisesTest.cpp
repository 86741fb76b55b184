/*
 * Holds the skills in `kPromises` to the numbers in their own armoury text. `NumbersOf` reads
 * those numbers, a formula turns them into the loss one zombie should suffer, and `LostBySkill`
 * measures what it really lost, in per cent of the gun's damage. `SetOff` brings everything back
 * to the start before each measurement, so that up to three runs can share one battle: with the
 * gun kept, with the gun changed, and with the target dead and spawned again.
 */
#include <cmath>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/base/Text.h"
#include "skills/SkillManager.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"

namespace QProject {
namespace {

/// The numbers of a skill's text, as the armoury fills them in.
using Told = List<double>;

/// What one zombie must lose by a skill as it ships, in per cent of the hit that sets it off.
struct Promise {
    // Decides whether the last part of the test runs: a skill that goes on to others can rightly
    // hurt the respawned zombie too.
    enum Reach {
        Place,   ///< it hurts whoever is where it began
        Anybody  ///< it goes on to others, or reaches all
    };
    const char* key;
    double (*damage)(const Told& n);
    double most = 1;  ///< times that: with fire, or when more than one of its parts meets the zombie
    Reach reach = Place;

    friend void PrintTo(const Promise& promise, std::ostream* out) { *out << promise.key; }
};

// An empty list gives 0 and is never indexed. Without a capture, the lambda converts to the plain
// function pointer in `Promise`.
#define DEALS(percent) [](const Told& n) -> double { return n.empty() ? 0 : (percent); }

const Promise kPromises[] = {
    {"rose", DEALS(n[1])},
    {"betty", DEALS(2 * n[1])},
    {"chainlink", DEALS(n[1])},
    {"octopus", DEALS(n[1])},
    {"hellbeckons", DEALS(1.5 * n[1])},  // on the head
    {"shadow", DEALS(3 * n[1] + 1000), 1, Promise::Anybody},
    {"incendiary", DEALS(n[1] * n[2] + n[3])},
    {"trick", DEALS(n[1])},
    {"whirlpool", DEALS(5 * n[1])},
    {"heartdrop", DEALS(n[1])},
    {"lunisolar", DEALS(n[1] + 3 * n[2]), 1, Promise::Anybody},
    {"naval", DEALS(n[1])},
    {"voidcall", DEALS(n[1] + n[2] * n[3])},
    {"heatwave", DEALS(2 * n[1] * 5), 1.2},
    {"spartan", DEALS(n[1]), 4},
    {"Bus", DEALS(n[0])},
    {"bomb", DEALS(n[1]), 8},
    {"lava", DEALS(2 * n[1]), 1.5},
    {"ascended", DEALS(n[1])},
    {"tornado", DEALS(n[1] + 8 * n[2])},
    {"royal", DEALS(3 * n[3] + n[4]), 1.4},
    {"boucingBubble", DEALS(n[1]), 3},
    {"spear", DEALS(2 * n[1])},
    {"whirlingsaw", DEALS(n[2])},
    {"snowman", DEALS(n[1]), 1, Promise::Anybody},
    {"shuriken", DEALS(n[1]), 3},
    {"phoenix", DEALS(n[1]), 1, Promise::Anybody},
    {"uavfirescout", DEALS(n[1]), 2, Promise::Anybody},
    {"deathtimer", DEALS(n[1])},
    {"pumpkindmg", DEALS(3 * n[1]), 3},
    {"deerdamage", DEALS(n[1]), 2, Promise::Anybody},
    {"beerdmg", DEALS(n[1]), 2},
    {"sunshine", DEALS(n[1])},
    {"lightingdamage", DEALS(100 * n[1])},
    {"flamedamage", DEALS(400), 5},
    {"hadesdamage", DEALS(400)},
    {"wildlotusdamage", DEALS(n[1]), 2},
    {"FrostNova", DEALS(n[1])},
    {"AtomicStrike", DEALS(n[1])},
    {"PoisonIvy", DEALS(n[1])},
    {"Necromancer", DEALS(n[1]), 3},
    {"HolySanctuary", DEALS(3 * n[1]), 2, Promise::Anybody},
    {"PlagueChain", DEALS(n[1]), 5},
    {"GravitonSurge", DEALS(n[1])},
    {"BeerRushRework", DEALS(n[1]), 4, Promise::Anybody},
    {"PulseCannon", DEALS(n[2])},
    {"TempestWrath", DEALS(n[4]), 6, Promise::Anybody},
    {"AncientCurses", DEALS(n[1]), 3},
};

class SkillPromises : public testing::TestWithParam<Promise>, public SkillBattle {
protected:
    using KindBattle::Run;
    static constexpr float kLasts = 9;
    static constexpr double kEndless = 1e7;

    SkillPromises() { QSystem::Events().AddEventHandler<&SkillPromises::OnHurt>(this); }
    ~SkillPromises() { QSystem::Events().RemoveEventHandler<&SkillPromises::OnHurt>(this); }
    // Collects only what the gun's bullets took, so that `LostBySkill` can leave it out.
    void OnHurt(const RovivuHurtEvent& hurt) { byShots += hurt.fromGun ? hurt.damage : 0; }

    Handle<RovivuBase> Come(const Vector3& place) {
        constexpr int kDrifter = 101;
        const Handle<RovivuBase> zombie = Spawn(kDrifter);
        zombie->object().setPosition(place);
        Run(4.5f);
        // Placed again, since it could walk during the 4.5 seconds; the lock below then holds it
        // for longer than the test runs.
        zombie->object().setPosition(place);
        zombie->totalHP = zombie->curBodyHP = zombie->curHeadHP = kEndless;
        for (LimbHP* limb : {&zombie->curLArmHP, &zombie->curRArmHP, &zombie->curLLegHP, &zombie->curRLegHP})
            *limb = kEndless;
        zombie->SetCurTotalHP(kEndless);
        zombie->LockRovivuInDuration(1000, {}, false, nullptr);
        Run(0.1f);
        return zombie;
    }

    void SetOff(const Handle<RovivuBase>& zombie) {
        // Delays and skills still under way are dropped before the shot; otherwise the new cast
        // could be refused, or damage of the old one would count as the new one's.
        gun().skillTimers.clear();
        for (const auto& [name, skill] : SkillName::All()) player()->skillMng->FailToInitSkill(skill);
        zombie->SetCurTotalHP(kEndless);
        byShots = 0;
        ASSERT_TRUE(ShootAt(*zombie));
    }
    double LostBySkill(const RovivuBase& zombie) {
        // With a power of 50, a loss of 250 of which shots took 50 leaves 200, or 400 per cent.
        return (kEndless - zombie.curTotalHP() - byShots) / power * 100;
    }

    static Told NumbersOf(const std::string& key) {
        const auto row = Tables().configItemSkinExtend()->FirstWhere(
            [&](const WeaponSkinExtendRecord& skin) { return skin.extend.starts_with(key + ":"); });
        Told told;
        // Asks the armoury's own formatter for five bare placeholders and cuts each at its `%`:
        // `120%` becomes 120, and one that is no number becomes 0.
        for (const std::string& number :
             split(GunSkinManager::GetSkinDetailContent("{0} {1} {2} {3} {4}", row->picName, row->index, 0),
                   ' '))
            told.add(parseOr<double>(number.substr(0, number.find('%')), 0));
        return told;
    }

    double byShots = 0;
    double power = 0;  ///< of the gun
};

TEST_P(SkillPromises, areKeptWithAnyGunInHandAndEndWithTheLife) {
    constexpr int kPistol = 2;
    constexpr double kRounding = 0.03, kOnTheHead = 50;  // more, when the shot has met that
    const Promise& promise = GetParam();
    // Must come before `Wear`, which overwrites a row of the table these numbers are read from.
    const double promised = promise.damage(NumbersOf(promise.key));
    Wear(promise.key);
    power = gun().damage;
    const Handle<RovivuBase> zombie = Come({0, 0, 6});
    // For a promise of 200 with a `most` of 1.2, a loss from 194 to 297.2 passes: 200 * 0.97
    // below, 240 * 1.03 + 50 above.
    const auto expectKept = [&](const char* when) {
        const double lost = LostBySkill(*zombie);
        EXPECT_GE(lost, promised * (1 - kRounding)) << when;
        EXPECT_LE(lost, promised * promise.most * (1 + kRounding) + kOnTheHead) << when;
    };
    SetOff(zombie);
    Run(kLasts);
    expectKept("with its own gun in hand");

    SetOff(zombie);
    TakeGun(kPistol);
    Run(0.05f);
    // Same damage as the first gun, so `power` remains the right base whichever of the two guns a
    // skill reads.
    gun().damage = power;
    gun().fatalPercent = -1;
    Run(kLasts);
    expectKept("with another gun in hand");
    if (promise.reach == Promise::Anybody) return;

    Hold(kRifle);
    SetOff(zombie);
    zombie->SetCurTotalHP(0);
    zombie->DeadImmediately();
    ASSERT_TRUE(RunUntil([&] { return zombie->isDespawned; }, 5));
    Run(0.05f);
    // The spawned zombie has to be the same object as the dead one; a skill that still held on to
    // its old target would then hurt it, even 25 metres away.
    ASSERT_EQ(Spawn(101), zombie);
    zombie->object().setPosition({0, 0, 25});
    zombie->totalHP = kEndless;
    zombie->SetCurTotalHP(kEndless);
    byShots = 0;
    Run(kLasts / 2);
    EXPECT_EQ(LostBySkill(*zombie), 0) << "in its next life";
}

// Keys serve as test names, so they must be unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(AsShipped, SkillPromises, testing::ValuesIn(kPromises),
                         [](const auto& row) { return std::string(row.param.key); });

}  // namespace
}  // namespace QProject
