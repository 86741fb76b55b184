#include "battle/scene/objects/Victim.h"

#include "battle/Gameplay.h"
#include "engine/object/Describe.h"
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
    if (CurHP <= 0) return;
    CurHP -= dame;
    if (victimObj) EffectPoolManager::ShowHPBarZB(victimObj, GetPercentHPRemain(), ShowHPType::Victim);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (CurHP <= 0 && battle) battle->Lose();
}

DESCRIBE(Victim, Component) {}

}  // namespace QProject
