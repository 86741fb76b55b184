#pragma once

#include <array>

#include "core/EventManager.h"
#include "engine/object/Component.h"

namespace QProject {

struct TimeScaleEvent;

/// The game's way to the clock. It also keeps two speeds that the player can choose, one for battles and one
/// for the world map; both belong to an A/B test, without which everything goes at the normal speed.
class TimeScaleManager : public Component {
public:
    enum class TimeScaleType : std::int32_t { HomeScene = 0, Battle = 1 };
    enum class EventAction : std::int32_t {
        None = 0,            ///< a speed was changed
        ActiveInBattle = 1,  ///< the button for the battle speed is shown or hidden
        Init = 2             ///< the player's data was replaced
    };

    static Handle<TimeScaleManager> instance();

    // --- The clock, in seconds ----------------------------------------------------------------------------

    static float ScaleDeltaTime();
    static float UnScaleDeltaTime();
    static float ScaledTime();
    static float UnScaledTime();
    static float TimeScale();
    static void SetTimeScale(float value);
    static float FixedDeltaTime();
    static void SetFixedDeltaTime(float value);

    // --- Speeds -------------------------------------------------------------------------------------------

    static constexpr float DefaultTimeScale = 1;
    static float& CurrentSpeedInBattle() { return Speeds().battle; }
    static float& CurrentSpeedInHomeScene() { return Speeds().homeScene; }
    static bool& ShowBtnChangeSpeedInBattle() { return Speeds().showsButton; }

    bool IsAvailableInBattle = false;  ///< the player has come far enough for a choice
    bool IsAvailableInHomeScene = false;
    bool NeedToShowNoti = false;  ///< the popup about the speed of the world map is still due

    /// Back to the normal speeds.
    void Init();
    void CheckIfUnlockSpeedMode();
    float GetBattleTimeScale() const;
    bool IsSupportModeBattle() const;
    bool IsFasterModeOn() const;
    /// The speed that belongs to the game state. A slow motion ends with it.
    void ResumeTimeScale();

    void NextBattleSpeedMode();
    void ToggleHomeSceneSpeedMode();
    void SetDefaultHomeSceneSpeed();
    bool HasShowHomeScenePopup();
    void SetShowPopup();

    void OnEventTimeScale(const TimeScaleEvent& event);

    void started() override;
    void destroyed() override;

private:
    struct Chosen {
        float battle = DefaultTimeScale;
        float homeScene = DefaultTimeScale;
        bool showsButton = false;
    };
    static Chosen& Speeds();
    static void UseHomeSceneSpeed();

    static constexpr std::array<float, 2> _avalableSpeed = {1, 2};
};

/// Travels on the bus of QSystem.
struct TimeScaleEvent : IEvent {
    explicit TimeScaleEvent(TimeScaleManager::TimeScaleType type) : TimeType(type) {}
    TimeScaleEvent(TimeScaleManager::EventAction action, TimeScaleManager::TimeScaleType type,
                   std::string data)
        : EventAct(action), TimeType(type), Data(std::move(data)) {}

    TimeScaleManager::EventAction EventAct = TimeScaleManager::EventAction::None;
    TimeScaleManager::TimeScaleType TimeType;
    std::string Data;
};

}  // namespace QProject
