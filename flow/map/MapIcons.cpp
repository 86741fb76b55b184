// The missions and features on the world map, and its zoom.

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigPosition.h"
#include "core/GameDirector.h"
#include "core/assets/AssetManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Queries.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "flow/map/CityMap.h"
#include "flow/map/ControlMapDragCtrl.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/MissionSign.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/AchievementV2Manager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeInMapController.h"
#include "meta/supply/SupplyBox.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

// Limits both how many open missions are listed and how many of them get an icon.
constexpr int kMostMissions = 3;
constexpr std::string_view kPool = "WorldMapIconItem";

/// The row of the icon table for a difficulty from 1 to 5; 0 for another.
int IconOfDifficulty(int difficulty) {
    // The difficulty is the index, so the empty first entry keeps place 0 unused: 2 gives "M",
    // while 0 and 6 are unknown and give 0.
    constexpr std::array<std::string_view, 6> kTypes = {"", "E", "M", "H", "HL", "NM"};
    const bool isKnown = difficulty > 0 && difficulty < int(kTypes.size());
    return isKnown
               ? ConfigManager::instance().configIconOnMapUI()->GetRandomID(kTypes[std::size_t(difficulty)])
               : 0;
}

/// These stand complete in the template of the map.
bool IsInTemplate(std::string_view function) {
    // The list works both ways: `InitTemplatePoints` takes just these, and `AddDefaultIconOnMap`
    // leaves them out, so a feature doesn't get two points. A new name here needs its point in the
    // template.
    constexpr std::array<std::string_view, 6> kFunctions = {"Buff",     "CardSystem",      "TowerMode",
                                                            "RaidBoss", "Battle_FarmMode", "EventRank"};
    return std::ranges::find(kFunctions, function) != kFunctions.end();
}

// An icon type that isn't known here counts as `Normal`.
MissionType ModeOf(const IconOnMapUIConfig& icon) {
    if (icon.type == "RB_QV2") return MissionType::RaidBoss_QV2;
    return icon.type == "FM" ? MissionType::FarmMode : MissionType::Normal;
}

// Null if there is no asset manager, the pool gives nothing, or the pooled object has no such
// component. The callers check for it and leave the icon out.
Handle<ControlPointMap2DCtrl> NewPoint(const Handle<SceneObject>& slot) {
    const Handle<AssetManager> pools = GameDirector::Instance()->_assetManager;
    const Handle<ObjectToPool> made = pools ? pools->GetPoolObject(std::string(kPool), slot) : nullptr;
    return made ? made->object().component<ControlPointMap2DCtrl>() : nullptr;
}

}  // namespace

// Rebuilds the points of the map; the order matters. The list of missions is made before their
// icons, the fixed features take their places before the missions look for free slots, and the
// event gets `mapPoints` once all are in. Clearing the flag lets the hand appear again.
void ControlMapView::Refresh() {
    showHandTutorialDone = false;
    if (system->missiontype() == MissionType::FarmMode) system->SetMissiontype(MissionType::Normal);
    InitDataMission(kMostMissions);
    InitIconDefault();  // first, for their places are fixed
    InitIconMission();
    ShowWins();
    if (const auto event = EventShortTimeInMapController::Instance()) event->Init(mapPoints);
    BoxGachaManager::CheckUpgradeLevelOldUser();
}

// --- Missions ---------------------------------------------------------------------------------------------

/// The first ones that the player has not won.
void ControlMapView::InitDataMission(int count) {
    OrderedMap<int, MisssionInfo>& missions = system->userData.DicMission();
    const List<int> battles = system->userData.BattleCompletedVal().GetBattlesUnCompleted(count);
    missions.clear();
    for (const int battle : battles) {
        const Shared<BattleConfig> row = system->missions.GetMainMissionBattleConfigById(battle);
        // The key is the current size, so skipping a battle without a row leaves no gap: 7, 8 and
        // 9 without a row for 8 become 0 for 7 and 1 for 9. `InitIconMission` compares these keys
        // with the number of icons to show.
        if (!row) continue;
        const auto icon = std::uint8_t(IconOfDifficulty(row->difficultInfo));
        missions.set(missions.size(), {battle, icon, row->idPosition});
    }
}

