/*
 * Checks whether the battles of a run showed what they are written to bring. beginFight reads the
 * loaded battle through the finders in kWritten and gathers expectations in ofBattle_. While the
 * battle runs, event handlers put what really comes into met_, and endFight adds what the damage
 * log holds and moves the expectations into written_. tell compares the two at the end. Expected
 * names are only beginnings, so an empty one is met by anything of its kind. For each battle the
 * calls go beginBattle, beginFight, endFight.
 */
#include "app/Happenings.h"

#include <algorithm>
#include <cstdio>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/scene/objects/DynamicObjectManager.h"
#include "battle/scene/weather/WeatherManager.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/settings/ConfigParam.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

namespace {

using Names = List<std::string>;

// --- What a battle is written to bring, once it stands ready ----------------------------------------------

template <class Use>
void EachZombie(const Gameplay& battle, Use use) {
    // Entry i of `zombies` and entry i of `rovivuList` describe the same zombie. Only the second
    // list bounds the loop, so the first must be at least as long.
    for (const Shared<GPWave>& wave : battle.gamePlayWaves) {
        for (int i = 0; i < wave->rovivuList.size(); ++i) use(wave->zombies[i], *wave->rovivuList[i]);
    }
}

void AddEntrances(const Gameplay& battle, Names& names) {
    EachZombie(battle, [&](const WaveRovivu& zombie, const RovivuSpawned& spawned) {
        // Zombies that don't enter at a spawn point, or whose index lies past the list, have no
        // door to look at. The check must come before the list is indexed.
        const bool usesDoor = Gameplay::EntersAtSpawnPoint(RovivuModel(spawned.rovivuType));
        if (!usesDoor || zombie.spawnPoint >= battle.rovivuSpawnPoints.size()) return;
        const auto door = battle.rovivuSpawnPoints[zombie.spawnPoint]->component<RovivuPlacement>();
        if (!door || door->appearanceType == AppearanceType::Normal) return;
        // All ways of leaping through a window share one beginning, so whichever of them is met,
        // if its name starts with "Jump_Window", fulfils the expectation.
        const bool isWindow = RovivuBase::isJumpWindowAppear(door->appearanceType);  // each leaps in his way
        names.add(isWindow ? "Jump_Window" : enumName(door->appearanceType));
    });
}

void AddSummons(const Gameplay& battle, Names& names) {
    EachZombie(battle, [&](const WaveRovivu& zombie, const RovivuSpawned&) {
        // The empty name asks for any summons at all. Repeats don't matter: beginFight puts the
        // names into a set, so ten such zombies leave one entry.
        if (zombie.Summoned) names.add("");
    });
}

void AddScripts(const Gameplay& battle, Names& names) {
    EachZombie(battle, [&](const WaveRovivu&, const RovivuSpawned& spawned) {
        // Both an empty action and "0" stand for no script.
        if (!spawned.rovivuAction.empty() && spawned.rovivuAction != "0") names.add("");
    });
}

void AddInSight(const Gameplay& battle, Names& names) {
    // Only the first wave is searched, and first() needs a list that isn't empty.
    if (battle.gamePlayWaves.empty()) return;
    for (const Shared<RovivuSpawned>& zombie : battle.gamePlayWaves.first()->rovivuList) {
        if (zombie->spawnImmediately) names.add("");
    }
}

void AddGoal(const Gameplay& battle, Names& names) {
    const ChallengeType goal = battle.challengeChecker.challengeType;
    if (battle.UseChallenge && goal != ChallengeType::ClearTheMap) names.add(enumName(goal));
}

void AddRule(const Gameplay& battle, Names& names) {
    const SpecialMissionType rule = battle.specialMissionType;
    if (rule != SpecialMissionType::NONE) names.add(enumName(rule));
}

void AddRide(const Gameplay& battle, Names& names) {
    if (!battle.playerMovingRecords.empty()) names.add("");
}

void AddPortal(const Gameplay& battle, Names& names) {
    if (battle.baseTeleport) names.add("");
}

void AddWeather(const Gameplay&, Names& names) {
    // At low performance no weather is expected, even if the battle has some set.
    const bool isWeak = OptimizeController::GetCurPerformance() == PerformanceType::LOW;
    const auto weather = world().first<WeatherManager>();
    if (!isWeak && weather && weather->prefabData) names.add(weather->prefabData->Name);
}

void AddEggs(const Gameplay& battle, Names& names) {
    if (!battle.eggsRecords.empty()) names.add("");
}

void AddProps(const Gameplay& battle, Names& names) {
    const auto scenery = world().first<DynamicObjectManager>();
    if (battle.UsePhysicObjects && scenery) names.add("");  // whichever is in somebody's way
}

void AddTanks(const Gameplay&, Names& names) {
    using Thing = ControlDynamicObject;
    for (const Handle<Thing>& thing : world().all<Thing>()) {
        // The state is read when beginFight runs, so only tanks that can still go off by then are
        // expected.
        if (thing->currentState == Thing::eState::Destroyed) continue;  // out of play
        if (thing->typeDynamicObject == Thing::eTypeDynamicObject::FuelTank) names.add("fuel");
        if (thing->typeDynamicObject == Thing::eTypeDynamicObject::LiquidNitrogen) names.add("nitrogen");
    }
}

void AddGifts(const Gameplay& battle, Names& names) {
    if (battle.GiftBoxes() > 0) names.add("");
}

// Each row ties a kind to the function that finds it in a battle. Kinds without a row, such as
// Skill, Harm or Gun, are still recorded and printed, but tell never demands them. A new kind that
// battles must fulfil needs a row here.
constexpr struct {
    HappeningKind kind;
    void (*find)(const Gameplay&, Names&);  ///< adds the beginnings of their names
} kWritten[] = {
    {HappeningKind::Entrance, AddEntrances}, {HappeningKind::InSight, AddInSight},
    {HappeningKind::Goal, AddGoal},          {HappeningKind::Rule, AddRule},
    {HappeningKind::Summon, AddSummons},     {HappeningKind::Script, AddScripts},
    {HappeningKind::Ride, AddRide},          {HappeningKind::Portal, AddPortal},
    {HappeningKind::Weather, AddWeather},    {HappeningKind::Egg, AddEggs},
    {HappeningKind::Tank, AddTanks},         {HappeningKind::Gift, AddGifts},
    {HappeningKind::Prop, AddProps},
};

std::string TextOf(HappeningKind kind, const std::string& which) {
    return which.empty() ? enumName(kind) : enumName(kind) + " " + which;
}

std::string NameOf(int gun) {
    // The row is used without a check, so the id must be one that the item table knows.
    return Tables().configItem()->GetConfigByID(gun)->picName;
}

/// The skin in the player's hands; empty for a plain gun.
std::string SkinInHand() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !player->gun || !player->gun->gunConfig || player->gun->skinIndex <= 0) return {};
    // Picture name "AK47" with skin 3 gives "AK47_3". HasSkill builds its keys in the same form,
    // and both must stay alike.
    return format("{0}_{1}", NameOf(player->gun->gunID), player->gun->skinIndex);
}

