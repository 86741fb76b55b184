#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/OlderController.h"

namespace engine {
class AtlasImage;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class PromoPackObject;
enum class TradeFeature : std::int32_t;
struct IAPActionEvent;

/// A sale for some days: its packs in a row, under a title and the time that is left.
class DialogFlashSale : public Component {
public:
    using TYPE = RecommendPackMng::TYPE;
    using Packs = RecommendPackMng::PackRows;

    // Set in the template.
    Handle<SceneObject> goScale;               ///< all that is seen
    Handle<AtlasImage> goBg, goTag, goTimeBg;  ///< with the vendor's pictures
    Handle<Label> lblTile, lblTag, countDownTimeLbl;
    Handle<SceneObject> packsPos;               ///< of the cards
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card

    void ShowMe(const Parameters& parameters = {});
    void HideMe();
    void BtnLater() { HideMe(); }

    void created() override;
    void destroyed() override;
    void frame() override;

protected:
    virtual Packs GetPacks() const = 0;
    virtual std::string GetTitle() const = 0;
    virtual std::string GetTag() const = 0;
    virtual std::int64_t GetEndTime() const = 0;  ///< a file time; 0: it has no end
    virtual void ShowDone() = 0;
    virtual TYPE RecommendType() const { return TYPE::OTHER; }
    virtual TradeFeature GetLocation() const = 0;
    virtual void Fill(PromoPackObject& card, const Shared<RecommendPackRecord>& pack) const;

private:
    void AutoScale34();
    Routine BringCards();
    void InitPack();
    void UpdateEventTime();
    void Dispatch(const IAPActionEvent& event);

    std::int64_t endEventTime = 0;
    bool isShowed = false;
    bool isFirstPopup = false;  ///< it follows no other one, and its cards swing in
    RoutineHandle cardsToCome;
};

/// What the street vendor has.
class DialogStreetVendor : public DialogFlashSale {
protected:
    Packs GetPacks() const override;
    std::string GetTitle() const override;
    std::string GetTag() const override;
    std::int64_t GetEndTime() const override;
    void ShowDone() override;  ///< some of his visits are reported
    TradeFeature GetLocation() const override;
    void Fill(PromoPackObject& card, const Shared<RecommendPackRecord>& pack) const override;
};

/// The drones that are on sale over the weekend.
class DialogDroneSale : public DialogFlashSale {
public:
    static bool& WaitingShow();  ///< it is to come up

protected:
    Packs GetPacks() const override;
    std::string GetTitle() const override;
    std::string GetTag() const override;
    std::int64_t GetEndTime() const override;
    void ShowDone() override { WaitingShow() = false; }
    TYPE RecommendType() const override { return TYPE::DRONES; }
    TradeFeature GetLocation() const override;
};

class DialogStreetVendorController : public OlderDialogController<DialogStreetVendor> {
public:
    DialogStreetVendorController() : OlderDialogController("Older/Offers/StreetVendor") {}
};

}  // namespace QProject
