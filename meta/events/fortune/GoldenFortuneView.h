#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "meta/events/board/PrizeBoard.h"

namespace engine {
class Material;
}

namespace QProject {

class GoldenFortuneContent;
class RewardInfoPanels;
struct ConfigGoldenFortuneDetailRecord;
struct ConfigGoldenFortunePriceRecord;

/// The board of the golden fortune. Each pull costs more gold than the last one and wins a slot for good, by
/// the weights of those that are left.
class GoldenFortuneView : public PrizeBoard {
public:
    static constexpr std::string_view kShell = "Screen_GoldenFortuneView";
    static Handle<GoldenFortuneView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    List<Handle<GoldenFortuneContent>> ListContent;  ///< at least as many as a board has slots
    Handle<Button> BtnWatchVideo, BtnMainInfo, BtnEquipEffectInfo, BtnOwnerEffectInfo;
    Handle<Label> TxtTime, Price;
    Handle<RewardInfoPanels> infoPanels;  ///< explain the selected slot
    Handle<SceneObject> AllRewardObtained;
    Handle<Material> MythicalMat;

    Handle<GoldenFortuneContent> Selected;

    void Refresh() override;
    void OnSpinClick();
    void OnQuestionClick();
    void OnContainClick(const Handle<GoldenFortuneContent>& slot);

    int GetIDNextReward() const;  ///< draws a slot; 0 when none can be won now
    /// Of the running pull.
    Shared<ConfigGoldenFortuneDetailRecord> GetCurConfigGoldenFortuneDetailRecord() const;

    void created() override;
    void started() override;

protected:
    std::string_view Shell() const override { return kShell; }
    float InitRate(Rarity rarity) const override;
    void ShowTimeLeft() override;
    bool IsOver() const override;
    void GiveReward() override;
    List<Handle<Button>> RestingButtons() const override;

private:
    struct Run {
        Handle<GoldenFortuneView> instance;
    };

    void AskForGold(int price);
    void Pull();
    Shared<ConfigGoldenFortuneDetailRecord> SlotRow(int id) const;

    Shared<ConfigGoldenFortunePriceRecord> configGoldenFortunePriceRecord;  ///< of the next pull; or none
    Shared<ConfigGoldenFortunePriceRecord> paid;                            ///< of the running one
};

}  // namespace QProject