bool HasSkill(const std::string& skin) {
    return Tables().configItemSkinExtend()->records.findIndex([&](const auto& row) {
        return !row->extend.empty() && format("{0}_{1}", row->picName, row->index) == skin;
    }) >= 0;
}

}  // namespace

// --- Listening --------------------------------------------------------------------------------------------

void Happenings::listen() {
    // The exchange sets the flag and hands back its old value, so a second call leaves before the
    // handlers are added twice.
    if (std::exchange(isListening_, true)) return;
    QSystem::Events().AddEventHandler<&Happenings::OnHappening>(this);
    QSystem::Events().AddEventHandler<&Happenings::OnHit>(this);
}

Happenings::~Happenings() {
    // Handlers are removed only if they were added and the system they hang on still exists. They
    // hold this object's address, so they must not outlive it.
    if (!isListening_ || !QSystem::instance()) return;
    QSystem::Events().RemoveEventHandler<&Happenings::OnHappening>(this);
    QSystem::Events().RemoveEventHandler<&Happenings::OnHit>(this);
}

void Happenings::OnHappening(const Happening& happening) {
    note(happening.kind, happening.which);
    constexpr HappeningKind kOfSkins[] = {HappeningKind::Skill, HappeningKind::Rage, HappeningKind::Hologram};
    // The skill is credited to the skin held at this moment. A plain gun adds an empty name, which
    // doesn't disturb tell, since worn_ holds no empty names.
    if (std::ranges::count(kOfSkins, happening.kind) > 0) woken_.insert(SkinInHand());
}

