#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class PromoPackObject;

/// The gloves and the gun that a segment's packs hold.
class SegmentPackInfo : public Component {
public:
    /// Set in the template. Each has its picture, its name and its description as children; any may be
    /// missing.
    List<Handle<SceneObject>> items;

    void Init();  ///< fills them, once

private:
    void Fill(int slot, const std::string& picture, const std::string& name, const std::string& description);

    bool isInit = false;
};

/// Packs for players whom a campaign has brought.
class SegmentOffer : public Component {
public:
    // Set in the template.
    Handle<SceneObject> goContent;
    Handle<Label> lbEventTime;
    Handle<SceneObject> Container;              ///< of the cards
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card
    Handle<SceneObject> btnInfo, dialogInfo;

    static bool& IsShow();

    void Show();
    void Hide();
    void InitSegmentOfferPacks();
    void ShowPacks(const RecommendPackMng::Packs& offers);  ///< in place of those that are there
    void RefreshBtnHint();
    void OpenDialogInfo();
    void HideDialogInfo();
};

/// Its button on the map, which opens nothing.
class SegmentOfferButton : public Component {
public:
    void OnClick() {}
};

}  // namespace QProject
