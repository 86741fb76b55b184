/*
 * Checks the skills that a weapon skin adds to shots. A row joins the skin's text, a step that
 * sets the skill off and a step that reads the outcome from the recorded hits or the zombies'
 * state. Small step makers such as Deals, Holds and Both are combined so that most rows need no
 * code of their own. The fixture tests after them put on a skin text with Wear and look at rolls,
 * lifetimes and items directly. Steps share one battle, so hits and time carry over from one to
 * the next.
 */
#include "battle/Gameplay.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/SkinAttachment.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "skills/placed/CrystalItem.h"
#include "skills/placed/FruitItem.h"
#include "skills/shots/BabyPumpkin.h"
#include "skills/shots/ElectricEffect.h"
#include "tests/skinskills/EverySkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"

namespace QProject {
namespace {

using Zombies = SkillRow::Crowd;

/// Hits with so many times the gun's plain damage, which no bullet of these rows has.
int HitsWorth(SkillBattle& field, double share) {
    return int(std::ranges::count_if(field.hits, [&](const SkillBattle::Hit& hit) {
        return std::abs(hit.damage - field.gun().damage * share) < 1;
    }));
}

// Counts from the start of the recorded hits and not from this step, so hits made during an
// earlier step count too. It stops as soon as there are enough, and fails after 6 seconds.
SkillRow::Step Deals(double share, int atLeast = 1) {
    return [=](SkillBattle& field, const Zombies&) {
        EXPECT_TRUE(field.RunUntil([&] { return HitsWorth(field, share) >= atLeast; }, 6))
            << HitsWorth(field, share);
    };
}

/// The bullet itself has so many times its plain damage.
SkillRow::Step Shoots(double share) {
    return [=](SkillBattle& field, const Zombies&) {
        EXPECT_NEAR(field.hits.last().damage, field.gun().damage * share, 1);
    };
}

// Aims at the first zombie each time, so that one has to survive the earlier shots.
SkillRow::Step Shots(int count) {
    return [=](SkillBattle& field, const Zombies& crowd) {
        for (int i = 0; i < count; ++i) EXPECT_TRUE(field.ShootAt(*crowd.first()));
    };
}

/// For the skills that pick any zombie of the waves.
void ShootAtWave(SkillBattle& field, const Zombies& crowd) {
    List<Shared<RovivuSpawned>>& wave = field.battle().gamePlayWaves.first()->rovivuList;
    // Spreads the crowd over the wave's places in turn: with three zombies and five places they go
    // 0, 1, 2, 0, 1. The crowd must not be empty, as its size is the divisor.
    for (int i = 0; i < wave.size(); ++i) wave[i]->rovivuBase = crowd[i % crowd.size()];
    Shots(2)(field, crowd);
}

/// A blast sends off no further ones.
void ComesToAnEnd(SkillBattle& field, const Zombies& crowd) {
    // Blasts that set off new blasts would keep adding hits during these 3 seconds. With five
    // zombies the limit is 3 * 6 = 18.
    field.Run(3);
    EXPECT_LE(field.hits.size(), 3 * (1 + crowd.size()));
}

// Lowers body and total life to 1 so that the next hit is deadly. Dead ones are passed over, so a
// further call takes the next living zombie.
void KillOne(SkillBattle& field, const Zombies& crowd) {
    for (const Handle<RovivuBase>& zombie : crowd) {
        if (!IsAlive(zombie)) continue;
        zombie->curBodyHP = 1;
        zombie->SetCurTotalHP(1);
        field.ShootAt(*zombie);
        return;
    }
}

// The freeze has to come before the shot, because the skills tested with it ask for a zombie that
// is already frozen.
void ShootFrozen(SkillBattle& field, const Zombies& crowd) {
    crowd.first()->DoFreezeSkill(field.player(), 2);
    field.ShootAt(*crowd.first());
}

template <class Item>
void ShootItem(SkillBattle& field, const Zombies& crowd) {
    // A failed assertion leaves this function only; whoever called it carries on.
    ASSERT_TRUE(field.RunUntil([] { return bool(world().first<Item>()); }, 9));
    const Vector3 eye = field.player()->object().position();
    const Vector3 place = {0, 0.9f, 1.5f};  // before all of them
    SceneObject& item = world().first<Item>()->object();
    // A crystal bursts where it has appeared.
    const Vector3 burst = std::is_same_v<Item, CrystalItem> ? item.position() : Vector3{0, 0, 5.5f};
    // The burst point was taken before this move, so for a crystal it is still the place where it
    // appeared. The item now stands nearer to the player than the crowd, and the bullet meets it
    // first.
    item.setPosition(place);
    for (int i = 0; i < crowd.size(); ++i)
        crowd[i]->object().setPosition(burst.withY(0) +
                                       Vector3::right() * (0.5f * float(i - crowd.size() / 2)));
    // Aims slightly above the item's position. The turn gets 0.4 seconds to take effect before the
    // single shot.
    field.player()->SetPlayerRotation(Quaternion::lookRotation(place + Vector3::up() * 0.2f - eye));
    field.Run(0.4f);
    field.FireOnce();
    field.Run(0.1f);
}

// The shot skills share the fixed values here: normal damage, share 0, a length of 8 and no level.
// Without setOff the row leaves the way of shooting to the default.
SkillRow Row(std::string name, std::string extend, SkillRow::Step check, SkillRow::Step setOff = nullptr,
             int gun = SkillBattle::kRifle) {
    return {std::move(name),
            std::move(extend),
            DamageType::Normal,
            0,
            8,
            0,
            std::move(check),
            std::move(setOff),
            gun};
}

// Compares the whole text, so a second hold on the zombie fails the check as well. The space at
// the end of "slow " belongs to that text.
SkillRow::Step Holds(std::string what) {
    return [=](SkillBattle& field, const Zombies& crowd) {
        field.Run(0.5f);
        EXPECT_EQ(field.WhatHolds(*crowd.first()), what);
    };
}

// With ShootAtWave the skill picks its own target, so any zombie of the crowd may be the locked
// one.
void HoldsAny(SkillBattle& field, const Zombies& crowd) {
    const auto isHeld = [&] {
        return std::ranges::any_of(crowd, [](const Handle<RovivuBase>& zombie) { return zombie->beLocked; });
    };
    EXPECT_TRUE(field.RunUntil(isHeld, 6));
}

/// The first one came straight ahead.
void ThrowsAside(SkillBattle& field, const Zombies& crowd) {
    constexpr float kAside = 1;
    field.Run(1);
    EXPECT_GT(std::abs(crowd.first()->object().position().x), kAside);
}

// Runs the two in order on the same battle, and the second sees what the first left. Rows with
// Holds put it first, since Deals may run for seconds and the hold could be over by then. Both
// steps are captured by value, so temporaries can be passed in.
SkillRow::Step Both(SkillRow::Step first, SkillRow::Step second) {
    return [=](SkillBattle& field, const Zombies& crowd) { first(field, crowd), second(field, crowd); };
}

// The skin text is a list of entries split by a bar, each a name with its numbers after colons.
// Rows that need a certain situation bring their own way of shooting: wave targets, a kill, a
// frozen zombie, several shots or an item to hit.
EVERY_SKILL(WithAShot, Row("Ghost", "ghostdmg:100:3:4:1|excellentdamage:0:1", Deals(2, 2)),
            Row("DeathTimer", "deathtimer:100:0.5:3:0:0.4", Both(Holds("slow "), Deals(0.5, 8))),
            Row("BabyPumpkin", "pumpkindmg:100:3:1", Deals(3, 9)),
            Row("Deer", "deerdamage:100:3:0", Both(Deals(3, 2), ThrowsAside)),
            Row("Firework", "fireworkdamage:1:2", Both(Deals(4), ComesToAnEnd), ShootAtWave),
            Row("Boat", "boatdmg", Both(HoldsAny, Deals(1.5, 3)), ShootAtWave),
            Row("PAW", "pawdamage:1:3", Both(Deals(3), ComesToAnEnd), ShootAtWave),
            Row("BeerRush", "beerdmg:100:2.9:0", Both(Deals(2), Deals(1.45))),
            Row("Trapper", "trapper:100:4:2:1:0", Both(Holds("locked "), Deals(4)), Shots(2)),
            Row("SunShine", "sunshine:100:3:2:0", Both(Holds("frozen "), Deals(3))),
            Row("Hades", "hadesdamage:1:3", Deals(4, 3)),
            Row("Zeus", "zeusdamage:1:3:2", Both(Deals(3), Deals(1.5, 5))),
            Row("Poseidon", "lightingdamage:1:3", Deals(3, 5)), Row("HellFire", "flamedamage:1", Deals(4)),
            Row("WildLotus", "wildlotusdamage:30:2:1", Deals(2), Shots(8)),
            Row("Decimator", "decimatordamage:1:3", Deals(3), KillOne),
            Row("Virus", "virusdamage:1:3:3", Deals(3), KillOne),
            Row(
                "Keepsake", "commerationbuff:1:0.01:0",
                [](SkillBattle& field, const Zombies&) {
                    const int pay = QSystem::instance()->missions.GetCurBattleSelect()->gamemoney;
                    // The division is one of whole numbers, so pay has to exceed 100 for the
                    // expected share to be above zero; a reward of nothing would otherwise pass.
                    // The hundredth is the 0.01 of the skin text.
                    EXPECT_GT(pay, 100);
                    EXPECT_EQ(field.battle().GetRewardAmount(eTypeLuckyGift::GameMoney), pay / 100);
                },
                KillOne),
            Row("Excellent", "excellentdamage:1:3", Shoots(6)),
            Row(
                "Mortis", "mortisdamage:1:4",
                [](SkillBattle& field, const Zombies& crowd) {
                    // ShootFrozen froze the first zombie alone. There 10 damage becomes 10 * 4 =
                    // 40, while on the last zombie it stays 10.
                    EXPECT_EQ(crowd.first()->GetMortisHitDamage(field.player(), 10), 40);
                    EXPECT_EQ(crowd.last()->GetMortisHitDamage(field.player(), 10), 10) << "not frozen";
                },
                ShootFrozen),
            Row("FrozenBoost", "boostdamageonzombiefreeze:2", Shoots(2), ShootFrozen),
            Row("Survival", "survivaldamage:2:1|excellentdamage:0:2", Shoots(4)),
            Row("Cybernetik", "cybernetikdamage:3:5", Shoots(2), Shots(4)),
            Row("Howl", "howlreduce:0.3", Shoots(5),
                [](SkillBattle& field, const Zombies& crowd) {
                    // The shot must fall between GunHowl and GunUnHowl, as the fivefold damage is
                    // that of a howling gun.
                    field.gun().GunHowl();
                    field.gun().PlayGunHowlEffect();
                    field.ShootAt(*crowd.first());
                    field.gun().GunUnHowl();
                }),
            Row("Toxic", "toxic:0.3:3",
                [](SkillBattle&, const Zombies& crowd) { EXPECT_TRUE(crowd.first()->harm.beingToxic); }),
            Row("Burning", "burningdamage:1",
                [](SkillBattle&, const Zombies& crowd) { EXPECT_TRUE(crowd.first()->harm.beingFire); }),
            Row("Aristocrat", "aristocratdamage:5:1:0.1",
                [](SkillBattle& field, const Zombies&) {
                    field.gun().holdingFireTime = 9;
                    EXPECT_NEAR(field.gun().GetAristocratDamageV1(100), 50, 0.01);
                }),
            Row("Elements", "sndamage:1|snt:0.3:2|snb:2|snw:0:2:1", Deals(4), Shots(10)),
            Row("Gods", "god:1:0|godzeus:3:2|godhades:2|lightingdamage:0:3", Deals(3), Shots(6)),
            Row("CrystalRed", "crystal:1:0:0:0:0:0:0:3:2:1:9", Deals(2, 5), ShootItem<CrystalItem>),
            Row("CrystalRainbow", "crystal:0:0:0:0:0:0:9000:2:3:1:9", Both(Deals(3), Deals(1.5, 5)),
                ShootItem<CrystalItem>),
            Row("FruitCoconut", "fruit:0:0:9000:0:2:3:9:60",
                Both(Deals(3, 5),
                     [](SkillBattle& field, const Zombies& crowd) {
                         // The fruit's blast freezes as well as hurts. The mode that the shooting
                         // step switched on is ended here, after the last look at the zombie.
                         EXPECT_TRUE(crowd.first()->beingFrozen);
                         field.gun().DeActiveFruit();
                     }),
                [](SkillBattle& field, const Zombies& crowd) {
                    // Switched on before the wait, so that the fruit appears and is shot while the
                    // mode is active.
                    field.gun().ActiveFruit();
                    ShootItem<FruitItem>(field, crowd);
                }));

// Gives the tests direct access to the gun. As testing::Test has its own Run, the battle's one has
// to be named here.
class ShotSkills : public testing::Test, public SkillBattle {
public:
    using KindBattle::Run;
    // Refers to the config of the gun now in hand, so ask again after Wear and do not keep the
    // reference.
    UpgradeWeaponRecord& record() { return *gun().gunConfig; }
};

// Values outside their range are pulled back to it: howlreduce 1.5 becomes 1 and a rose rate of -5
// becomes 0. The numbers of godrain and godhades read as 0 until the skin also has a god entry,
// which is why the second Wear repeats them with one.
TEST_F(ShotSkills, eachNumberOfASkinFollowsItsRule) {
    Wear("toxic:0.3:5|sndamage:0.1|snb:2|godrain:2:-1|godhades:3|howlreduce:1.5|rose:-5:2:3");
    EXPECT_FLOAT_EQ(record().ToxicDamageRate(), 0.6f) << "for both flags";
    EXPECT_EQ(record().BoostDamageOnFreezedRovivuRate(), 2);
    EXPECT_EQ(record().RainingArrowDelayMin(), 0);
    EXPECT_EQ(record().HadesDmgRate(), 0);
    EXPECT_EQ(record().howlReduceRate(), 1);
    EXPECT_EQ(gun().skin.DeathRoseRate, 0);
    EXPECT_EQ(record().DeathRoseDmgRate(), 2);
    EXPECT_EQ(record().DeathRoseDmgRate(0), 0);
    EXPECT_EQ(record().GetHologramCooldown(0), std::numeric_limits<float>::max());
    Wear("god:0.5:9|godrain:2:-1|godhades:3");
    EXPECT_EQ(record().RainingArrowDelayMin(), -1);
    EXPECT_EQ(record().HadesDmgRate(), 3);

    // Naming the skill in the cheat list changes nothing by itself; the rate rises to 100 once
    // cheats are switched on too.
    QSystem::instance()->state.listSkillCheat = {"Spear"};
    EXPECT_EQ(record().SpearRate(0), 0);
    QSystem::instance()->state.isUseCheat = true;
    EXPECT_EQ(record().SpearRate(0), 100);
}

TEST_F(ShotSkills, elementsAndGodsComeAsOftenAsTheirRollsSay) {
    // With this many rolls the spread is small against the tolerances: for a share of 0.25 one
    // standard deviation is about 0.005, a quarter of the 0.02 allowed. Fewer rolls would make the
    // test fail by chance.
    constexpr int kRolls = 8000;
    Wear("sndamage:1|god:0.5:-1");
    int elements[4] = {}, gods = 0;
    for (int i = 0; i < kRolls; ++i) {
        ASSERT_TRUE(gun().ActiveSNSkill());
        // The active element is used as an index, so its values have to stay within 0 to 3.
        ++elements[int(gun().SNSkillActive)];
        gods += gun().HasSkinSkill(DamageType::RainingArrow);
    }
    const double shares[] = {0.25, 0.375, 0.28125, 0.09375};
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(elements[i] / double(kRolls), shares[i], 0.02) << i;
    EXPECT_NEAR(gods / double(kRolls), 0.0625, 0.01);
}

// A chance written as 1 must mean certainty. Read as one percent, it would hardly succeed twenty
// times running. The skin has no virus entry, so that skill must never come up.
TEST_F(ShotSkills, chancesThatAreFractionsCountAsPercent) {
    Wear("mysticdamage:1|commerationbuff:1:0.5:1");
    for (int i = 0; i < 20; ++i)
        EXPECT_TRUE(gun().HasSkinSkill(DamageType::Mystic) && gun().HasSkinSkill(DamageType::Commemoration));
    EXPECT_FALSE(gun().HasSkinSkill(DamageType::Virus));
}

TEST_F(ShotSkills, onlyTheGunsOwnCriticalHitStopsTheCybernetikCount) {
    Wear("cybernetikdamage:2:1");
    gun().lastDamageType = DamageType::Critical;
    // Two hits in a row are needed. A critical hit from a card counts, giving 1; the gun's own
    // sets the count back to 0; the next card hit makes it 1 again, so nothing is active yet. Had
    // the count gone on, this third hit would have reached two.
    for (const bool byCard : {true, false, true}) gun().critDamageByCard = byCard, gun().BulletHitRovivu();
    EXPECT_FALSE(gun().activeCyberDamage);
    gun().BulletHitRovivu();
    EXPECT_TRUE(gun().activeCyberDamage);
    // The effect lasts one second, the second number of the skin text, and has to be over now.
    Run(1.1f);
    EXPECT_FALSE(gun().activeCyberDamage);
}

// A zombie has several parts that can be touched, and each must not add a hit of its own. The
// skills are called directly, so the count does not depend on a roll or on a bullet's own damage.
TEST_F(ShotSkills, lavaAndLightningHitAZombieOnceHoweverManyOfItsPartsTheyTouch) {
    Wear("godhades:3|godzeus:3:2|god:0:0");
    const Zombies crowd = Crowd();
    const auto hitsOn = [&](const Handle<RovivuBase>& zombie) {
        return std::ranges::count_if(hits, [&](const Hit& hit) { return hit.zombie == zombie; });
    };
    Run(0.2f);
    player()->UseZeusSkill(crowd.first(), {});
    Run(0.1f);
    for (const Handle<RovivuBase>& zombie : crowd) EXPECT_EQ(hitsOn(zombie), 1) << "lightning";
    // Lets the lightning run out, then empties the list, so that the next count holds hits of the
    // lava alone.
    Run(3);
    hits.clear();
    player()->UseHadesSkill(crowd.first());
    Run(0.1f);
    EXPECT_EQ(hitsOn(crowd.first()), 1) << "lava";
}

TEST_F(ShotSkills, aTrapComesBackWhenItsZombieIsGone) {
    Wear("trapper:0:4:1:1:0");
    const Handle<RovivuBase> zombie = Crowd().first();
    player()->InitTrapperEff(zombie, 10);
    // Keeps a handle of its own to the trap, because the zombie's field is empty by the end and
    // the trap itself still has to be checked.
    const Handle<SceneObject> trap = zombie->eff_Trapper;
    Run(0.6f);
    zombie->Despawn(true);
    Run(1.5f);
    EXPECT_FALSE(trap->isActiveSelf());
    EXPECT_FALSE(zombie->eff_Trapper);
}

// The second call comes after 1 second and must neither add arcs nor restart the time. The arcs
// are gone at 1.35 seconds; had the second call renewed them, they would be only 0.35 seconds old
// and still there.
TEST_F(ShotSkills, aZombieHasOneSetOfArcsThatNoFurtherHitProlongs) {
    Hold(14);
    const Handle<RovivuBase> zombie = Crowd().first();
    gun().CreateElectricEffect_Tesla(zombie);
    Run(1);
    gun().CreateElectricEffect_Tesla(zombie);
    EXPECT_EQ(world().all<ElectricEffect>().size(), 1);
    Run(0.35f);
    EXPECT_FALSE(ElectricEffect::Has(zombie));
}

TEST_F(ShotSkills, gunsThatChooseTheirTargetsFindCrystals) {
    Wear("crystal:1:0:0:0:0:0:0:9:2:1:9");
    gun().gunConfig->gunType = std::uint8_t(GunType::AutoAim);
    gun().gunConfig->angle = 10;
    ASSERT_TRUE(RunUntil([] { return bool(world().first<CrystalItem>()); }, 9));
    const Vector3 way = world().first<CrystalItem>()->object().position() - player()->object().position();
    player()->SetPlayerRotation(Quaternion::lookRotation(way));
    Handle<CrystalItem> crystal;  // it may be another one beside it
    // Keeps the component of the last target looked at, which is empty for anything that is not a
    // crystal. No crowd is placed, so crystals are what there is to find.
    const auto findsOne = [&] {
        for (const Handle<FastCollider>& target : player()->autoAimManager->listTarget)
            crystal = target->object().component<CrystalItem>();
        return bool(crystal);
    };
    ASSERT_TRUE(RunUntil(findsOne, 2));
    FireOnce();
    EXPECT_TRUE(RunUntil([&] { return !crystal->object().isActive(); }, 2)) << "it bursts";
}

// Changes the gun between the crystal's appearance and its burst. The crystal must still do the
// lasting damage of the skin it came from, though the pistol is now in hand.
TEST_F(ShotSkills, aCrystalKeepsItsForceWithAnotherGunInHand) {
    constexpr int kPistol = 2;
    for (const char* colour : {"crystal:0:1:0:0:0:0:0:3:2:1:9", "crystal:0:0:1:0:0:0:0:3:2:1:9"}) {
        Wear(colour);
        const Handle<RovivuBase> zombie = Stand({0, 0, 5});
        ASSERT_TRUE(RunUntil([] { return bool(world().first<CrystalItem>()); }, 9));
        const Handle<CrystalItem> crystal = world().first<CrystalItem>();
        TakeGun(kPistol);
        Run(0.1f);
        // Puts the zombie on the ground right below the crystal, so that the burst is sure to
        // reach it.
        zombie->object().setPosition(crystal->object().position().withY(0));
        crystal->BeHit();
        Run(0.2f);
        // Read 0.2 seconds after the burst, so its first damage is already included. A lower value
        // later proves damage that goes on.
        const double atOnce = zombie->curTotalHP();
        Run(1.5f);
        EXPECT_LT(zombie->curTotalHP(), atOnce) << colour;
        // Clears the place before the next colour.
        zombie->DeadImmediately();
    }
}

TEST_F(ShotSkills, aFruitThatIsLeftAloneBurstsOnceAndItsSlotFillsAgain) {
    Wear("fruit:1:0:0:0:2:3:0.5:1");
    ASSERT_TRUE(RunUntil([] { return bool(world().first<FruitItem>()); }, 4));
    // One second plus two make 3: at 2.9 the fruit must still be there, at 3.2 it must be gone,
    // and half a second later the slot has a new one.
    Run(2.9f);  // one second there, two as pulp
    EXPECT_TRUE(world().first<FruitItem>());
    Run(0.3f);
    EXPECT_FALSE(world().first<FruitItem>());
    Run(0.5f);
    EXPECT_TRUE(world().first<FruitItem>());
}

// The display must sit at the given point (1, 1, 3), one below the muzzle at (1, 2, 3). The first
// push finds the body at rest and moves it; the second finds it moving at 0.7 and must leave that
// speed alone.
TEST_F(ShotSkills, anAttachmentFollowsTheMuzzleAndIsPushedOnlyAtRest) {
    const Handle<SkinAttachment> charm = world().create("Charm")->add<SkinAttachment>();
    for (Handle<SceneObject>* part : {&charm->anchor, &charm->physic, &charm->display, &charm->mark})
        *part = world().create("Part");
    const Handle<Body> body = charm->physic->add<Body>();
    // Without gravity the speed changes only through the push, so the comparisons below measure
    // nothing else.
    body->usesGravity = false;
    body->mass = 100;
    const Handle<SceneObject> muzzle = world().create("Muzzle");
    muzzle->setPosition({1, 2, 3});
    charm->Init(muzzle);
    charm->Init(charm->mark);
    charm->FindAnchorOffsetPos({1, 1, 3});
    charm->AddRandomForce();
    Run(0.1f);
    EXPECT_EQ(charm->display->position(), Vector3(1, 1, 3));
    EXPECT_GT(body->velocity.x, 0);
    body->velocity = {0, 0, 0.7f};
    charm->AddRandomForce();
    Run(0.1f);
    EXPECT_NEAR(body->velocity.z, 0.7f, 0.001f);
}

TEST(Permafrost, hurtsAndFreezesForItsTime) {
    constexpr int kShotgun = 7, kSkin = 10;
    SkillBattle field;
    const auto skin = Tables().configItemSkin()->GetSkinRecord("XM1014", kSkin);
    // Makes sure that this skin has ice bullets at all, before the rate is raised to 1 so that a
    // single shot is enough.
    ASSERT_GT(skin->iceBulletRate, 0);
    skin->iceBulletRate = 1;
    QSystem::instance()->skins.UnlockGunSkinOnly("XM1014", kSkin, true);
    field.Hold(kShotgun);
    const Handle<RovivuBase> zombie = field.Crowd().first();
    const double before = zombie->curTotalHP();
    EXPECT_TRUE(field.ShootAt(*zombie));
    EXPECT_TRUE(zombie->beingFrozen);
    EXPECT_LT(zombie->curTotalHP(), before);
    // One second beyond the freeze time of the skin's record, nothing may hold the zombie any
    // longer.
    field.Run(float(skin->freezeTime) + 1);
    EXPECT_EQ(field.WhatHolds(*zombie), "");
}

}  // namespace
}  // namespace QProject
