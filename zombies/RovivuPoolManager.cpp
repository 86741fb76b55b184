/*
 * Pool upkeep for zombies; LoadRovivuPrefabs itself moves the LoadingManager on by a step at its
 * end, so a caller must not count that step again.
 */
#include "zombies/RovivuPoolManager.h"

#include "core/loading/LoadingManager.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void RovivuPoolManager::ClearPool() {
    UNBUILT("RovivuPoolManager.ClearPool");
}

void RovivuPoolManager::ClearRovivuBoss() {
    UNBUILT("RovivuPoolManager.ClearRovivuBoss");
}

void RovivuPoolManager::LoadRovivuPrefabs() {
    UNBUILT("RovivuPoolManager.LoadRovivuPrefabs");
    LoadingManager::instance()->ForceIncreaseStep();
}

DESCRIBE(RovivuPoolManager, Component) {}

}  // namespace QProject
