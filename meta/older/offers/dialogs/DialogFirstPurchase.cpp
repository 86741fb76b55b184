/*
 * Fills the slots of the first purchase dialog from its config table and records the same contents
 * in a PromoPack kept in the session state. started clears that record and passes the rows to
 * Fill, which shows picture and amount, while Note and FillGun write to the record. Showing and
 * hiding just play a scale tween: ShowMe picks the buttons and a bouncing curve, HideMe a straight
 * one. Neither of them fills the slots again.
 */
#include "meta/older/offers/dialogs/DialogFirstPurchase.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostItems.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/older/PlayBetween.h"
#include "meta/older/cards/OfferItems.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

PromoPack& DialogFirstPurchase::firstPurchasePack() {
    return sessionState<PromoPack>();
}

// --- What is in it ----------------------------------------------------------------------------------------

void DialogFirstPurchase::started() {
    // Guns and boosts are appended to lists, so without this reset a second dialog in the same
    // session would record them twice.
    firstPurchasePack() = {};
    const auto items = Tables().configFirstPurchaseItem()->GetListItem();
    // The shortest of the three lists sets the limit, so no index overruns: 6 pictures, 5 labels
    // and 8 rows fill 5 slots.
    const int slots = std::min({itemsSprite.size(), itemsAmount.size(), items.size()});
    for (int slot = 0; slot < slots; ++slot) Fill(slot, *items[slot]);
}

void DialogFirstPurchase::Fill(int slot, const Item& item) {
    // A zero scale on the parent makes the slot vanish, but it still uses up its number, so later
    // rows keep their places.
    if (item.type == "NONE") return itemsSprite[slot]->object().parent()->setLocalScale({});
    if (item.type == "GUN") return FillGun(slot, item);
    itemsSprite[slot]->setSprite(PictureOfOffer(item.icon));
    Fit(slot, item.scale);
    itemsAmount[slot]->setText(std::to_string(item.amount));
    Note(slot, item);
}

void DialogFirstPurchase::Fit(int slot, float scale) {
    // The size goes on the image and the row's scale on its parent. Both are set, not multiplied,
    // so FillGun can call this twice for one slot.
    itemsSprite[slot]->fitToPicture();
    itemsSprite[slot]->object().parent()->setLocalScale(Vector3::one() * scale);
}

void DialogFirstPurchase::FillGun(int slot, const Item& item) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(item.icon);
    // A gun that the item config doesn't know leaves the slot as the template has it, and nothing
    // is recorded.
    if (!gun) return;
    itemsSprite[slot]->setSprite(PictureOfOffer(item.icon));
    Fit(slot, item.scale);
    // With no picture at hand it is loaded, and Fit runs again, as the first fit had nothing to
    // measure. The handle is tested because the dialog may be gone by then.
    if (!itemsSprite[slot]->sprite()) {
        GUIManager::LoadSpriteGunOrSkin(
            itemsSprite[slot], item.icon,
            [dialog = Handle<DialogFirstPurchase>(this), slot, scale = item.scale] {
                if (dialog) dialog->Fit(slot, scale);
            });
    }
    itemsAmount[slot]->setText(QUtil::GetString(gun->idName));
    firstPurchasePack().listGunID.add(gun->idItem);
}

void DialogFirstPurchase::Note(int slot, const Item& item) {
    static constexpr std::pair<std::string_view, int PromoPack::*> kAmounts[] = {
        {"GOLD", &PromoPack::goldAmount},
        {"CASH", &PromoPack::cashAmount},
        {"GRENADE", &PromoPack::grenadeAmount},
        {"AIDKID", &PromoPack::aidKidAmount}};
    for (const auto& [type, amount] : kAmounts) {
        // Assigned, not added: of two rows with the same type, the later amount counts.
        if (item.type == type) firstPurchasePack().*amount = item.amount;
    }
    if (item.type == "BOOST") NoteBoost(slot, item);
}

void DialogFirstPurchase::NoteBoost(int slot, const Item& item) {
    using enum BoostItems;
    static constexpr struct {
        std::string_view item;
        BoostItems boost;
        const char* text = nullptr;  ///< instead of the amount
    } kBoosts[] = {{"NOLIMITBULLET", NoLimitBullet, "INFINITE BULLETS"},
                   {"NEVERRELOAD", NeverReload, "NO RELOAD"},
                   {"50DAMAGE", IncreaseDamage50},
                   {"30FIRERATE", IncreaseFireSpeed30},
                   {"DOUBLECASH", DoubleGold},
                   {"GUNTOKEN", GunToken},
                   {"DOUBLECRIT", DoubleFatalRate},
                   {"NEVERREPAIR", NeverRepair},
                   {"DOUBLEXP", DoubleXP}};
    constexpr Color kYellow = {1, 0.92156863f, 0.015686275f, 1};
    // The type stays None if the table has no such name; the entry is added all the same.
    PromoBoost bought{None, item.amount};
    for (const auto& boost : kBoosts) {
        if (boost.item != item.item) continue;
        bought.type = boost.boost;
        if (!boost.text) continue;
        // Fill writes the amount before it calls Note, so this text replaces it.
        itemsAmount[slot]->setText(boost.text);
        itemsAmount[slot]->color = kYellow;
    }
    firstPurchasePack().listBoost.add(bought);
}

// --- Showing ----------------------------------------------------------------------------------------------

void DialogFirstPurchase::ShowMe(const Parameters& parameters) {
    const bool* isOkOnly = Wrenkit::UI::ParameterAs<bool>(parameters, 0);
    // A missing flag counts as false, which gives the buttons to buy and to cancel.
    const bool hasOk = isOkOnly && *isOkOnly;
    btnOK->setActive(hasOk);
    btnBuyNow->setActive(!hasOk);
    btnCancel->setActive(!hasOk);
    object().setLocalPosition({});
    // Grows past full size to 1.1 at 60% of the tween, dips to 0.95 at 80% and settles at 1.
    tweenScale->curve = Curve({{0, 0}, {0.6f, 1.1f}, {0.8f, 0.95f}, {1, 1}});
    MyScale({}, Vector3::one());
    QSystem::instance()->features.isShowFirstPurchase = true;
}

void DialogFirstPurchase::HideMe() {
    object().setLocalScale(Vector3::one());
    // Showing and hiding share one tween, so the bounce that ShowMe left on it has to be replaced.
    tweenScale->curve = Curve::linear(0, 0, 1, 1);
    MyScale(Vector3::one(), {});
}

void DialogFirstPurchase::MyScale(const Vector3& from, const Vector3& to) {
    PlayBetween(tweenScale, from, to);
}

DESCRIBE(DialogFirstPurchase, Component) {
    FIELDS(tweenScale, btnOK, btnBuyNow, btnCancel, itemsSprite, itemsAmount);
    OPERATIONS(BtnOKClick, BtnBuyNowClick, BtnCancelClick, HideMe);
}
DESCRIBE(DialogFirstPurchaseController, GuiController) {}

}  // namespace QProject