// Replaces the mission icons by new ones from `DicMission`, which `InitDataMission` must have
// filled. The icon of a mission just won outlives this for its farewell, and a newly listed
// mission comes in with an effect.
void ControlMapView::InitIconMission() {
    UserData& user = system->userData;
    // Taking the number resets it, so a win is celebrated once, however often the map is rebuilt.
    const int won = std::exchange(lastWinMission, 0);
    for (const Point& icon : listGoIconMission) {
        if (!icon) continue;
        // The won icon is spared here and destroyed later by `SayGoodbye`. Until then it fills its
        // slot, so no new mission is laid on top of it.
        if (won != 0 && icon->MissionInfoId == won) {
            lastWinMissionIcon = icon;
        } else {
            destroy(icon->object());
        }
    }
    listGoIconMission.clear();
    addAutoNodeTuto = false;
    // Points destroyed above would otherwise stay as dead handles. The features and the icon of
    // the won mission are still alive and remain.
    mapPoints.removeWhere([](const Point& point) { return !point; });

    // The later check wins. If `unlock2MissionAt` were 5 and `unlock3MissionAt` 10, a player at 7
    // would see two icons, one at 3 a single one, and so would anybody in the event's city.
    int shown = kMostMissions;
    if (user.HighestMissionWonId() < unlock3MissionAt) shown = 2;
    if (user.HighestMissionWonId() < unlock2MissionAt || EventShortTimeController::IsInSpecialSpace())
        shown = 1;

    OrderedMap<int, MisssionInfo>& missions = user.DicMission();
    List<int> listed;
    int newMission = 0;
    for (const int index : missions.keys()) {
        const MisssionInfo mission = missions.at(index);
        // It is noted before the limit is checked, so a mission that is listed but not yet shown
        // keeps its remembered slot through the cleaning below.
        listed.add(mission.battleInfoID);
        if (index >= shown) continue;
        // A mission that can't be placed leaves both the list and the remembered slots.
        if (!AddMissionIconOnMap(mission, MissionType::Normal)) {
            missions.remove(index);
            user.DicMissionPos().remove(mission.battleInfoID);
        } else if (!listMissionOnMap.contains(mission.battleInfoID)) {
            listMissionOnMap.add(mission.battleInfoID);
            // One number is kept, so of several new missions the last is welcomed and the others
            // simply stand there. On the first build all would be new, hence the flag.
            if (!firstTimeInitMissionIcon) newMission = mission.battleInfoID;
        }
    }
    // Slots of missions that are no longer listed are forgotten before the rest is saved.
    for (const int battle : user.DicMissionPos().keys()) {
        if (!listed.contains(battle)) user.DicMissionPos().remove(battle);
    }
    system->SaveDicMissionPos();

    listMissionOnMap.remove(won);
    if (won != 0) SayGoodbye(won);
    if (newMission != 0) Welcome(newMission);
    constexpr float kSecondsOfChange = 2.6f;  // until the last one has landed
    // `UpdateHand` waits for this moment. It covers the farewell of 1.5 seconds and the welcome
    // that starts after 2.
    if (won != 0 || newMission != 0) iconsStandFrom = clock().realTime() + kSecondsOfChange;
    firstTimeInitMissionIcon = false;
}

/// The icon of a mission that was won grows and bursts.
void ControlMapView::SayGoodbye(int battle) {
    constexpr float kSecondsToEffect = 0.5f;
    constexpr float kSecondsToNext = 1.05f;
    constexpr float kSecondsToEnd = 1.5f;
    log::info(format("Won mission on the map: {0}", battle));
    // The flag and its timer are set before the icon is checked, so the wait also ends if there is
    // no icon to say goodbye to.
    waitForInitIcon = true;
    callAfter(Handle<Object>(this), kSecondsToNext, [this] { waitForInitIcon = false; });
    if (!lastWinMissionIcon) return;
    // The handle is captured by value, since `lastWinMissionIcon` may name another icon by then.
    // The icon itself may also be gone, so it is checked again when the time comes.
    callAfter(Handle<Object>(this), kSecondsToEffect, [icon = lastWinMissionIcon] {
        if (icon) icon->PlayDoneEffect();
    });
    callAfter(Handle<Object>(this), kSecondsToEnd, [icon = lastWinMissionIcon] {
        if (icon) destroy(icon->object());  // its slot is free again
    });
}

