#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/Game.h"
#include "core/definitions/ESTForm.h"
#include "data/Stored.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedSet.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"

namespace engine {
class Bundle;
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace Wrenkit::UI {
enum class ViewLayerType : std::int32_t;
}

namespace QProject {

class EventShortTimeIconController;
class EventShortTimeUIIntroduceController;
struct QueryEventResponse;

/// Runs the short-time event, which has a world map and an economy of its own: its special space. It lives
/// for the whole run, and learns from the server which event there is.
///
/// Schedule.cpp finds the event and its bundles, States.cpp leads through its life, SpecialSpace.cpp takes
/// the player in and out, EventData.cpp holds what the event stores.
class EventShortTimeController : public Component {
public:
    enum class MyState : std::int32_t {
        None = 0,  ///< no event, or not for this player yet
        DownloadFirstBundle = 1,
        CheckingEvent = 2,
        WaitingDownloadBundle = 3,
        InNormalSpaceEvent = 4,  ///< the event runs, and the player is in the normal game
        ShowIntroduce = 5,
        InSpecialSpaceEvent = 6,
        CollectReward = 7,
        EndEvent = 8,
        WatingToNextEvent = 9,
        WaitingEventLocal = 10
    };

    static Handle<EventShortTimeController> Instance();

    // --- The two spaces -----------------------------------------------------------------------------------

    /// The whole game asks this at every access of a value that both spaces have.
    static bool IsInSpecialSpace();
    /// While set, everything goes to the normal space whatever the event does.
    static bool& ForceNormalSpace();
    bool InSpecialSpace() const { return CurMyState == MyState::InSpecialSpaceEvent; }  ///< forced or not
    static Event<>& OnStateChanged();  ///< the player has changed the space

    /// Of the products that are sold in the special space only.
    static constexpr std::string_view kProductEnding = ".est";

    // --- The event ----------------------------------------------------------------------------------------

    MyState CurMyState = MyState::None;
    ConfigEventShortTimeFirstRecord CurEvent;
    std::int64_t Remainingtime = 0;  ///< seconds to its end; while it is still to come, to its start

    int EventForm() const { return CurEvent.EventForm; }
    static const List<ConfigEventShortTimeFirstRecord>& LocalEventNewUser();  ///< events of the game's own
    static bool IsLocal(const ConfigEventShortTimeFirstRecord& event);
    static bool HasLocalEvent();  ///< the player shall get those
    static void SetHasLocalEvent(bool value);

    /// Nothing happens in the present state; else the state's entry action runs, and the icon follows.
    void SetMyState(MyState state);
    void OnEventIconClick();
    void OnBtnExploreClick();         ///< of the introduction
    void OnBtnCloseIntroduceClick();  ///< of the introduction
    void OnCloseEventFirstShow();     ///< of the panel that greets the player in the special space
    void OnEndCollectRewards();       ///< the last reward was collected: the event is over
    static bool IsHaveBackkey();      ///< the back key is the event's own business
    void OnBackUGUI(Wrenkit::UI::ViewLayerType layer);
    void TransferIcon();
    void BackToWorldMap();
    Routine CoroutineBackToWorldMap();
    void OnCheatTime();  ///< a developer has moved the clock

    // --- What the player has reached (EventData.cpp) ------------------------------------------------------

    int EventCollected() const { return eventCollected; }  ///< milestones whose reward was collected
    void SetEventCollected(int value);                     ///< saved at once, as is the next
    bool CollectRewardLeaderboard() const { return collectRewardLeaderboard; }
    void SetCollectRewardLeaderboard(bool value);
    static void SaveData();
    void ClearDataEvent();  ///< the event leaves nothing behind

    /// Bosses, tokens or missions, as the event's form has it; compare with `MissionFinished` of a milestone.
    int GetMilestoneCount() const;
    std::string GetMilestoneText() const;  ///< a format
    std::string GetMissionCompleteText() const;
    std::string GetMilestoneViewDes() const;
    bool HaveFreeSpinFeature() const { return EventForm() == ESTForm::FreeSpins; }
    bool SpinAvailable() const;  ///< the player can pay for the event's wheel or machine now
    static std::string GetTokenBoosterDesString();

    // Rewards of cards grow with the box level: that at the event's beginning, or the present one.
    static int GetMilestoneRewardMultipliedCardCount(int cards);
    static int GetSpinnerMultipliedCardCount(int cards);
    static int StartEventPlayerGachaLevel();
    static void SetStartEventPlayerGachaLevel(int value);
    static bool StartEventPlayerGachaLevelInited();
    static void SetStartEventPlayerGachaLevelInited(bool value);

