/*
 * Counts what the player does towards feats, and tells whether the battle HUD has a place for
 * medals. _Counter lets a count through only in the A/B test; CountFeat then looks for the feat
 * and writes through RecordOf, which adds an empty record before the first write.
 */
#include "meta/skins/MedalSystemHelper.h"

#include "battle/Gameplay.h"
#include "config/progression/ConfigMedal.h"
#include "core/definitions/GameState.h"
#include "engine/session/Session.h"

namespace QProject {

MedalSystemHelper& MedalSystemHelper::Instance() {
    return sessionState<MedalSystemHelper>();
}

bool MedalSystemHelper::IsShowMedalIconHUD() {
    const Handle<Gameplay> battle = Gameplay::instance();
    const bool isSpecial = battle && battle->specialMissionType != SpecialMissionType{};
    const MissionType mode = QSystem::instance()->missiontype();
    return !isSpecial && mode != MissionType::TrialSkin && mode != MissionType::RaidBoss;
}

void MedalSystemHelper::_Counter(int questType, int idObject, int counter) {
    if (QSystem::IsFirebaseABTesting_MedalSystemV3()) CountFeat(questType, idObject, counter);
}

void MedalSystemHelper::CountFeat(int questType, int idObject, int counter) {
    constexpr int kAnyObject = -1;
    for (const Shared<FeatRecord>& feat : _featRecords) {
        const int progress = GetFeatProgress(feat->id);
        const bool isMeant =
            feat->questType == questType && (feat->objectId == kAnyObject || feat->objectId == idObject);
        // A feat that has reached its goal is passed over, so the whole count goes to the next
        // open match. With a goal of 10 and a progress of 8, a count of 5 stores 13, marks the
        // feat Done and ends the loop.
        if (!isMeant || progress >= feat->counter) continue;
        SetFeatProgress(feat->id, progress + counter);
        if (progress + counter >= feat->counter) SetFeatStatus(feat->id, FeatSaveData::Done);
        return;
    }
}

FeatSaveData& MedalSystemHelper::RecordOf(int featId) {
    if (!_featProgress.contains(featId)) _featProgress.add(featId, {});
    return _featProgress.at(featId);
}

}  // namespace QProject
