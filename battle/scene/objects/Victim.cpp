/*
 * Creates the protected characters of a mission from the tables and hands them to Gameplay, which
 * is told that the battle is lost when one of them runs out of health.
 */
#include "battle/scene/objects/Victim.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivuBehavior.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

void Victim::SetUp(const Vector3& pos, std::string name, float radius, double health) {
    Pos = pos;
    Name = std::move(name);
    Radius = radius;
    CurHP = TotalHP = health;
}

void Victim::DecreaseHP(double dame) {
    // Further damage to somebody already dead stops here, so each victim reports the defeat once
    // at most.
    if (CurHP <= 0) return;
    CurHP -= dame;
    if (victimObj) EffectPoolManager::ShowHPBarZB(victimObj, GetPercentHPRemain(), ShowHPType::Victim);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (CurHP <= 0 && battle) battle->Lose("Somebody died whom you were to protect.");
}

void InitVictimData(int missionId) {
    List<Handle<Victim>> victims;
    for (const auto& place : Tables().configVictimOnMap()->GetRecordByMission(missionId)) {
        const auto row = Tables().configVictim()->GetRecordById(place->VictimId);
        if (!row) continue;
        const Handle<Victim> victim = victims.add(world().create(row->Name)->add<Victim>());
        // Health is cut to a whole number: a bias of 1.5 on 25 HP gives 37.5, hence 37.
        victim->SetUp({place->PosX, place->PosY, place->PosZ}, row->Name, row->Radius,
                      std::trunc(place->HPBias * float(row->HP)));
        victim->victimObj = victim->object();
        victim->victimObj->setPosition(victim->Pos);
    }
    // Gameplay must exist by now if the mission has victims. Without any, its list is left
    // untouched.
    if (!victims.empty()) Gameplay::instance()->victims = victims;
}

DESCRIBE(Victim, Component) {}

}  // namespace QProject
