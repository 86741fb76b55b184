// From the screen before a battle into it.

#include "config/ConfigManager.h"
#include "config/bundles/ConfigDownload.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigPosition.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"

namespace QProject {

namespace {

constexpr auto kSoundStart = EffectID(1019);

void TrackStart() {
    AppsflyerEventTracking::TrackEventLobbyInteract(QSystem::instance()->state.curBattleIDSelect, "FIRE");
}

}  // namespace

// --- The start --------------------------------------------------------------------------------------------

void MissionInfoView::OnStartClick() {
    constexpr int kTextTooWeak = 101901;
    if (!battle || !missingBundles.empty()) return;
    TrackStart();
    SoundManager::PlayAudio2D(kSoundStart);
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::StartBattle);
    if (!PopupIncreasePower::ShallAsk(curPower, suggestPower)) return RealStart();
    GUIManager::UIState()->UpdateIncreasePowerData(QUtil::GetString(kTextTooWeak), curPower, suggestPower);
    GUIManager::ShowView("Popup_IncreasePowerView");
}

void MissionInfoView::OnButtonForceStart() {
    SoundManager::PlayAudio2D(kSoundStart);
    TrackStart();
    RealStart();
}

void MissionInfoView::RealStart() {
    if (QSystem::instance()->missiontype() == MissionType::EventShortTime &&
        !EventShortTimeEnergyController::StartBattle())
        return GUIManager::ShowView("Popup_EST_EnergyView");
    keepmissiontype = true;  // the battle needs it, and this screen closes before
    ControlMapHelper::ShowBattleNotification();
    TrackingManager::SetFirstPlayData("load_into_mission", clock().now().ticks());
}

// --- Files that the battle lacks --------------------------------------------------------------------------

/// Those of all battles that are downloaded together.
void MissionInfoView::CheckIfBattleCDN() {
    QSystem& system = *QSystem::instance();
    ConfigManager& tables = ConfigManager::instance();
    const auto ranges = tables.configDownload();
    const auto range = ranges ? ranges->GetConfigDownloadByID(battle->battleInfoID) : nullptr;
    const int first = range ? range->BattleIDStart : battle->battleInfoID;
    const int last = range ? range->BattleIDEnd : battle->battleInfoID;
    missingBundles.clear();
    const auto add = [&](const std::string& bundle) {
        if (!bundle.empty() && !missingBundles.contains(bundle)) missingBundles.add(bundle);
    };
    for (int id = first; id <= last; ++id) {
        const Shared<BattleConfig> row = system.GetConfigByID(id, MissionType::Normal);
        if (!row) continue;
        List<std::string> cached;
        const auto waves = tables.GetConfigMission(row->SpawnV2);
        const bool isShown = id == battle->battleInfoID;
        for (const auto& bundle : system.GetRovivuBunldeNeedDownload(row, waves, cached, isShown))
            add(bundle);
        const auto place = tables.configPosition()->GetConfigByID(row->idPosition);
        if (!place || system.IsCachedScene(place->idScene)) continue;
        add(tables.ConfigLoadScene()->GetConfigBySceneID(place->idScene)->BundleName);
    }
    const bool isComplete = missingBundles.empty();
    download->setActive(!isComplete);
    startButton->object().setActive(isComplete);
    boosts->setActive(isComplete);
}

void MissionInfoView::OnDownloadClick() {
    QSystem::instance()->DownloadBundles(object(), missingBundles,
                                         [screen = Handle<MissionInfoView>(this)](bool isComplete) {
                                             if (screen) screen->OnDownloadEnded(isComplete);
                                         });
}

void MissionInfoView::OnDownloadEnded(bool isComplete) {
    constexpr int kTextFailed = 5230;
    if (!isComplete) return QSystem::instance()->ShowNotify(QUtil::GetString(kTextFailed));
    CheckIfBattleCDN();
    GUIManager::UIState()->MissionInfoData->ReadForPlay = missingBundles.empty();
}

void MissionInfoView::UpdateDownload() {
    if (!download->isActiveSelf()) return;
    const bool isRunning = QSystem::instance()->IsDownloadingBundles();
    downloadButton->object().setActive(!isRunning);
    downloadBar->object().setActive(isRunning);
    downloadBar->setValue(DownloadManager::ProgressOfBundles(missingBundles));
    downloadText->setText(isRunning ? DownloadManager::GetDownloadBundleDetail(missingBundles)
                                    : DownloadManager::GetTotalSize(missingBundles));
}

}  // namespace QProject
