/*
 * Holds the notifiers that need more than a yes or no from a feature. The skin kinds share
 * HasNews, which picks its test by the colour of the host badge; others search for a component
 * above the badge, or work on data handed over beforehand. Components that were found are kept,
 * while the answer is worked out anew at each check. Kinds that are filled by Init or SetContext
 * report nothing until that call, because their lists and pointers are still empty.
 */
#include "ui/widgets/badges/Notifiers.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/events/ConfigELOQuest.h"
#include "config/passes/ConfigTowerPass.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/unlock/RaidPassFlow.h"
#include "flow/unlock/SpinnerFlow.h"
#include "flow/unlock/TowerPassFlow.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/PassNews.h"

namespace QProject {

namespace {

constexpr int kNotVisited = 0;  // in the lists of guns and skins that the player has got

bool IsFreeByMission(const SkinForSaleRecord& skin) {
    const int mission = Tables().ConfigFreeSkin()->GetMissionBySkin(SkinKey(skin.picName, skin.skinIndex));
    // Reaching the mission is enough: with mission 10, a highest completed value of 10 passes. A
    // skin that was clicked before is no news any more.
    return User().BattleCompletedVal().Max() >= mission &&
           !WeaponSkinView::IsClickedWeaponSkin(skin.picName, skin.skinIndex);
}

/// The player can have that skin now, and doesn't own it yet.
bool HasNews(SkinForSaleRecord& skin, NotificationColor badge) {
    if (skin.SellStatus() != GunSkinSaleStatus::Available) return false;
    const auto way = PriceType(skin.pricetype);
    // Mission skins belong to Ads badges alone, and the ways below to the other colours, so an Ads
    // badge and a red one on the same gun don't report the same skin.
    if (badge == NotificationColor::Ads) {
        return way == PriceType::FreeOnCompleteMission && IsFreeByMission(skin);
    }
    // For this way the price is a tower stage, not money. CurTower is the stage that comes next,
    // so a price of 20 is met from CurTower 21 on.
    if (way == PriceType::UnlockAtTower) return skin.price < TowerInfoView::CurTower();
    if (way == PriceType::RovivuKill) {
        // Here the price is a number of kills with this gun, and reaching it exactly is enough:
        // 500 kills meet a price of 500.
        return GunSystem::Instance()->GetKilledZbGun(skin.picName) >= skin.price;
    }
    return false;
}

bool HasNews(const List<Shared<SkinForSaleRecord>>& skins, NotificationColor badge) {
    return std::ranges::any_of(skins, [&](const auto& skin) { return HasNews(*skin, badge); });
}

}  // namespace

// --- Skins and guns ----------------------------------------------------------------------------------------

bool WeaponShopNotifier::IsHaveNoti() {
    const NotificationColor badge = Host.notificationColor;
    const auto guns = Tables().configItem();
    const auto sales = Tables().configSkinForSale();
    for (const auto& [id, level] : User().Inventory()) {
        const auto gun = guns->GetConfigByID(id);
        // An id that the item table doesn't know is skipped, as there is no picture name to look
        // up its skins by.
        if (gun && HasNews(sales->GetRecordsByPicName(gun->picName), badge)) return true;
    }
    // Guns that weren't looked at have nothing to do with ads, so an Ads badge ends with the
    // skins.
    if (badge == NotificationColor::Ads) return false;
    return std::ranges::any_of(User().GunAcquiredVisitStatus(),
                               [](const auto& gun) { return gun.value == kNotVisited; });
}

void FreeGunNotifier::Init(const ItemConfig& gun) {
    PicName = gun.picName;
    // The records are looked up once here, so each check only goes through this list. For another
    // gun, Init has to be called again.
    lstSkinSale = Tables().configSkinForSale()->GetRecordsByPicName(PicName);
}

bool FreeGunNotifier::IsHaveNoti() {
    return HasNews(lstSkinSale, Host.notificationColor);
}

void FreeSkinNotifier::Init(const ItemConfig& gun, int index) {
    PicName = gun.picName;
    SkinIndex = index;
    skinsSale = Tables().configSkinForSale()->GetRecordByPicName(PicName, SkinIndex);
}

bool FreeSkinNotifier::IsHaveNoti() {
    // Without a record the skin is not for sale, which counts as no news.
    return skinsSale && HasNews(*skinsSale, Host.notificationColor);
}

bool GunAcquiredVisitNotifier::IsHaveNoti() {
    const OrderedMap<std::string, int>& visits =
        Secondary ? User().GunAcquiredSecondaryVisitStatus() : User().GunAcquiredVisitStatus();
    return std::ranges::any_of(visits, [&](const auto& visit) {
        // AllGun goes before AllSkin, and AllSkin before the exact match. With Id "gun1", AllSkin
        // takes in "gun1" and "gun1_2", while the exact match takes "gun1" only.
        const bool isMeant = AllGun || (AllSkin ? visit.key.starts_with(Id) : visit.key == Id);
        return isMeant && visit.value == kNotVisited;
    });
}

// --- What the badge stands on ------------------------------------------------------------------------------

bool ClaimNotifier::IsHaveNoti() {
    // Searched for at the first check and then kept. If no button is found, the next check
    // searches again.
    if (!btn) btn = Host.object().componentUpwards<engine::Button>();
    return btn && btn->interactable && btn->isEnabled();
}

bool SpinNotifier::IsHaveNoti() {
    if (!spinnerFlow) spinnerFlow = Host.object().componentUpwards<SpinnerFlow>();
    // A missing spinner doesn't end the check, since the event below can have a turn of its own.
    if (spinnerFlow && spinnerFlow->FreeSpin()) return true;
    const auto event = EventShortTimeController::Instance();
    return event && event->SpinAvailable();
}

void ScrollNotifier::Init(List<Handle<NotificationDot>> notificationDots, Vector2 dir) {
    dots = std::move(notificationDots);
    Direction = dir;
    // A later Init replaces the dots and the direction but keeps sprites that are already there.
    if (!bgRed) bgRed = GUIManager::GetSpriteCrunched("img_red_noti_2");
    if (!bgBlue) bgBlue = GUIManager::GetSpriteCrunched("img_blue_noti_2");
}

bool ScrollNotifier::IsHaveNoti() {
    const auto firstOf = [&](NotificationColor color) {
        return dots.find([&](const Handle<NotificationDot>& dot) {
            // The handle is tested first, as a badge in the list may be missing. Only badges that
            // are showing right now count.
            return dot && dot->IsShowing() && dot->notificationColor == color;
        });
    };
    const Handle<NotificationDot>* red = firstOf(NotificationColor::Red);
    // Red goes before blue: blue badges are looked for only when no red one is showing. Ads badges
    // are not looked for.
    const Handle<NotificationDot>* found = red ? red : firstOf(NotificationColor::Blue);
    if (!found || !IsBeyond(**found)) return false;
    const Handle<engine::Sprite> background = red ? bgRed : bgBlue;
    // Changed while answering, before the host switches its Dot on, so the arrow appears in the
    // right colour.
    if (background && Host.imgBG) Host.imgBG->setSprite(background);
    return true;
}

bool ScrollNotifier::IsBeyond(const NotificationDot& dot) const {
    constexpr float kFarEnough = 25;  // else the arrow itself covers it
    const Vector3 way = dot.object().position() - Host.object().position();
    for (const Vector2 side : {Vector2{1, 0}, Vector2{-1, 0}, Vector2{0, 1}, Vector2{0, -1}}) {
        // Measures the way along the arrow's direction. For left, {-1, 0}, a badge at way.x -40
        // gives 40 and counts; one at -20 gives 20 and doesn't, and one on the right gives a
        // negative number.
        if (Direction == side) return way.x * side.x + way.y * side.y > kFarEnough;
    }
    // Any direction other than the four above, such as a diagonal, brings no news.
    return false;
}

// --- Passes and events -------------------------------------------------------------------------------------

bool TowerPassNotifier::IsHaveNoti() {
    if (TowerPassFlow::FirstShow()) return false;
    const auto stages = Tables().ConfigTowerPass();
    // The values fill TowerPasses by position, so their order must follow its fields. All four are
    // bool, and the compiler wouldn't notice a swap.
    const PassNews::TowerPasses passes = {
        TowerPassController::Unlock2Stars(), TowerPassController::Unlock3Stars(),
        TowerPassController::Unlock2StarsPhase2(), TowerPassController::Unlock3StarsPhase2()};
    return stages && PassNews::InTower(*stages, passes, TowerPassController::ClaimedRewards(),
                                       TowerInfoView::CurTower(), range);
}

void ELOWheelOfFortuneQuestNotifier::SetContext(Shared<EventLiveOpsWheelOfFortuneData> d,
                                                Shared<ConfigELOQuest> cf2) {
    data = std::move(d);
    config = std::move(cf2);
}

bool ELOWheelOfFortuneQuestNotifier::IsHaveNoti() {
    // Both parts are needed, so handing over a null for either switches the notifier off.
    if (!data || !config) return false;
    return std::ranges::any_of(*config, [&](const Shared<ConfigELOQuestRecord>& quest) {
        // A quest type without an entry in either map gives a null pointer, and the quest is
        // passed over.
        const int* milestone = data->QuestMilestone.find(quest->questType);
        const int* progress = data->QuestProgress.find(quest->questType);
        // The goal grows with the milestone: with initObjective 10 and stepObjective 5, milestone
        // 2 asks for a progress of 20. With limit 3, milestone 3 can still count and milestone 4
        // can't.
        return milestone && progress && *milestone <= quest->limit &&
               *progress >= quest->initObjective + *milestone * quest->stepObjective;
    });
}

}  // namespace QProject
