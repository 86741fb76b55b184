#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace engine {
class Image;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

enum class BoostItems : std::int32_t;
struct FirstPurchaseItemRecord;

struct PromoBoost {
    BoostItems type{-1};
    int amount = 0;
};

/// What is in a pack.
struct PromoPack {
    List<int> listGunID;
    OrderedMap<std::string, List<int>> listSkin, listSkinOnly;  ///< by gun
    List<int> listDroneId;
    int goldAmount = 0, diamondAmount = 0, cashAmount = 0, grenadeAmount = 0, aidKidAmount = 0;
    int eventToken = 0, eventCrossbowTicket = 0;
    std::string eventCrossbowIcon;
    int eventCrossbowPieces = 0, vipbox = 0, newuser_normalbox = 0, tier = 0;
    bool specialJourney = false;
    List<PromoBoost> listBoost, listBoostConsumable;
    List<std::string> listGloves;
    OrderedMap<std::string, int> dicGunPieces;
};

/// Tells what comes with a player's first purchase. Its buttons do nothing.
class DialogFirstPurchase : public Component {
public:
    // Set in the template.
    Handle<TweenComponent> tweenScale;
    Handle<SceneObject> btnOK, btnBuyNow, btnCancel;
    List<Handle<Image>> itemsSprite;  ///< the parent of each is its slot
    List<Handle<Label>> itemsAmount;

    static PromoPack& firstPurchasePack();  ///< as last shown

    void ShowMe(const Parameters& parameters);  ///< `true`: with the OK button alone
    void HideMe();
    void MyScale(const Vector3& from, const Vector3& to);
    void BtnOKClick() {}
    void BtnBuyNowClick() {}
    void BtnCancelClick() {}

    void started() override;

private:
    using Item = FirstPurchaseItemRecord;

    void Fill(int slot, const Item& item);
    void FillGun(int slot, const Item& item);
    void Note(int slot, const Item& item);
    void NoteBoost(int slot, const Item& item);
    void Fit(int slot, float scale);
};

class DialogFirstPurchaseController : public OlderDialogController<DialogFirstPurchase> {
public:
    DialogFirstPurchaseController() : OlderDialogController("Older/Offers/FirstPurchase") {}
};

}  // namespace QProject