void ControlMapView::Welcome(int battle) {
    constexpr float kSeconds = 2;
    const Point icon = GetIconMissionOnMap(battle);
    if (!icon) return;
    // It is in its slot already but hidden, and comes up after 2 seconds, when the won icon has
    // been gone for half a second.
    icon->object().setActive(false);
    callAfter(Handle<Object>(this), kSeconds, [icon] {
        if (!icon) return;
        icon->object().setActive(true);
        icon->PlayAppearEffect();
    });
}

// Places one mission and registers its point. False means that nothing was added, because a row of
// the tables, a slot or a pooled object was lacking; the caller then drops the mission.
bool ControlMapView::AddMissionIconOnMap(const MisssionInfo& mission, MissionType type) {
    constexpr float kScale = 1.6f;
    constexpr int kBossName = 10;
    const Shared<BattleConfig> battle = system->GetConfigByID(mission.battleInfoID, MissionType::Normal);
    const auto icon = ConfigManager::instance().configIconOnMapUI()->GetConfigByID(mission.iconID);
    const auto place = ConfigManager::instance().configPosition()->GetConfigByID(mission.idPosition);
    // The slot is asked for last, because `SlotOf` also remembers its choice, and a mission
    // without its rows must not claim one.
    const Handle<SceneObject> slot = battle && icon && place ? SlotOf(mission.battleInfoID) : nullptr;
    const Point point = slot ? NewPoint(slot) : nullptr;
    if (!point) return false;

    point->object().setLocalScale({kScale, kScale, 1});
    MapPoint shown;
    shown.funcName = icon->funcAction;
    // A `biasReward` of 1 keeps the picture of the icon table; another value shows the bonus
    // picture and is reported as a bonus mission further down.
    shown.iconName = battle->biasReward == 1 ? icon->iconName : "IconBattleBonus";
    if (system->queries.IsWaveBasedBossMission(battle)) shown.nameMap = QUtil::GetString(kBossName);
    shown.idMark = mission.idPosition;
    shown.scriptToInvoke = this;
    shown.strMission = toText(mission.battleInfoID);
    shown.difficultInfo = battle->difficultInfo;
    // In the event's city the point carries the event's type whatever was passed in. The check
    // before the achievements still goes by the parameter.
    shown.type = EventShortTimeController::IsInSpecialSpace() ? MissionType::EventShortTime : type;
    shown.special_mission = battle->type;
    shown.special_mission_y = place->specialMissionPosY;
    // The point is told everything before the sign and the tutorial nodes are added, as
    // `AddTutorialNodes` reads its `MissionInfoId` and `pic`.
    point->SetUp(shown);
    if (const auto sign = point->object().component<MissionSign>())
        sign->Show(*battle, system->userData.GetRetryCount(mission.battleInfoID) == 0);
    AddTutorialNodes(point, battle->bossID != 0);
    listGoIconMission.add(point);
    mapPoints.add(point);
    if (type != MissionType::Normal) return true;
    constexpr int kWithBonus = 1000;
    AchievementV2Manager::CheckUnlock(Achievement2UnlockCond::WorldMap, place->idScene, 0);
    if (battle->biasReward != 1)
        AchievementV2Manager::CheckUnlock(Achievement2UnlockCond::MissionTypeOnWM, kWithBonus, 0);
    return true;
}

void ControlMapView::AddTutorialNodes(const Point& point, bool hasBoss) {
    constexpr int kMissionControl = 21;
    const bool isSecond = point->MissionInfoId == QV2TutorialController::tutorial_Mission2;
    if (point->pic && (isSecond || point->MissionInfoId == QV2TutorialController::tutorial_Mission3)) {
        const Handle<QV2TutorialNode> node = QV2TutorialNode::On(point->pic->object());
        node->nodeType = isSecond ? TutorialNodeType::Mission2 : TutorialNodeType::Mission3;
        node->offsetMaskPosition = {0, -8, 0};
        node->offsetMaskSize = {130, 90};
        node->offsetBorder = {85, 70};
        node->Init();
    }
    // The conditions stand in this order on purpose: the flag is set just when the others hold, so
    // a boss doesn't use up the node and the first mission without one gets it. `InitIconMission`
    // clears the flag for the next set of icons.
    if (!hasBoss && !QTutorialManager::IsFirstTableOver() && !std::exchange(addAutoNodeTuto, true))
        TutorialNode::Attach(point->object(), kMissionControl);
}

