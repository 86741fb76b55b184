/*
 * Keeps two lists of ids for the session and mirrors them as texts in PlayerPrefs.
 * LoadTriggerLocal has to run before the first push: a push writes both lists whole, and would
 * replace the stored ids with the few known so far.
 */
#include "data/MainQuestHelper.h"

#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "meta/quests/QuestManager.h"

namespace QProject {

namespace {

constexpr std::string_view kFailedMissions = "mqlistmissionfail";
constexpr std::string_view kHeadKillGuns = "mqlistgunheadkill";

/// What doesn't read is left out: the game must start whatever is stored.
List<int> LoadIds(std::string_view key) {
    // A text like "3;x;7;" gives 3 and 7.
    List<int> ids;
    for (const std::string& piece : split(PlayerPrefs::GetString(key), ';', EmptyPieces::Drop)) {
        if (int id; tryParse(piece, id)) ids.add(id);
    }
    return ids;
}

}  // namespace

MainQuestHelper& MainQuestHelper::Instance() {
    return sessionState<MainQuestHelper>();
}

void MainQuestHelper::LoadTriggerLocal() {
    listMissionFail = LoadIds(kFailedMissions);
    listGunIdHeadKillRovivus = LoadIds(kHeadKillGuns);
}

void MainQuestHelper::SaveTriggerLocal() const {
    PlayerPrefs::SetString(kFailedMissions, QUtil::ListInt2String(listMissionFail));
    PlayerPrefs::SetString(kHeadKillGuns, QUtil::ListInt2String(listGunIdHeadKillRovivus));
}

void MainQuestHelper::PushMissionFail(int missionId) {
    if (listMissionFail.contains(missionId)) return;
    listMissionFail.add(missionId);
    SaveTriggerLocal();
}

void MainQuestHelper::PushGunHeadKill(int gunId) {
    if (listGunIdHeadKillRovivus.contains(gunId)) return;
    QuestManager::Counter(QuestType::GunHeadkill);
    listGunIdHeadKillRovivus.add(gunId);
    // The gun is added before this, so a completed quest clears it too and it can count again in
    // the next round. The reset doesn't store anything itself, which is why saving comes last.
    if (QuestManager::IsQuestTypeCompleted(QuestType::GunHeadkill)) ResetListGunHeadKill();
    SaveTriggerLocal();
}

}  // namespace QProject