void Happenings::OnHit(const RovivuBehitEvent& hit) {
    // Damage of these types tells nothing about a skin. Any other type is noted as Harm and counts
    // as a sign that the skill of the skin in hand works.
    constexpr DamageType kOfAnyGun[] = {DamageType::Normal, DamageType::Critical, DamageType::Headshot,
                                        DamageType::CritHeadshot, DamageType::Skill};
    if (std::ranges::count(kOfAnyGun, hit.damageType) > 0) return;
    note(HappeningKind::Harm, enumName(hit.damageType));
    woken_.insert(SkinInHand());
}

void Happenings::note(HappeningKind kind, const std::string& which) {
    // An entry that exists is left alone, which keeps the first battle: met in 3 and again in 7,
    // it stays at 3.
    met_.try_emplace({kind, which}, battle_);
}

// --- From battle to battle --------------------------------------------------------------------------------

void Happenings::beginBattle(int id) {
    // Listening starts before the battle loads, so whatever happens during loading is already
    // noted under the new id.
    listen();
    battle_ = id;
    ofBattle_.clear();
}

void Happenings::beginFight() {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    for (const auto& [kind, find] : kWritten) {
        Names names;
        find(*battle, names);
        for (const std::string& name : names) ofBattle_.insert({kind, name});
    }
    // Only skins whose row names a skill are remembered, or tell would complain about skins that
    // have none to go off.
    if (const std::string skin = SkinInHand(); !skin.empty() && HasSkill(skin)) worn_.insert(skin);
}

void Happenings::endFight(bool isWon, bool wasHurt) {
    // This rule does something for the wounded alone.
    if (!wasHurt) ofBattle_.erase({HappeningKind::Rule, enumName(SpecialMissionType::INTOXICATED)});
    for (const Name& name : ofBattle_) {
        // The first battle's id stays, while a win in any later one is added. Lost in battle 4 and
        // won in 9, the entry holds 4 and true.
        Written& written = written_.try_emplace(name, Written{battle_, isWon}).first->second;
        written.isWon |= isWon;
    }
    const theme::DamageLog& log = QSystem::instance()->damageLog;
    const auto noteAll = [this](HappeningKind kind, const auto& damages, const auto& nameOf) {
        // Entries without damage are passed over, so a gun that was listed but hurt nobody doesn't
        // count as met.
        for (const auto& [what, damage] : damages) {
            if (damage > 0) note(kind, nameOf(what));
        }
    };
    noteAll(HappeningKind::Gun, log.LogDamageGunDic, NameOf);
    noteAll(HappeningKind::Boost, log.LogDamageBoostDic, [](BoostType boost) { return enumName(boost); });
    noteAll(HappeningKind::Item, log.LogDamageConsumableDic,
            [](ConsumableType item) { return enumName(item); });
}

// --- At the end -------------------------------------------------------------------------------------------

bool Happenings::hasMet(const Name& written) const {
    return std::ranges::any_of(met_, [&](const auto& one) {
        // The kinds must be equal, and the met name must start with the written one. Tank "fuel"
        // isn't met by Tank "nitrogen", but an Egg with an empty name is met by every Egg.
        return one.first.first == written.first && one.first.second.starts_with(written.second);
    });
}

bool Happenings::tell() const {
    std::printf("\nWhat the battles brought, and which one first:\n");
    std::string never;
    for (const HappeningKind kind : enumValues<HappeningKind>()) {
        std::string names;
        for (const auto& [name, battle] : met_) {
            if (name.first == kind)
                names += format(" {0}({1})", name.second.empty() ? "" : name.second + " ", battle);
        }
        // The casts to void give both branches the same type, which the conditional needs. A kind
        // with nothing met goes to the closing line instead of getting its own.
        names.empty() ? void(never += " " + enumName(kind))
                      : void(std::printf("  %s:%s\n", enumName(kind).c_str(), names.c_str()));
    }
    if (!never.empty()) std::printf("Never:%s\n", never.c_str());

    std::string asleep;
    for (const std::string& skin : worn_) {
        // These skins are only reported; they don't change the result.
        if (!woken_.contains(skin)) asleep += " " + skin;
    }
    if (!asleep.empty()) std::printf("Skins whose skill never went off:%s\n", asleep.c_str());

    bool isComplete = true;
    for (const auto& [name, written] : written_) {
        if (hasMet(name)) continue;
        std::printf("%s: written for battle %d, which was %s, and never met\n",
                    TextOf(name.first, name.second).c_str(), written.battle, written.isWon ? "won" : "lost");
        // A lost battle may have ended before the thing could come, so its gaps are printed but
        // don't make the run incomplete.
        isComplete &= !written.isWon;
    }
    return isComplete;
}

}  // namespace QProject