/// A mission keeps its slot for as long as it is listed. A new one gets the slot of its place in the city, or
/// the nearest free one where neither covers another mission; if there is none, any free one, and nothing
/// when all are taken.
Handle<SceneObject> ControlMapView::SlotOf(int battle) {
    constexpr Vector2 kPointWithSign = {262, 229};
    if (!obListPos) return nullptr;
    OrderedMap<int, int>& slots = system->userData.DicMissionPos();
    const auto isFree = [&](int index) {
        // A slot is free when its index exists and nothing hangs below it. The index may come from
        // saved data, so the range is checked too.
        return index >= 0 && index < obListPos->childCount() && obListPos->child(index)->childCount() == 0;
    };
    // A remembered slot that is taken or no longer exists is ignored, and the choice below
    // replaces it.
    if (const int* kept = slots.find(battle); kept && isFree(*kept)) return obListPos->child(*kept);

    const auto wayTo = [&](int index, const Handle<SceneObject>& other) {
        return other->localPosition() - obListPos->child(index)->localPosition();
    };
    const auto coversOthers = [&](int index) {
        // The slots are compared, not the icons. Both distances must be too small: 200 across and
        // 100 up is a cover, 300 across and 100 up is not, since 300 exceeds 262.
        return listGoIconMission.findIndex([&](const Point& other) {
            const Vector3 way = wayTo(index, other->object().parent());
            return std::abs(way.x) < kPointWithSign.x && std::abs(way.y) < kPointWithSign.y;
        }) >= 0;
    };
    const Handle<SceneObject> place = PlaceOf(battle);
    int chosen = -1;
    const auto isBetter = [&](int index) {
        // The first free slot is accepted as a start. After that a slot that covers nobody beats
        // one that does, whatever the distance; between two of the same kind the one nearer to the
        // mission's place wins. Without a place the earlier one stays.
        if (chosen < 0 || coversOthers(chosen) != coversOthers(index))
            return chosen < 0 || !coversOthers(index);
        return place && wayTo(index, place).length() < wayTo(chosen, place).length();
    };
    for (int i = 0; i < obListPos->childCount(); ++i) {
        if (isFree(i) && isBetter(i)) chosen = i;
    }
    if (chosen < 0) return nullptr;
    // The choice is remembered, so the mission finds the same slot at the next rebuild.
    // `InitIconMission` saves it.
    slots.set(battle, chosen);
    return obListPos->child(chosen);
}

/// Where its scene lies in the city; none for a battle without one.
Handle<SceneObject> ControlMapView::PlaceOf(int battle) const {
    const Shared<BattleConfig> row = system->GetConfigByID(battle, MissionType::Normal);
    const auto place =
        row ? ConfigManager::instance().configPosition()->GetConfigByID(row->idPosition) : nullptr;
    // The slots are found by name, which is the text of `Pos`.
    return place && obListPos ? obListPos->find(toText(place->Pos)) : nullptr;
}

/// The city keeps the light and the traces of the last ones.
void ControlMapView::ShowWins() {
    constexpr int kKept = 60;
    if (!city) return;
    const BattleCompleted& won = system->userData.BattleCompletedVal();
    List<Vector2> places;
    // With 100 as the highest win it looks at 41 to 100, which is 60 battles; with 20 the start is
    // held at 1. Numbers in between that weren't won, or have no place, are left out.
    for (int battle = std::max(1, won.Max() - kKept + 1); battle <= won.Max(); ++battle) {
        const Handle<SceneObject> place = won.Contains(battle) ? PlaceOf(battle) : nullptr;
        if (place) places.add({place->localPosition().x, place->localPosition().y});
    }
    city->ShowWins(std::move(places));
}

// --- Features ---------------------------------------------------------------------------------------------

