/*
 * Presents a zombie on the loading screen and draws a line from a part of its body to a note about
 * a strong or weak point. Show picks the boss, or else a row of the battle or of the queue, and
 * Introduce waits for missing bundles before ShowRovivu builds the model. ShowPoint then sets
 * HintTarget, which late needs to draw the line. The queue is kept in the session, so the turns of
 * zombies and points go on from one battle to the next.
 */
#include "flow/loading/LoadInBattle.h"

#include <cmath>

#include "battle/hud/gauges/BossTexts.h"
#include "config/ConfigManager.h"
#include "config/loading/ConfigBeforeLoading.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/RovivuModel.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "flow/loading/ViewBoss.h"
#include "net/bundles/DownloadManager.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/pool/RovivuPreview.h"

namespace QProject {

namespace {

constexpr int kPoints = 6;

/// Who comes next. Drawn anew for each kind of mission.
struct Queue {
    std::optional<MissionType> kind;
    List<int> zombies;               ///< the front one is the next
    OrderedMap<int, int> nextPoint;  ///< of each zombie
    int indexQueue = 0;              ///< place of the last one that a battle brought
};

Queue& CurrentQueue() {
    Queue& queue = sessionState<Queue>();
    const MissionType kind = QSystem::instance()->missiontype();
    if (queue.kind == kind) return queue;
    // Another kind of mission starts with a fresh order and fresh points; just indexQueue is
    // carried over.
    queue = {.kind = kind, .zombies = {}, .nextPoint = {}, .indexQueue = queue.indexQueue};
    if (const auto table = ConfigManager::instance().ConfigBeforeLoading()) {
        for (const auto& row : table->records) queue.zombies.add(row->RovivuID);
    }
    sharedRandom().shuffle(queue.zombies);
    return queue;
}

Shared<BattleConfig> ChosenBattle() {
    SystemState& state = QSystem::instance()->state;
    // An id below 1 is raised to 1 in the shared state too, not just for this call.
    state.curBattleIDSelect = std::max(state.curBattleIDSelect, 1);
    return QSystem::instance()->GetConfigByID(state.curBattleIDSelect);
}

/// Few battles have one.
Shared<ConfigBeforeLoadingRecord> OwnRow(const Shared<BattleConfig>& battle) {
    const auto table = ConfigManager::instance().ConfigBeforeLoading();
    return table && battle ? table->GetConfigBeforeLoadingByID(battle->battleInfoID) : nullptr;
}

List<int> ZombiesOf(const BattleConfig& battle) {
    const bool isTower = QSystem::instance()->missiontype() == MissionType::Extreme;
    // Extreme missions are looked up in table 0, whatever SpawnV2 says.
    const auto table = ConfigManager::instance().GetConfigMission(isTower ? 0 : battle.SpawnV2);
    const auto rows = table ? table->GetAllConfigByMission(battle.missionID) : nullptr;
    List<int> zombies;
    if (rows) {
        for (const auto& row : *rows) zombies.add(row->IDRovivu);
    }
    return zombies;
}

}  // namespace

// --- The choice -------------------------------------------------------------------------------------------

Shared<ConfigBeforeLoadingRecord> LoadInBattle::GetConfigBeforeLoadingRecord() {
    const auto table = ConfigManager::instance().ConfigBeforeLoading();
    const Shared<BattleConfig> battle = ChosenBattle();
    if (!table || !battle) return nullptr;
    if (const auto own = OwnRow(battle)) return own;
    Queue& queue = CurrentQueue();
    if (queue.zombies.empty()) return nullptr;
    const List<int> brought = ZombiesOf(*battle);
    // Takes the first zombie in queue order that the battle brings: with a queue of 5, 3, 8 and a
    // battle with 8 and 3 this is place 1, zombie 3. If the battle brings none of them, the place
    // found last is used again, whichever zombie stands there by then.
    const int next = queue.zombies.findIndex([&](int id) { return brought.contains(id); });
    if (next >= 0) queue.indexQueue = next;
    return table->GetConfigBeforeLoadingByRovivuIDID(queue.zombies[queue.indexQueue]);
}

int LoadInBattle::Show() {
    // The target belongs to the model shown before; without this, late would go on drawing to it.
    HintTarget = nullptr;
    for (const Handle<SceneObject>& note : nodeStart) note->setActive(false);
    for (const Handle<Box>& part : {nodeDes, line0, line1}) part->object().setActive(false);
    const Shared<BattleConfig> battle = ChosenBattle();
    // A value other than 0 goes back to the caller, and this object isn't activated; 0 means that
    // this screen is used.
    if (const auto own = OwnRow(battle); own && own->UseConfigAfterLoading != 0)
        return own->UseConfigAfterLoading;
    object().setActive(true);

    const bool hasBoss = battle && battle->bossID != 0;
    viewBoss->object().setActive(hasBoss);
    rovivuName->object().setActive(!hasBoss);
    if (hasBoss) {
        if (const auto cover = TransitionManager::Instance())
            cover->SetupDefaultFadingTexture(nullptr, false);
        viewBoss->Init(*battle);
        // A boss comes without a row, so it is shown without a note or a line.
        Introduce(battle->bossID, nullptr);
        return 0;
    }
    const Shared<ConfigBeforeLoadingRecord> row = GetConfigBeforeLoadingRecord();
    Introduce(row ? row->RovivuID : 0, row);
    return 0;
}

// --- Files that didn't ship with the game -----------------------------------------------------------------

namespace {

List<std::string> BundlesOf(const RovivuRecord& zombie) {
    const auto model = RovivuModel(zombie.rovivuType);
    List<std::string> names;
    if (!zombie.EquipmentIDs.empty()) names.add("RovivuEquipment_New");
    // A model in the raid boss table needs that bundle in place of its own and the animator's.
    if (const char* raid = QDefine::CDN_ROVIVU_RAIDBOSS.find(model)) {
        names.add(raid);
    } else if (!zombie.bundleName.empty()) {
        names.addRange(List<std::string>{zombie.bundleName, std::string(RovivuNormalNew::AnimatorBundle)});
    }
    names.removeWhere([](const std::string& name) { return !DownloadManager::IsBundleValid(name); });
    return names;
}

}  // namespace

void LoadInBattle::Introduce(int id, const Shared<ConfigBeforeLoadingRecord>& row) {
    const Shared<RovivuRecord> zombie = QSystem::instance()->GetConfigRovivu()->GetRovivuRecord(id);
    rovivuName->setText(zombie ? BossTexts::Name(*zombie) : "");
    // The old model and a wait that still runs have to go first, or the wait would later show its
    // zombie over the new one. An unknown id therefore leaves the picture and the name empty.
    destroy(model);
    waiting.stop();
    if (!zombie) return;
    listBundleNeed = BundlesOf(*zombie);
    if (listBundleNeed.empty()) return ShowRovivu(*zombie, row);
    waiting = start(IntroduceWhenThere(zombie, row));
}

// Both parameters are taken by value: the routine sleeps past the end of Introduce, whose local
// zombie a reference would outlive.
Routine LoadInBattle::IntroduceWhenThere(Shared<RovivuRecord> zombie, Shared<ConfigBeforeLoadingRecord> row) {
    // All downloads start before the first wait, so that none has to wait for another to finish.
    for (const std::string& name : listBundleNeed) DownloadManager::StartDownload(name);
    // The loop runs over a copy, so name stays valid during a wait even if the member list is
    // replaced.
    for (const std::string& name : List(listBundleNeed)) {
        const std::function<bool()> isThere = [&name] { return bool(DownloadManager::GetWWW(name)); };
        co_await until(isThere);
    }
    ShowRovivu(*zombie, row);
}

// --- What is seen -----------------------------------------------------------------------------------------

void LoadInBattle::ShowRovivu(const RovivuRecord& zombie, const Shared<ConfigBeforeLoadingRecord>& row) {
    model = RovivuPreview::Show(*picture, zombie);
    if (row) ShowPoint(*row);
}

/// From the second round on, each round begins with the second point.
void LoadInBattle::ShowPoint(const ConfigBeforeLoadingRecord& row) {
    OrderedMap<int, int>& points = CurrentQueue().nextPoint;
    int point = points.get(row.RovivuID);
    // The search starts at the stored point: if that is 3, and 3 and 4 aren't available, it ends
    // at 5. The limit on the tries ends it for a row without any point, and the check below then
    // leaves before the queue is changed.
    for (int tries = 0; tries < kPoints && !row.IndexAvaliable(point); ++tries) point = (point + 1) % kPoints;
    if (!row.IndexAvaliable(point)) return;
    points.set(row.RovivuID, point + 1);
    List<int>& queue = CurrentQueue().zombies;
    // A zombie that had its turn goes to the end. One that isn't in the queue, as a battle's own
    // row may name, isn't added.
    if (queue.remove(row.RovivuID)) queue.add(row.RovivuID);

    const bool isStrong = point % 2 == 0;
    // The same index is used for all four lists, so the other three must be at least as long as
    // nodeStart.
    leftRight = std::clamp(row.GetLeftOrRightByIndex(point), 0, nodeStart.size() - 1);
    nodeStart[leftRight]->setActive(true);
    StrongPoints[leftRight]->setActive(isStrong);
    WeakPoints[leftRight]->setActive(!isStrong);
    Description[leftRight]->setText(QUtil::GetString(row.GetKeyResourceStringByIndex(point)));
    // If the model has no such part, the note stays without a line.
    if (model) HintTarget = model->findDeep(row.GetRovivuBoneNameByIndex(point));
}

/// The line leads from the body part to an elbow, and straight on to the note.
void LoadInBattle::late() {
    constexpr float kElbow = 0.3f;  // of the way, seen from the note
    for (const Handle<Box>& part : {nodeDes, line0, line1}) part->object().setActive(bool(HintTarget));
    if (!HintTarget) return;
    const Vector3 note = nodeStart[leftRight]->localPosition();
    const Vector3 end = picture->PlaceIn(object(), HintTarget->position());
    // For a note at (100, 50) and a body part at (200, 10) the elbow is at (130, 50): line0 slants
    // from the part to it, and line1 runs level to the note.
    const Vector3 elbow = {note.x + (end.x - note.x) * kElbow, note.y, 0};
    nodeDes->object().setLocalPosition(end);
    ModelPicture::PlaceLine(*line0, end, elbow);
    ModelPicture::PlaceLine(*line1, elbow, note);
}

DESCRIBE(LoadInBattle, Component) {
    FIELDS(picture, rovivuName, viewBoss, nodeStart, StrongPoints, WeakPoints, Description, nodeDes, line0,
           line1);
}

}  // namespace QProject
