#pragma once

#include <string>

#include "core/Game.h"
#include "core/assets/ObjectToPool.h"
#include "engine/math/Vector2.h"
#include "engine/tween/Tween.h"

namespace engine {
class Button;
class Image;
class Label;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class NotificationDot;
enum class MissionType : std::int32_t;

/// What a point of the world map shows, and what it opens.
struct MapPoint {
    std::string funcName;  ///< the feature as the table of icons has it: "Battle", "Shop", "Quest" ...
    std::string iconName;
    std::string nameMap;  ///< "BOSS" for a boss; others may have a name of their own, missions have none
    int idMark = 0;       ///< place on the map
    Handle<Component> scriptToInvoke;  ///< the map; a click calls its operation of the feature's name
    std::string strMission;            ///< the mission's number
    int difficultInfo = 0;             ///< 1 easy to 5 deadly
    MissionType type{};
    std::string special_mission;  ///< row in the table of special missions
    int special_mission_y = 0;    ///< where its badge stands
};

/// A point of the world map: a mission, or the way to a feature. The map takes them from the pool
/// "WorldMapIconItem" and calls `SetUp`; those that stand in the map's template are told the same way.
class ControlPointMap2DCtrl : public ObjectToPool {
public:
    // Set in the template.
    std::string funcName;
    int MissionInfoId = 0;  ///< the battle, for missions
    Handle<Image> pic, halo;
    Handle<Image> iconspecialmission;
    Handle<SceneObject> goPylonMission;  ///< marks missions of the towers
    Handle<Label> txtMission;
    Handle<Label> txtPowerInfo;  ///< the power that a mission asks for, and how much of it the player has
    Handle<Label> numR;          ///< "Sale" and the like; it pulses
    Handle<NotificationDot> notifier, blueNotifier, adsNotifier;
    Handle<SceneObject> WaitingObj;      ///< turns while something is on its way
    Handle<SceneObject> goNoServerTime;  ///< shown while its countdown lacks the time
    Handle<Button> button;
    Handle<ParticleSystem> effAppear, effDone;  ///< of a new mission and of a won one; features have none
    Vector2 _defaultIconSize = {120, 120}, _defaultBossIconSize = {120, 120}, _safeAreaIconSize = {75, 75};

    int idMark = 0;
    MissionType missiontype{};
    Handle<Component> scriptToInvoke;

    void SetUp(const MapPoint& point);
    void OnClick();
    void PlayAppearEffect();  ///< of a new mission
    void PlayDoneEffect();    ///< of a won one; it is gone afterwards
    void ActiveWaitingObj(bool reqActive);
    void UpdateDownloadingMissionStatus();  ///< of the older modes: their scene may have come meanwhile
    static std::string FormatRemainTimeString(int hours, int minutes, int seconds);  ///< "01 : 30 : 05"
    void DetectNotificationShow();  ///< the badges and the text of its feature

    // The files of a feature, for the statistics. Others than cards, raid and tower aren't told.
    static void TrackDownloadStart(std::string_view function);
    static void HandleDownloadDone(std::string_view function, const List<std::string>& bundles);

    void started() override;
    void enabled() override;
    void destroyed() override;

private:
    void ShowIcon(const MapPoint& point);
    void ShowLabel();
    void ShowPower();
    void OfferDownload();
    void AddFlows();
    void SetUpBadges();
    void Listen(bool listens);

    Tween pulse, turning;
};

}  // namespace QProject
