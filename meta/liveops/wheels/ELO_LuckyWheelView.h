#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "meta/events/board/PrizeBoard.h"

namespace QProject {

class ELO_LuckyWheelContent;
class ELO_LuckyWheelFrame;
class ELO_LuckyWheelTab;
class RewardInfoPanels;
struct ConfigELOLuckyWheelDetailRecord;
struct ConfigELOLuckyWheelPriceRecord;
struct ConfigELOLuckyWheelRateRecord;
struct ConfigEventLiveOpsRecord;

/// A ring of prizes that can each be won once. Every spin costs more gold than the one before. Tabs lead to
/// the other lucky wheels that run.
class ELO_LuckyWheelView : public PrizeBoard {
public:
    static constexpr std::string_view kShell = "Screen_ELO_LuckyWheelView";
    static Handle<ELO_LuckyWheelView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    List<Handle<ELO_LuckyWheelContent>> ListContent;  ///< at least as many as a wheel has prizes
    Handle<Button> BtnWatchVideo;
    Handle<Label> TxtEventName, TxtTime, Price;
    Handle<QProject::ELO_LuckyWheelFrame> ELO_LuckyWheelFrame;
    Handle<RewardInfoPanels> infoPanels;  ///< explain the selected slot
    Handle<SceneObject> AllRewardObtained;
    List<Handle<ELO_LuckyWheelTab>> Tabs;  ///< more are made when they are needed
    Handle<SceneObject> SwitchTabGroup;

    Handle<ELO_LuckyWheelContent> Selected;

    void Refresh() override;
    void OnSpinClick();
    void OnQuestionClick();
    void OnContainClick(const Handle<ELO_LuckyWheelContent>& slot);

    int GetIDNextReward() const;  ///< draws a slot by the chances shown; 0: all are won
    /// The slot of the running spin.
    Shared<ConfigELOLuckyWheelDetailRecord> GetCurConfigELOLuckyWheelDetailRecord() const;

    void created() override;
    void frame() override;

protected:
    std::string_view Shell() const override { return kShell; }
    float InitRate(Rarity rarity) const override;
    void ShowTimeLeft() override;
    bool IsOver() const override;
    void GiveReward() override;
    List<Handle<Button>> RestingButtons() const override;

private:
    struct Run {
        Handle<ELO_LuckyWheelView> instance;
    };

    void ShowPrice(int won);
    void ShowTabs();
    void CheckActiveTabGroup();
    void Spin();

    Shared<ConfigEventLiveOpsRecord> configEventLiveOpsRecord;              ///< of the event shown
    Shared<ConfigELOLuckyWheelPriceRecord> configELOLuckyWheelPriceRecord;  ///< of the next spin; or none
    bool tabCountChange = false;
};

}  // namespace QProject
