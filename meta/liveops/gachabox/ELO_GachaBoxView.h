#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

/// The gacha event: boxes for gold, one or ten at a time. Every box counts towards the next box level, whose
/// odds are better.
class ELO_GachaBoxView : public View {
public:
    static constexpr std::string_view kScreen = "Screen_ELO_GachaBoxView";
    static Handle<ELO_GachaBoxView> Instance() { return sessionState<Run>().instance; }

    // Set in the template.
    Handle<Label> txtTittle, txtTime;
    Handle<Label> txtLevel, txtLevelProgress;
    Handle<Image> imgLevelProgress;
    Handle<Image> imgBoxCenter;  ///< rewards fly from here
    Handle<Label> txtPriceX1, txtPriceX10, txtPriceX10Discount;

    void Show() override;
    void Init();       ///< all of it as it is now
    void ReopenBox();  ///< shows what the player still has to take

    /// The bar fills up by what the last boxes have brought; then a new box level is announced. Waits until
    /// the player is back on this screen.
    void PlayAnimIncreaseProgress();

    // The buttons.
    void OnClickPlay(int boxes);
    void OnButtonShowRewardInfo();
    void OnButtonShowProbability();
    void OnButtonShowRule();
    void OnButtonClose();

    void created() override;
    void frame() override;

private:
    struct Run {
        Handle<ELO_GachaBoxView> instance;
    };

    void OnOpenBox(int boxes, int cost);
    void UpdateRemainTime();
    void ShowLevel(int level, int progress);
    void ShowProgress(int level, int progress);  ///< as a text
    Tween CountProgress(int level, int from, int to, float seconds);
    void FillProgress();

    // Before the last boxes.
    std::optional<int> cacheProgressPlayAnim, cacheLevelPlayAnim;
};

}  // namespace QProject
