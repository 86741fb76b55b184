#pragma once

#include "meta/older/OlderController.h"
#include "meta/older/events/campaign/UIOfferItemPack.h"

namespace engine {
class Label;
}

namespace QProject {

/// The older campaign of offers: four packs, each of which opens the next. The store no longer sells the
/// second and the third, so nobody comes past the first.
class OfferCampaignEvent : public Component {
public:
    using PackStatus = UIOfferItemPack::PackStatus;

    // Set in the template.
    Handle<SceneObject> Root;
    Handle<Label> LbEventName, LbEventInfo, LbEventDetail;
    List<Handle<UIOfferItemPack>> offerpacks;

    void ShowMe(const Parameters&) { ShowEvent(); }
    void HideMe() {}
    void Close();
    void ShowEvent();
    void Init();
    void ShowInfo();
    void UpdateEventTime();
    void AutoScale34();

    // --- The packs ----------------------------------------------------------------------------------------

    void RefreshEventStatus();
    static PackStatus GetPackStatusBaseOnUserData(int pack);
    static std::string GetPackTitle(int pack);
    static int GetSkuIdx(int pack);  ///< number of the store's product; -1 without one
    static float GetPackPriceInUsd(int pack);

    // --- The box of the last one --------------------------------------------------------------------------

    static List<std::string> GetGunPicCurrentOwn();
    static List<std::string> GetGunSkinAvailabelLootbox();  ///< of these guns, without the newest
    void SendLogOpenLootbox();

    int totalGolds = 0, totalCash = 0;  ///< what came out of it
    std::string lootboxSkinName = "na";

    void frame() override { UpdateEventTime(); }

private:
    bool eventEnded = false;
};

class OfferCampaignController : public OlderDialogController<OfferCampaignEvent> {
public:
    OfferCampaignController() : OlderDialogController("Older/Events/OfferCampaign") {}
};

}  // namespace QProject
