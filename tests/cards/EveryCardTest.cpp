/*
 * Checks what cards do in a running battle to the gun, the player's health and the walkers nearby.
 * The table kCardCases pairs a kind of card and a level with a check; one parameterized test owns
 * that card in a new CardBattle, runs the check and then looks for errors. Gun values are compared
 * with those noted before the card was owned, so a check first takes the gun again or finishes a
 * reload to let the card act. The tests after the table cover decoys, pieces and stones, texts and
 * pictures, the row of shown cards, rockets and throws.
 */
#include <gtest/gtest.h>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/RocketLauncherBullet.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ImageEffect.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "flow/battle/ControlResult.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/cards/effects/ElectricShot.h"
#include "meta/cards/hud/ShownCards.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/HologramSkill.h"
#include "skills/ObliqueThrowing.h"
#include "tests/zombies/kinds/KindBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

using Cards = CardSystemController;

/// A battle in which every chance of a card comes true, against three tough walkers that stand in a row.
class CardBattle : public KindBattle {
public:
    // High enough that a walker survives hits worth several times the fire power. A case that
    // wants a sure kill shoots for twice this.
    static constexpr double kHealth = 1e6;

    // The walkers get four seconds to settle before their health and places are set. The gun's
    // values are noted last, when no case has owned its card yet.
    CardBattle() {
        Cards::Unlock();
        Run(0.3f);  // the bundles open
        Cards::Instance()->IsCheat = true;
        for (int i = 0; i < 3; ++i) zombies.add(Spawn(101, i));
        Run(4);
        for (int i = 0; i < 3; ++i) {
            zombies[i]->totalHP = kHealth;
            zombies[i]->SetCurTotalHP(kHealth);
            zombies[i]->FreezeRovivu("test", nullptr);
            // Across the player's view the three stand at -0.8, 0 and 0.8, each 3.5 ahead, so
            // index 1 is straight in front. The height is kept from the walker itself, which
            // leaves it on its ground.
            const Vector3 ahead = player()->object().toWorld({0.8f * float(i - 1), 0, 3.5f});
            zombies[i]->object().setPosition({ahead.x, zombies[i]->object().position().y, ahead.z});
        }
        plainDamage = gun().damage;
        plainClip = gun().clipSize;
        plainCritical = gun().fatalPercent;
        plainInterval = gun().fireRate;
    }
    // Activated cards hang on the card system's single instance, not on this object. They go here,
    // while the battle of the base class still exists.
    ~CardBattle() { Cards::DespawnAll(); }

    // Writes the record straight into the active cards. A gun already in hand keeps its values, so
    // a case about them calls TakeGunAgain afterwards.
    void Own(int id, int level) { Cards::DicActiveCard().set(id, {false, false, level, 0}); }
    GunController& gun() const { return *player()->gun; }
    void TakeGunAgain() {
        gun().Init(0, false);
        Run(1);
    }
    // Finishes a reload at once instead of playing it. Cards that act on a fresh clip start from
    // here, and a second call stands for the next clip.
    void Reload() {
        gun().ReloadDone();
        session.frames(15);  // the hands settle
    }
    /// Health that it costs the player.
    double Strike(double damage) {
        // The result has a sign: a dodged blow gives 0, and a dodged blow with a heal of 4 gives
        // -4.
        const double before = player()->curHP();
        // The middle walker is named as the striker, so whatever a card gives back lands on index
        // 1.
        player()->BeHit(damage, zombies[1]->ROVIVU_TYPE(), zombies[1], true);
        return before - player()->curHP();
    }
    /// What the zombie has lost, in per cent of the player's fire power.
    double Lost(int index) const {
        // With a fire power of 50, a walker that has lost 60 gives 120. This counts from kHealth,
        // so a case that sets a walker's health by hand has to read curTotalHP instead.
        return (kHealth - zombies[index]->curTotalHP()) / GunSystem::Instance()->GetFirePower() * 100;
    }
    int Dead() const {
        return int(std::ranges::count_if(zombies, [](const auto& zombie) { return zombie->isDead(); }));
    }

    // Only the three walkers of the constructor are in here. One that a case spawns for itself
    // isn't counted by Dead.
    List<Handle<RovivuBase>> zombies;
    double plainDamage = 0;
    int plainClip = 0, plainInterval = 0;
    float plainCritical = 0;
};

