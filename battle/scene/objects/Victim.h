#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Somebody whom the player protects. The battle is lost with them.
class Victim : public Component {
public:
    Vector3 Pos;
    std::string Name;  ///< by which the zombies' scripts know them
    float Radius = 1;
    double TotalHP = 0, CurHP = 0;
    Handle<SceneObject> victimObj;  ///< carries the health bar

    void SetUp(const Vector3& pos, std::string name, float radius, double health);
    void DecreaseHP(double dame);
    float GetPercentHPRemain() const { return TotalHP > 0 ? float(CurHP / TotalHP) : 0; }
};

/// Places the victims that the tables have for a mission, and makes them those of the running battle.
void InitVictimData(int missionId);

}  // namespace QProject
