#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector2.h"
#include "engine/session/Session.h"
#include "meta/events/board/RateLabels.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
class SoundSource;
class Toggle;
}  // namespace engine

namespace QProject {

class ELO_WheelOfFortuneSlot;
class NotificationDot;
struct ConfigELOWheelOfFortuneDetailRecord;
struct ConfigEventLiveOpsRecord;
struct ELOConfigWheelOfFortune;
struct EventLiveOpsWheelOfFortuneData;

/// A wheel with ten prizes, of which each can be won several times. A spin costs a ticket; those come from
/// quests and from the store.
class ELO_WheelOfFortuneView : public View {
public:
    static constexpr std::string_view kShell = "Screen_ELO_WheelOfFortuneView";
    static Handle<ELO_WheelOfFortuneView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    Handle<Label> txtTittle, txtTime;
    Handle<SceneObject> Content;  ///< inside of it tooltips find room
    Handle<SceneObject> groupRate;
    List<Handle<Label>> txtRate;  ///< from legendary down to common
    Handle<SceneObject> wheel;
    List<Handle<ELO_WheelOfFortuneSlot>> slots;
    Handle<Toggle> toggleSkipAnim;
    Handle<Button> btnSpin, btnShopTicket, btnQuest;
    Handle<NotificationDot> questNoti;        ///< a quest is done
    Handle<engine::CanvasGroup> groupFinish;  ///< covers the wheel when nothing is left
    Curve curve1, curve2, curve3;             ///< ways of turning, one of which is drawn
    Vector2 rotateTime;                       ///< shortest and longest spin, in seconds
    int minRotation = 0;                      ///< full turns
    Handle<SceneObject> btnReset;             ///< for developers

    Handle<ELO_WheelOfFortuneSlot> currentSpinnerSlot;  ///< of the last spin
    bool IsSpinning() const { return isSpinning; }

    void Init();

    // The buttons.
    void OnButtonSpin();
    void OnButtonTicketPack();
    void OnButtonQuest();
    void OnButtonRule();
    void OnButtonClose();
    void ResetWheel();

    std::string GetBackWarning() const override { return std::string(isSpinning ? CAN_NOT_BACK : ""); }
    void created() override;
    void Show() override;
    void Hide() override;
    void frame() override;
    void destroyed() override;

private:
    struct Run {
        Handle<ELO_WheelOfFortuneView> instance;
    };
    using Slot = Shared<ConfigELOWheelOfFortuneDetailRecord>;

    static Shared<ELOConfigWheelOfFortune> Config();
    static Shared<EventLiveOpsWheelOfFortuneData> Data();

    Slot Draw() const;  ///< none: there is nothing that could be won
    void Turn(int slot);
    void OnSpinCompleted(int slot);
    void SetSpinning(bool isRunning);
    void SetFinished(bool isFinished);
    void ShowSpinButton();  ///< also when tickets come and go
    void UpdateRemainTime();

    Shared<ConfigEventLiveOpsRecord> configEventLiveOpsRecord;
    RateLabels rates{{Rarity::Legendary, Rarity::Rare, Rarity::Uncommon, Rarity::Common}};
    Handle<SoundSource> audioSpin;
    bool isSpinning = false;
    std::int64_t CacheTimeSec = 0;
};

}  // namespace QProject