void ControlMapView::InitTemplatePoints() {
    const auto icons = ConfigManager::instance().configIconOnMapUI();
    // Inactive points are included, since a feature may be hidden until it opens, as `UpdateMap`
    // does with "Buff".
    for (const Point& point : object().componentsBelow<ControlPointMap2DCtrl>(Include::Inactive)) {
        if (!IsInTemplate(point->funcName)) continue;
        MapPoint shown;
        shown.funcName = point->funcName;
        shown.scriptToInvoke = this;
        // A feature without a row in the icon table is still set up, with no icon name and the
        // default type.
        if (const auto icon = icons->FirstWith(&IconOnMapUIConfig::funcAction, point->funcName)) {
            shown.iconName = icon->iconName;
            shown.type = ModeOf(*icon);
        }
        point->SetUp(shown);
        mapPoints.add(point);
    }
}

void ControlMapView::InitIconDefault() {
    for (const Shared<DefaultIconConfig>& row : ConfigManager::instance().configDefaultIcon()->GetAllConfig())
        AddDefaultIconOnMap(*row);
}

/// The template may have a point of its own look in the slot.
void ControlMapView::AddDefaultIconOnMap(const DefaultIconConfig& row) {
    constexpr float kScale = 1.8f;
    constexpr std::array<std::string_view, 6> kGone = {"RB", "PP", "S", "C", "SN", "AR"};
    const auto icon = ConfigManager::instance().configIconOnMapUI()->GetConfigByID(row.iconID);
    const auto place = ConfigManager::instance().configPosition()->GetConfigByID(row.idPosition);
    // Rows with one of the types in `kGone` get no point even if the table still lists them.
    const bool isShown =
        icon && std::ranges::find(kGone, icon->type) == kGone.end() && !IsInTemplate(icon->funcAction);
    if (!isShown || !place) return;
    // The fixed slots have precedence; the slots of the missions are searched when the name isn't
    // found there.
    Handle<SceneObject> slot = fixedSlots ? fixedSlots->find(toText(place->Pos)) : nullptr;
    if (!slot && obListPos) slot = obListPos->find(toText(place->Pos));
    if (!slot) return;

    // This also finds the point that an earlier `Refresh` put here, so rebuilding doesn't stack
    // points. Just a newly made one is scaled; one from the template keeps its own size.
    Point point = slot->componentBelow<ControlPointMap2DCtrl>(Include::Inactive);
    if (!point) {
        point = NewPoint(slot);
        if (!point) return;
        point->object().setLocalScale({kScale, kScale, 1});
    }
    MapPoint shown;
    shown.funcName = icon->funcAction;
    shown.iconName = icon->iconName;
    shown.nameMap = QUtil::GetString(row.nameMapID);
    shown.scriptToInvoke = this;
    shown.type = ModeOf(*icon);
    point->SetUp(shown);
    // A reused point may be in the list from the last time, and must not be there twice.
    if (!mapPoints.contains(point)) mapPoints.add(point);
}

ControlMapView::Point ControlMapView::GetIconMissionOnMap(int battleid) const {
    const Point* found =
        listGoIconMission.find([&](const Point& icon) { return icon && icon->MissionInfoId == battleid; });
    return found ? *found : nullptr;
}

// Returns the first point with that name, or null. Missions may share a name, so it suits
// features, which have one point.
ControlMapView::Point ControlMapView::PointOf(std::string_view function) const {
    const Point* found =
        mapPoints.find([&](const Point& point) { return point && point->funcName == function; });
    return found ? *found : nullptr;
}

void ControlMapView::CheatMission(int mission) {
    if (mission < 2) return log::error("Invalid mission");
    UserData& user = system->userData;
    user.HighestMissionWonId() = mission;
    user.BattleCompletedVal().Init({1, mission});
    user.DicMission().clear();
    user.BackupList().clear();
    // The cleared mission list is filled again by `Refresh` before the game is saved, so the save
    // holds the missions that follow the new win.
    Refresh();
    system->SaveGameLocal();
}

void ControlMapView::TestInitIconMission() {
    // Without the remembered slots all missions choose their places anew.
    system->userData.DicMissionPos().clear();
    InitIconMission();
}

