#include "battle/Gameplay.h"

#include "engine/base/Log.h"

namespace QProject {

void Gameplay::LoadWaveBoss() {
    UNBUILT("Gameplay.LoadWaveBoss");
}

void Gameplay::SetBossNumber(KindCounts& /*caps*/) {
    UNBUILT("Gameplay.SetBossNumber");
}

bool Gameplay::IsSpecialBoss(int /*wave*/) const {
    UNBUILT("Gameplay.IsSpecialBoss");
    return {};
}

Routine Gameplay::StartWaveBoss(float /*time*/) {
    UNBUILT("Gameplay.StartWaveBoss");
    co_return;
}

void Gameplay::TrollCallServant() {
    UNBUILT("Gameplay.TrollCallServant");
}

void Gameplay::CallServant() {
    UNBUILT("Gameplay.CallServant");
}

bool Gameplay::IsAllServantDead() const {
    UNBUILT("Gameplay.IsAllServantDead");
    return {};
}

void Gameplay::UpdateRovivuServant() {
    UNBUILT("Gameplay.UpdateRovivuServant");
}

void Gameplay::Summon(int /*groupIndex*/) {
    UNBUILT("Gameplay.Summon");
}

}  // namespace QProject