    // --- Pictures and objects of its own; none while its bundles are missing ------------------------------

    static constexpr std::string_view EST_COIN_SPRITE_NAME = "EST_Coin";
    static constexpr std::string_view EST_TOKEN_SPRITE_NAME = "EST_Token";
    static constexpr std::string_view EST_HIDDEN_OBJECT_NAME = "EST_Hidden_Object";
    static std::string& EST_THEME();  ///< empty for an event without pictures of its own
    static std::string EST_TOKEN_SPRITE_NAME_THEME();
    static std::string EST_HIDDEN_OBJECT_NAME_THEME();

    Handle<Sprite> GetEventSpecialSprite(std::string_view name) const;
    Handle<SceneObject> GetEventSpecialObject(std::string_view name) const;  ///< a template
    static Handle<Sprite> SpecialSprite(std::string_view name) {  ///< the same for who doesn't know the event
        return Instance() ? Instance()->GetEventSpecialSprite(name) : nullptr;
    }
    // These stand for pictures of the normal game.
    Handle<Sprite> GetSpriteRGB(std::string_view name) const;
    Handle<Sprite> GetSpriteRGBA(std::string_view name) const;

    // --- Bundles (Schedule.cpp) ---------------------------------------------------------------------------

    static constexpr const char* BUNDLEDATA = "EventShortTimeData.qvobj";
    static constexpr const char* PosInMap = "17";  ///< the icon's slot on the map
    static OrderedSet<std::string>& BUNDLES();     ///< what the event needs; only ever grows
    List<std::string> GetBundlesMission() const;   ///< of its missions and guns, as far as missing
    Routine LoadConfigs();  ///< finds the sound configuration bundle, and reads the event's battles
    bool AssertConfigs();   ///< all tables of the configuration bundle can be read

    // --- Set in the scene ---------------------------------------------------------------------------------

    bool isScheduled = false;  ///< it looks for events by itself
    Handle<EventShortTimeIconController> EventIcon;
    Handle<EventShortTimeUIIntroduceController> UIIntroduce;
    Handle<SceneObject> EventFirstShow;
    int EST_numberGunUpgradeAvailablePerGun = 30;  ///< levels for each gun, in the special space
    // Missions of the normal game that the player must have won: to hear of the event, and to enter it.
    int EST_MissionUnlockIcon = 7;
    int EST_MissionUnlockEvent = 30;
    int EST_NumberMissionDownload = 50;  ///< so many of its missions have to be on the device

    void created() override;
    void started() override;
    void frame() override;

private:
    // Schedule.cpp
    Routine Begin();
    Routine BeginAnew();
    Routine CheckIconAvailableOnMap();
    void InitLocalEvent();
    Routine CoroutineCheckingEvent();
    Routine GetNewEvent();
    Routine SyncEvent();
    Routine LoadBundle();
    void CollectBundles();  ///< all that the event needs, into BUNDLES
    static bool AreBundlesHere();
    bool HasBegun() const;
    bool HasEnded() const;
    Routine TakeNextEvent();

    // EventTables.cpp
    void LoadConfigsLocal();
    bool HasOwnTables() const;
    void LoadOwnTables() const;
    static void ReturnTables();

    // States.cpp
    void Enter(MyState state);
    void EnterCollectReward();
    void EnterEndEvent();
    void CheckState();  ///< once a second
    void EndVisit();
    Routine OpenAfterDownload();
    void EnterLoadedEvent();
    void UpdateRemainingtime();
    bool IsUnlocked() const;
    void ShowUnlockMessage() const;
    static void OpenOverMap(const Handle<SceneObject>& panel);
    void ShowAnim();
    void HideAnim();

    // SpecialSpace.cpp
    void EnterSpecialSpace();
    void GreetPlayer();
    static void GiveDefaultGuns();
    static void LoadSomeUserData();
    void LeaveSpecialSpace();
    static void RefreshScreens();

    static constexpr Stored<std::string> kStoredEvent{"EST_event_name"};
    std::string eventData;  ///< the event as it is stored; empty: none
    bool newEvent = false;  ///< the server names another event than the stored one
    int eventCollected = 0;
    bool collectRewardLeaderboard = false;
    RoutineHandle opening;          ///< while the player waits for the event's bundles
    std::int64_t CacheTimeSec = 0;  ///< the second of the last check

    Handle<Bundle> assetBundleConfig;
    std::string checkedBundle;  ///< the file that the next is about
    std::optional<bool>
        localEST;  ///< the downloaded one was broken, and that of the game serves; none: unknown
    Handle<SpriteAtlas> Event_RGB_Atlas, Event_RGBA_Atlas;
};

}  // namespace QProject