/// The card of that kind, at level 1 or awakened at level 5, and what it must do.
struct CardCase {
    // Becomes the last part of the test's name, so it must be unique and made of letters, digits
    // or underscores.
    const char* name;
    CardStat stat;
    int level;
    // A plain function pointer, so a lambda given here can't capture anything and gets all it
    // needs from the battle.
    void (*check)(CardBattle&);
};

constexpr double kNear = 0.01;
// Cards that a case owns beside its own: the shield for BodyShield, the dodge for HealHP. The
// other ids are looked up by kind.
constexpr int kShieldCard = 12, kDodgeCard = 6;

// Passes 100 in, so the result reads as per cent. It is the card's share alone: a card of 4 per
// cent gives 4, not 104. The numbers are template arguments because a check can't capture them.
template <CardStat stat, int percent>
void AddsPercent(CardBattle&) {
    EXPECT_NEAR(Cards::ActiveCard(stat, 100.0), percent, kNear);
}

// Takes the body as variable arguments, because braces don't keep the preprocessor from splitting
// it at a comma that stands outside parentheses.
#define CARD(stat, ...) \
    { #stat, CardStat::stat, 1, [](CardBattle & b) __VA_ARGS__ }
// The suffix keeps the name apart from that of the same kind at level 1.
#define AWAKENED(stat, ...) \
    { #stat "Awakened", CardStat::stat, 5, [](CardBattle & b) __VA_ARGS__ }
#define ADDS(stat, percent) \
    { #stat, CardStat::stat, 1, AddsPercent < CardStat::stat, percent> }

// clang-format off
const CardCase kCardCases[] = {
    CARD(FireRate, { b.TakeGunAgain(); EXPECT_NEAR(b.gun().fireRate, b.plainInterval / 1.02, 1); }),
    CARD(Power, { b.TakeGunAgain(); EXPECT_NEAR(b.gun().damage / b.plainDamage, 1.02, 1e-4); }),
    AWAKENED(Power, { b.TakeGunAgain(); b.Reload(); EXPECT_NEAR(b.gun().damage / b.plainDamage, 1 + 0.06 * 1.5, 1e-4); }),
    AWAKENED(ClipSize, { b.TakeGunAgain(); EXPECT_EQ(b.gun().clipSize, b.plainClip + int(b.plainClip * 0.18)); }),
    CARD(CritRate, { b.TakeGunAgain(); EXPECT_EQ(b.gun().fatalPercent, b.plainCritical + 2); }),
    ADDS(CashInMainMission, 4), ADDS(CashInTower, 5), ADDS(CashInBoss, 5),
    {"CashAwakened", CardStat::CashInMainMission, 5, AddsPercent<CardStat::CashInMainMission, 8 + 5>},
    ADDS(IncreaseDamageGun1, 4), ADDS(IncreaseDamageGun2, 4), ADDS(IncreaseDamageGun3, 4), ADDS(IncreaseDamageGun4, 4),
    {"GoldInQuest", CardStat::GoldInQuest, 5, [](CardBattle&) { EXPECT_EQ(DailyQuestManager::GOLD_FINISH_ALL_QUEST(), 10 + 5 + 2); }},
    CARD(Dodged, { EXPECT_EQ(b.Strike(50), 0); EXPECT_EQ(b.Strike(50), 50); b.Run(3.1f); EXPECT_EQ(b.Strike(50), 0); }),
    AWAKENED(Dodged, { int dodged = 0; for (int i = 0; i < 200; ++i) dodged += b.Strike(1) == 0; EXPECT_NEAR(dodged, 100, 25); }),
    CARD(HealHP, { b.Strike(50); b.Own(kDodgeCard, 1); EXPECT_EQ(b.Strike(50), -4); }),
    AWAKENED(HealHP, {
        Cards::ActiveCardAwaken(CardStat::HealHP, b.player());
        const double left = b.kPlayersHP - b.Strike(50);
        b.session.frames(60 * 13);
        EXPECT_EQ(b.player()->curHP(), left + 2);
    }),
    CARD(ShieldUp, { b.player()->ActiveCardShieldUpImmediate(); EXPECT_EQ(b.Strike(20), 5); EXPECT_TRUE(b.zombies[1]->IsRovivuLocked()); }),
    AWAKENED(ShieldUp, {
        b.player()->ActiveCardShieldUpImmediate();
        b.Strike(30);
        EXPECT_TRUE(b.zombies[0]->IsRovivuLocked());
        EXPECT_EQ(b.Strike(23), 0);
    }),
    CARD(BodyShield, { b.Own(kShieldCard, 1); b.Reload(); EXPECT_EQ(b.Strike(20), 5); }),
    AWAKENED(BodyShield, { b.Reload(); b.Strike(20); EXPECT_NEAR(b.Lost(0), 100, kNear); }),
    CARD(DoubleClipSize, { b.Reload(); EXPECT_EQ(b.gun().curBullet(), 2 * b.plainClip); }),
    CARD(DoubleDamageInClipSize, { b.Reload(); EXPECT_TRUE(b.gun().IsAddDamage()); b.Reload(); EXPECT_FALSE(b.gun().IsAddDamage()); }),
    AWAKENED(DoubleDamageInClipSize, { b.Reload(); EXPECT_NEAR(b.gun().multiplyDamage, 2.5, kNear); }),
    CARD(DoubleCritChangeInClipSize, { b.Reload(); EXPECT_EQ(b.gun().multiplyCritChange, 2); }),
    CARD(AddCritDamageInClipSize, { b.Reload(); EXPECT_NEAR(b.gun().addCritDamage, 0.4, 1e-4); }),
    CARD(PushNearByRovivuAway, {
        for (const auto& standing : b.zombies) standing->DeadImmediately();
        const Handle<RovivuBase> walker = b.Spawn(3351);
        const auto far = [&] { return distance(walker->object().position(), b.player()->object().position()); };
        ASSERT_TRUE(b.RunUntil([&] { return b.hitsTaken > 0; }, 60));
        const float before = far();
        b.Reload();
        b.Run(0.4f);
        EXPECT_GT(far(), before + 0.2f);
        EXPECT_LT(far(), before + 4);
    }),
    CARD(StrikeRandomRovivu, { b.zombies[1]->CountHeadshot(); EXPECT_NEAR(b.Lost(0), 80, kNear); }),
    AWAKENED(StrikeRandomRovivu, { b.zombies[1]->CountHeadshot(); b.Run(2); EXPECT_NEAR(b.Lost(1), 3 * 120, kNear); }),
    CARD(PowerFirstBullet, {
        b.Reload();
        EXPECT_TRUE(b.gun().BeginPowerFirstBullet());
        for (int i = 0; i < 2; ++i) b.gun().TriggerPowerFirstBullet(b.zombies[1]);
        EXPECT_NEAR(b.Lost(1), 30, kNear);
        EXPECT_FALSE(b.gun().BeginPowerFirstBullet());
    }),
    AWAKENED(PowerFirstBullet, { b.Reload(); for (int i = 0; i < 3; ++i) EXPECT_EQ(b.gun().BeginPowerFirstBullet(), i < 2); }),
    CARD(ReflectRovivu, { b.zombies[1]->SetCurTotalHP(3); b.Strike(5); EXPECT_EQ(b.zombies[1]->curTotalHP(), 1); }),
    AWAKENED(ReflectRovivu, { b.Strike(5); b.Run(1); EXPECT_NEAR(b.Lost(1), 2 * 100, kNear); }),
    CARD(ExplosiveHead, { b.Shoot(*b.zombies[1], 2 * b.kHealth); b.Run(1); EXPECT_FALSE(b.zombies[1]->object().isActive()); EXPECT_NEAR(b.Lost(0), 120, kNear); }),
    AWAKENED(ExplosiveHead, { const int counted = b.battle().currentRovivuDestroyed; b.Shoot(*b.zombies[1], 2 * b.kHealth); b.Run(3); EXPECT_EQ(b.battle().currentRovivuDestroyed, counted + 2); }),
    CARD(ElectricShot, {
        b.zombies[1]->CountHeadshot();
        b.Run(1);
        EXPECT_EQ(Cards::Instance()->CardActivated.last().as<CardActivity_ElectricShot>()->affected.size(), 3);
        b.Run(1);
        EXPECT_FALSE(Cards::GetCardActivated(CardStat::ElectricShot));
    }),
    CARD(FireWall, { b.Reload(); b.Run(7); EXPECT_NEAR(b.Lost(1), 12 * 20, 12.1); }),
    AWAKENED(FireWall, { b.Reload(); b.Run(8); const double lost = b.Lost(1); b.Run(1); EXPECT_NEAR(b.Lost(1) - lost, 2 * 0.4 * 20, kNear); }),
    CARD(GravityField, { b.Reload(); b.Run(1.5f); EXPECT_NEAR(b.Lost(0), 60, kNear); EXPECT_TRUE(b.zombies[2]->IsRovivuLocked()); }),
    AWAKENED(GravityField, { b.Reload(); b.Run(1.5f); EXPECT_EQ(b.Dead(), 1); }),
    AWAKENED(Revival, {
        QSystem::instance()->state.curBattleIDSelect = 12;  // in the first battles nobody falls
        EXPECT_EQ(b.Strike(2 * b.kPlayersHP), 0);
        EXPECT_EQ(b.Strike(50), 0);
        b.Run(1);
        EXPECT_TRUE(b.zombies[0]->IsRovivuLocked());
        EXPECT_LT(TimeScaleManager::TimeScale(), 0.3f);
        EXPECT_TRUE(b.player()->mainCamera->object().component<ImageEffect>());
        b.Run(2.2f);
        EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
        EXPECT_FALSE(b.player()->mainCamera->object().component<ImageEffect>());
    }),
    {"RevivalWhereTooMuchHealthKills", CardStat::Revival, 1, [](CardBattle& b) {
        QSystem::instance()->state.curBattleIDSelect = 49;
        b.battle().specialMissionType = SpecialMissionType::OVER_NURTURED;
        // The battle and the mission type have to be set before this, so that the refreshed health
        // can follow them. The blow of 50 must then leave exactly 50.
        b.player()->RefreshHpAndMp();
        b.Strike(50);
        EXPECT_EQ(b.player()->curHP(), 50);
    }},
    CARD(UltraRocket, { b.Shoot(*b.zombies[1], 1); b.Run(1); EXPECT_NEAR(b.Lost(0), 120, kNear); }),
    AWAKENED(UltraRocket, { b.Shoot(*b.zombies[1], 1); b.Run(2); EXPECT_NEAR(b.Lost(0), 2 * 180, kNear); }),
    CARD(IceBullet, { b.Reload(); b.gun().TriggerIceBullet(b.zombies[1]); b.Run(1.9f); EXPECT_EQ(b.Lost(1), 0); b.Run(0.2f); EXPECT_NEAR(b.Lost(1), 50, kNear); }),
    AWAKENED(IceBullet, { b.Reload(); b.Reload(); EXPECT_NEAR(b.Lost(2), 82, kNear); }),
};
// clang-format on

class EveryCard : public testing::TestWithParam<CardCase> {};

// For the case Power this owns the card whose kind is Power at level 1, takes the gun again and
// expects 1.02 times the plain damage. Each case has a battle of its own, so no card of an earlier
// one can add to the result.
TEST_P(EveryCard, doesWhatItSays) {
    CardBattle battle;
    battle.Own(Tables().ConfigCard()->GetCardByStat(GetParam().stat)->ID, GetParam().level);
    GetParam().check(battle);
    // Effects that the check has started go on for a while, so that errors in their later steps
    // and in their end are caught too.
    battle.Run(2);
    EXPECT_EQ(KindBattle::Errors(), "");
}

// Without the name function the cases would only be numbered. With it a single one can be run by a
// filter such as Cards/EveryCard.doesWhatItSays/FireRate.
INSTANTIATE_TEST_SUITE_P(Cards, EveryCard, testing::ValuesIn(kCardCases),
                         [](const auto& info) { return info.param.name; });

// Owns all cards awakened, with every chance coming true, and then strikes the decoy's bot instead
// of the player. If a card took the bot for the player, it would show in the lists of activated
// cards.
TEST(CardsInBattle, noCardActsForTheDecoy) {
    CardBattle battle;
    constexpr int kAwakened = 5;
    for (const auto& card : Tables().ConfigCard()->records) battle.Own(card->ID, kAwakened);
    const auto decoy = world().copy(load<SceneObject>("Effects/EF_Hologram"))->component<HologramSkill>();
    decoy->Init(battle.player(), nullptr, 60, 30, false);
    decoy->Activate();
    battle.Run(2);
    ASSERT_TRUE(decoy->IsActivated);
    // Removes what the cards may have begun for the player in those two seconds, so that the lists
    // at the end tell only of the strikes.
    Cards::DespawnAll();
    // A card still locked from before couldn't act, and the test would pass for the wrong reason.
    Cards::Instance()->dicCardLockTime.clear();
    QSystem::instance()->state.curBattleIDSelect = 12;  // in the first battles nobody falls
    const auto strike = [&](double damage) { decoy->bot->BeHit(damage, {}, battle.zombies[1], true); };
    strike(1);
    // The shield is read after the first blow, so this is one more than what is left of it: 31 if
    // 30 remain.
    strike(decoy->bot->CurShield() + 1);  // the shield breaks
    strike(1e9);
    EXPECT_TRUE(decoy->bot->isDead());
    EXPECT_TRUE(Cards::Instance()->CardActivated.empty());
    EXPECT_TRUE(Cards::Instance()->CardAwakenActivited.empty());
    // Awakened Revival slows time below 0.3 when the player falls, as its case shows. A scale of 1
    // means that the bot's death didn't set it off.
    EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
}

// Tries each card alone on a piece of equipment and on a thrown stone. Both must lose at least 99
// per cent of the gun's damage, whatever the card does to the shot.
TEST(CardsInBattle, noCardWeakensAShotAtAPieceOrAStone) {
    CardBattle battle;
    constexpr int kLevel = 10;
    // Makes a lost factor visible. If a card put the bare fire power in place of the gun's damage,
    // the share would be 1 / 2 = 0.5 and fail the bound of 0.99.
    constexpr double kStrong = 2;  // times the fire power, as some guns
    const auto piece = world().create("Piece")->add<EquipmentNew>();
    const auto stone =
        world().copy(load<SceneObject>("Prefab/ObjectThrow/Z_Spitter_Poison"))->component<OBThrowByRovivu>();
    stone->type = OBThrowByRovivu::ObjectThrowType::Stone;
    for (const auto& card : Tables().ConfigCard()->records) {
        // Drops the card of the round before, so that a failure belongs to the card it names.
        Cards::DicActiveCard() = {};
        battle.Own(card->ID, kLevel);
        // The health comes by reference, because the shot changes it between the two readings.
        // With a fire power of 50 the gun does 100, and a loss of 100 gives a share of 1.
        const auto lost = [&](double& health, auto shoot) {
            battle.gun().Init(0, false);
            battle.Reload();
            // Set after Init, which gives the gun its own damage again and would overwrite this.
            battle.gun().damage = kStrong * GunSystem::Instance()->GetFirePower();
            DamageType kind{};
            const double before = health;
            shoot(battle.gun().GetDamage(kind), battle.gun().BeginPowerFirstBullet());
            // Divides by the gun's damage and not by what GetDamage returned, so a card that
            // lowers that result is noticed as well.
            return (before - health) / battle.gun().damage;
        };
        // The same piece serves for all cards, so its state and health are set back before each
        // shot.
        piece->CurState = EquipmentNew::MyState::Live;
        piece->CurHP = piece->MaxHP = battle.kHealth;
        EXPECT_GT(lost(piece->CurHP, [&](double damage, bool first) { piece->BeHit(damage, first); }), 0.99)
            << card->Image;
        // The point that is hit, {0, 1, 9}, lies on the straight line between the two points of
        // the throw.
        const auto throwAndShoot = [&](double damage, bool first) {
            stone->RovivuThrow(battle.player(), {0, 1, 20}, {0, 1, 0});
            stone->Behit({0, 1, 9}, damage, DamageType::Normal, nullptr, first);
        };
        // Comes before the call, because lost reads the health as soon as it begins.
        stone->Create(battle.zombies[0], battle.kHealth, false);
        EXPECT_GT(lost(stone->currentHealth, throwAndShoot), 0.99) << card->Image;
    }
}

TEST(CardsInBattle, theCardsOfAFamilyNameItsGuns) {
    CardBattle battle;
    for (const auto& gun : Tables().configItem()->records) {
        for (const auto& card : Tables().ConfigCard()->records) {
            // Only a gun that belongs to the card's family must be named. For a family of two guns
            // the text has to hold both names.
            if (!Cards::GunsOfCard(card->CardStat).contains(gun->idItem)) continue;
            EXPECT_NE(ConfigCard::GetDesc(card->ID, 1).find(QUtil::GetString(gun->idName)), std::string::npos)
                << card->Image << " " << gun->picName;
        }
    }
}

// Keeps the table above complete: a card that is added to the config without a case fails here.
TEST(CardsInBattle, everyCardHasACaseAPictureAndAText) {
    CardBattle battle;
    for (const auto& card : Tables().ConfigCard()->records) {
        // Compares the kind only, so one case at either level is enough.
        EXPECT_NE(std::ranges::find(kCardCases, card->CardStat, &CardCase::stat), std::end(kCardCases))
            << card->Image;
        EXPECT_TRUE(Cards::CardAtlas()->sprite(card->Image)) << card->Image;
        const std::string text = ConfigCard::GetDesc(card->ID, 1);
        // A brace that is left in the text means a placeholder that got no value.
        EXPECT_TRUE(!text.empty() && text.find('{') == std::string::npos) << card->Image;
    }
    for (const auto& step : Tables().ConfigCardAwaken()->records)
        EXPECT_EQ(step->Description().find('{'), std::string::npos);
}

TEST(CardsInBattle, aCardOfTheClipFliesToTheRowAndLeavesWithItsGun) {
    constexpr CardStat kStat = CardStat::DoubleClipSize;
    CardBattle battle;
    // Counts only cards at rest in the row. One that is still flying in has another state and
    // doesn't count, which is why the result is 0 after one second and 1 after three and a half.
    const auto inRow = [] {
        return std::ranges::count_if(CardSystemIngame::Instance()->cardSmallIngames, [](const auto& small) {
            return small->Shows(CardStat::DoubleClipSize) &&
                   small->myState == CardSmallIngame::MyState::Showing;
        });
    };
    battle.Own(Tables().ConfigCard()->GetCardByStat(kStat)->ID, 1);
    battle.Reload();
    battle.Run(1);
    EXPECT_EQ(inRow(), 0);
    battle.Run(2.5f);
    EXPECT_EQ(inRow(), 1);
    // The card is put away under 1. Asking for 2 brings nothing back, asking for 1 afterwards
    // returns it to the row.
    CardSystemIngame::CacheAndHideSmallCard(1, kStat);
    CardSystemIngame::CacheAddToQueue(2, kStat);
    battle.Run(3.5f);
    EXPECT_EQ(inRow(), 0);
    CardSystemIngame::CacheAddToQueue(1, kStat);
    battle.Run(3.5f);
    EXPECT_EQ(inRow(), 1);
    Cards::DespawnAll();
    EXPECT_EQ(inRow(), 0);
}

TEST(CardsInBattle, noCardAnswersARocketOnTheHead) {
    CardBattle battle;
    battle.Own(Tables().ConfigCard()->GetCardByStat(CardStat::StrikeRandomRovivu)->ID, 1);
    battle.gun().gunID = 19;  // the rocket launcher
    const Handle<RovivuPartDetectOnHit> head = battle.zombies[1]->headPart;
    const auto rocket = world().create("Rocket")->add<RocketLauncherBullet>();
    rocket->Init({&battle.gun()}, head, 0, 0);
    battle.session.frames(3);
    const int before = ControlResult::headshotCount();
    // No flight is needed: the rocket is set on the head and told that it has touched a wall, so
    // the headshot has to come from its blast.
    rocket->object().setPosition(head->object().position());
    rocket->triggerEntered(*world().create("Wall")->add<BoxCollider>());
    EXPECT_EQ(ControlResult::headshotCount(), before + 1);
    EXPECT_FALSE(Cards::GetCardActivated(CardStat::StrikeRandomRovivu));
    // The counterpart: a headshot counted in the plain way does start the card, so its silence
    // before was due to the rocket.
    battle.zombies[1]->CountHeadshot();
    EXPECT_TRUE(Cards::GetCardActivated(CardStat::StrikeRandomRovivu));
}

TEST(CardsInBattle, aThrowEndsOnItsPlace) {
    CardBattle battle;
    const auto bomb = Cards::ActiveCardImmediate(CardStat::GravityField, battle.player())
                          ->object()
                          .componentBelow<ObliqueThrowing>();
    // Set before Play, which works out the time of the flight from it.
    bomb->angle = 45;
    bomb->Play({0, 0, 0}, {0, 6, 8});
    // The way is sqrt(6 * 6 + 8 * 8) = 10 long. Halfway only the speed along it is left, 10 /
    // 1.414 = 7.07.
    EXPECT_NEAR(bomb->timeJump, 1.414, kNear);
    EXPECT_NEAR(bomb->GetVelocityByTime(bomb->timeJump / 2).length(), 7.07, kNear);
    // Two seconds are more than the flight takes. The bomb must stop on its target and not run
    // past it.
    bomb->Update(2);
    EXPECT_LT(distance(bomb->object().position(), Vector3{0, 6, 8}), 0.001f);
    EXPECT_EQ(bomb->GetCurrentVelocity().length(), 0);
}

}  // namespace

}  // namespace QProject
