/*
 * Hands out a fixed row of icon slots to the offers that run now. Refresh clears every slot, gives
 * the first to the golden fortune if it can be played here, and fills the rest from
 * BestOfEachGroup. The object registers itself in the session when enabled, so that an icon whose
 * time has run out can have the whole row filled anew through RefreshShown.
 */
#include "meta/offers/packs/PromotionIconController.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PromotionIconUI.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

Handle<PromotionIconController> PromotionIconController::Instance() {
    return sessionState<Handle<PromotionIconController>>();
}

void PromotionIconController::RefreshShown() {
    if (Instance()) Instance()->Refresh();
}

void PromotionIconController::enabled() {
    sessionState<Handle<PromotionIconController>>() = this;
    Refresh();
}

List<Shared<ConfigPromotionPacksRecord>> PromotionIconController::BestOfEachGroup() {
    const auto table = Tables().configPromotionPacksOnWM();
    const auto placeOf = [&](const PromotionSystem::Pack& pack) {
        const auto row = table->GetRecordBySKU(pack->sku);
        // Pairs compare by group first and by item second, so (1, 5) comes before (2, 1).
        return std::pair(row->group_priority, row->item_priority);
    };
    PromotionSystem::Packs packs = PromotionSystem::GetListPromoInShop();
    // Has to run before the sort, because placeOf reads the pack's row without a check, and packs
    // without one are dropped here.
    packs.removeWhere([&](const PromotionSystem::Pack& pack) {
        if (!table->GetRecordBySKU(pack->sku) || PromotionSystem::OwnedThisPromo(pack->sku)) return true;
        return pack->packType() == PromotionPackType::PIGGYBANK &&
               !PromotionSystem::CurrentPiggyBank()->CanPurchasePiggyBank(User().piggyBank_CurStep);
    });
    packs.sort([&](const auto& a, const auto& b) { return placeOf(a) < placeOf(b); });
    PromotionSystem::Packs best;
    for (const PromotionSystem::Pack& pack : packs) {
        // After the sort a group's packs lie together, so comparing with the last one kept is
        // enough: of (1, 1), (1, 4) and (2, 3), the first and third stay.
        if (best.empty() || placeOf(best.last()).first != placeOf(pack).first) best.add(pack);
    }
    return best;
}

void PromotionIconController::Refresh() {
    for (const Handle<PromotionIconUI>& icon : iconList) icon->object().setActive(false);
    int slot = 0;
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    // Its prizes belong to the normal game.
    if (fortune.IsActive() && fortune.HasRemainingSlot() && !EventShortTimeController::IsInSpecialSpace()) {
        GoldenFortuneManager::CheckShowPopupIntro();
        iconList[slot++]->InitForGoldenFortune();
    }
    for (const PromotionSystem::Pack& pack : BestOfEachGroup()) {
        // When the slots run out, the packs of the last groups get no icon.
        if (slot < iconList.size()) iconList[slot++]->Init(pack);
    }
}

DESCRIBE(PromotionIconController, Component) {
    FIELDS(iconList);
}

}  // namespace QProject
