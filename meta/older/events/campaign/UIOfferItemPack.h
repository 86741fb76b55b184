#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class QImage;

/// One pack of the offer campaign.
class UIOfferItemPack : public Component {
public:
    enum class PackStatus : std::int32_t { COMINGSOON, ACTIVE, CLAIMED };
    enum class PackType : std::int32_t { TOBUY, ADS, FREE };
    static constexpr int kNone = -1;  ///< for the amounts and the product below

    /// What a card shows.
    struct Pack {
        int packIdx = 0;
        PackType packType = PackType::FREE;
        std::string title;
        int gold = kNone, cash = kNone, diamond = kNone;
        float defaultPriceInUsd = 0;
        int iapSkuIdx = kNone;
        std::string multiplier = "none";  ///< a sprite
    };

    // Set in the template. Each amount stands in its row.
    Handle<Label> packTitle, buttonBuyLabel;
    Handle<Label> goldValue, cashValue, diamondValue;
    Handle<Button> buttonBuy;
    Handle<QImage> background, bg_blur;
    Handle<QImage> spotHighlight;  ///< on the line from pack to pack, with its piece of that line
    Handle<QImage> claimedSign;
    Handle<SceneObject> packFrame, effect;
    Handle<SceneObject> xvaluegroup;  ///< with "xvalue" and "UI_Flare"

    void InitPack(const Pack& values, PackStatus packStatus);
    void SetItemStatus(PackStatus packStatus);
    void SetSpotStatus(PackStatus packStatus);

    void OnButtonClick();
    void GiveReward();
    void BuyThisItem();

private:
    void ResetAction();

    Pack pack;
    PackStatus status = PackStatus::COMINGSOON;
};

}  // namespace QProject