// --- Zoom and drag ----------------------------------------------------------------------------------------

/// At a zoom of 1 the map just covers the screen.
void ControlMapView::PreRender() {
    constexpr float kSmallest = 0.75f, kLargest = 2;
    if (!map || !map->box() || !object().box()) return;
    const Vector2 view = object().box()->size(), size = map->box()->size();
    // A size of 0, as before a layout, would end in a division by zero below.
    if (view.x <= 0 || view.y <= 0 || size.x <= 0 || size.y <= 0) return;
    const float cover = std::min(size.x / view.x, size.y / view.y);
    const float scale = std::clamp(1 / (currentMapScale * cover), kSmallest, kLargest);
    map->setLocalScale(Vector3::one() * scale);
    dragLimit = (size * scale - view) * 0.5f;
}

void ControlMapView::OnMapScale(float delta) {
    currentMapScale = std::clamp(currentMapScale + delta, mapScaleMin, mapScaleMax);
    PreRender();
    // An empty drag moves nothing by itself, but brings the map back inside the limits that
    // `PreRender` has just changed.
    OnMapDrag({});
}

/// Popups have lists of their own to scroll.
void ControlMapView::OnPinch(float delta) {
    if (GuiManager::CheckOnWorldMap()) OnMapScale(delta);
}

void ControlMapView::OnMapDrag(Vector2 delta) {
    if (QV2TutorialController::IsRunning() || QuickTutorial::IsPlayingHere() || !root) return;
    // The smallest scale can leave the map narrower than the view, which makes the limit negative.
    // `std::clamp` needs its lower bound not to exceed the upper one, hence the absolute values.
    const float x = std::abs(dragLimit.x), y = std::abs(dragLimit.y);
    const Vector2 place = root->box()->anchoredPosition() + delta;
    root->box()->setAnchoredPosition({std::clamp(place.x, -x, x), std::clamp(place.y, -y, y)});
}

void ControlMapView::UpdateMap() {
    constexpr float kStep = 0.005f;
    // While nobody is zooming, the map eases back from the ends of its range by this step a call.
    // With a minimum of 0.5 and an offset of 0.1, a zoom of 0.52 climbs by 0.005 at a time until
    // it is about 0.6.
    if (dragCtrl && !dragCtrl->IsScale) {
        if (currentMapScale < mapScaleMin + mapScaleOffset) {
            OnMapScale(kStep);
        } else if (currentMapScale > mapScaleMax - mapScaleOffset) {
            OnMapScale(-kStep);
        }
    }
    CountBoosterRemainTime();
    const Point supplyBox = PointOf("Buff");
    if (!supplyBox) return;
    const bool isOpen =
        EventShortTimeController::IsInSpecialSpace() ||
        system->userData.HighestMissionWonId() >= ControlMapHelper::GetMissionUnlockByFunctionName("Buff");
    // The flag follows `isOpen`, so the count rises when the box opens and not on every call while
    // it stays open.
    if (isOpen && !hasCountedSupplyBox) system->userData.supplyBox_Count_PerDay += 1;
    hasCountedSupplyBox = isOpen;
    // The box is refreshed just when it is about to appear; this must be asked before `setActive`
    // below changes the answer.
    if (isOpen && !supplyBox->object().isActiveSelf()) SupplyBox::Refresh();
    supplyBox->object().setActive(isOpen);
}

void ControlMapView::CountBoosterRemainTime() {
    BoosterManager& boosters = system->userData.BoosterManager;
    bool hasEnded = false;
    for (auto& [kind, booster] : boosters.DicBooster()) {
        // A booster without a time doesn't run out, and one whose time is exactly now still
        // counts.
        if (!booster.TimeDisappear || ServerConfigManager::Now() <= *booster.TimeDisappear) continue;
        booster.RemainItems = 0;
        // Without its time the booster is passed over in later calls, so it ends once.
        booster.TimeDisappear.reset();
        hasEnded = true;
    }
    // This runs with every `UpdateMap`, so saving and refreshing are left to the calls in which
    // something has ended.
    if (!hasEnded) return;
    boosters.Save();
    SupplyBox::Refresh();
}

}  // namespace QProject
