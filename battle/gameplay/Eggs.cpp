#include "battle/Gameplay.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivuEgg.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "zombies/kinds/special/RovivuEgg.h"

namespace QProject {

/// All that is inside counts for the last wave, in which the eggs hatch at the latest.
void Gameplay::LayEggs() {
    for (const Shared<ConfigMissionRecord>& row : eggsRecords) {
        const auto inside = ConfigManager::instance().configRovivuEgg()->Get(row->IDRovivu);
        const Handle<SceneObject> egg = world().copy(load<SceneObject>("Prefab/Rovivu/Egg"), levelDesign);
        if (!egg || inside.empty()) continue;
        egg->setPosition(GetSpawnPosition(row->Position));
        egg->component<RovivuEgg>()->Init(inside, row);
        for (const auto& kind : inside) {
            totalRovivu += kind->amount;
            gamePlayWaves.last()->remainRovivu += kind->amount;
        }
    }
}

void Gameplay::BringHatchlings(const Handle<RovivuEgg>& egg) {
    start(ComeFromEgg(egg));
}

Routine Gameplay::ComeFromEgg(Handle<RovivuEgg> egg) {
    constexpr float kPause = 0.6f;  // seconds, or they would stand inside of each other
    for (const Shared<RovivuSpawned>& zombie : List(egg->hatchlings)) {
        if (!egg || HasOutcome() || !CurrentWave()) co_return;
        zombie->isBonus = true;  // it enters where the egg stands
        gamePlayWaves.last()->remainRovivu -= 1;
        CurrentWave()->remainRovivu += 1;
        SpawnRovivu(zombie, currWaveBattle, &egg->object(), egg);
        co_await seconds(kPause);
    }
}

}  // namespace QProject
