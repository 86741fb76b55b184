#pragma once

#include "core/Game.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

struct ConfigPiggyBankRecord;

/// What the two older panels of the piggy bank show of it, and what they share. They only read; neither
/// sells.
struct PiggyBankDisplay {
    static constexpr float BuyAblePercent = 0.5f;
    static constexpr std::string_view PiggyNotShowAdsKey = "Piggy_Not_Show_Ads";

    PiggyBankDisplay() = default;
    explicit PiggyBankDisplay(const ConfigPiggyBankRecord& level);

    int PreGoldNum = 0, CurGoldNum = 0;  ///< without and with the limit
    int GoldPerStep = 0, GoldMax = 0;

    bool IsEmpty() const { return CurGoldNum < 1; }
    bool IsFull() const { return CurGoldNum == GoldMax; }
    float ShareOf(int gold) const { return GoldMax > 0 ? float(gold) / float(GoldMax) : 0; }
    bool IsHalfFull() const { return ShareOf(CurGoldNum) >= BuyAblePercent; }
    void ShowMilestones(Label& first, Label& second) const;

    static bool IsBuyAble();  ///< the player's present one
    static bool CanAutoShowPiggyPopupToday();
    static void NoteNotToday();
    static void ShowFullOrNot(bool isFull, const List<Handle<SceneObject>>& hideWhenFull,
                              const List<Handle<SceneObject>>& showWhenFull);
};

}  // namespace QProject
