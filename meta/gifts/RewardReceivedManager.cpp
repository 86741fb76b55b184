/*
 * Collects rewards that the player's data already holds and shows them later on the map as icons
 * flying to the counters. The Add methods note amounts and names, and late looks on each pass
 * whether they may be shown. Until then HoldBack keeps the cash, gold and energy counters at their
 * values without the reward. Guns and skins come first on a screen of their own; money, scores and
 * energy fly after a run of undisturbed passes. Arrive then raises the event that goes with each
 * floating number.
 */
#include "meta/gifts/RewardReceivedManager.h"

#include <functional>
#include <string>
#include <utility>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Box.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"
#include "ui/shells/Shells.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

/// Says where the next floating number appears, and answers the record for its amount.
TextChangeEff::PendingChanges& FloatAt(const Vector3& placeInBar) {
    // The record is shared, so the caller must fill in its amount before raising the event that
    // goes with it.
    TextChangeEff::PendingChanges& text = TextChangeEff::Pending();
    text.isShowAtPos = true;
    text.posShow = placeInBar;
    return text;
}

Vector3 PlaceOfCounter(const Handle<Box>& counter) {
    // Without a counter the number appears at the origin of the bar.
    return counter ? counter->object().localPosition() : Vector3();
}

Vector3 AboveEventIcon(const Handle<SceneObject>& icon) {
    constexpr Vector3 kAbove = {0, 50, 0};
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    // The icon's position is turned into the bar's own coordinates, then moved up by 50. If the
    // bar or the icon is missing, only that offset is left.
    return bar && icon ? bar->object().toLocal(icon->position()) + kAbove : kAbove;
}

void FloatScore(const Handle<SceneObject>& icon, PriceType kind, int score) {
    TextChangeEff::PendingChanges& text = FloatAt(AboveEventIcon(icon));
    text.itemtype = kind;
    text.itemamount = score;
}

Handle<Sprite> FlyingCash() {
    // On the event's own map the picture of the same name comes from the event's controller, as
    // the cash there is a different one.
    if (!EventShortTimeController::IsInSpecialSpace()) return GUIManager::GetSpriteRGBA("Icon_Money0");
    return EventShortTimeController::Instance()->GetSpriteRGBA("Icon_Money0");
}

}  // namespace

Handle<RewardReceivedManager> RewardReceivedManager::Instance() {
    return single<RewardReceivedManager>();
}

// --- What waits -------------------------------------------------------------------------------------------

void RewardReceivedManager::Note(Waiting& kind, std::int64_t amount, const Vector3& position, bool pending) {
    // Replaces the amount and the place. AddCash and AddGold pass the sum with what already waits:
    // 100 and then 50 fly as 150 from the second place. Scores and energy pass the new value
    // alone.
    kind = {amount, position};
    // A call without pending doesn't withdraw a request that was made before.
    _waitingToShow |= pending;
}

void RewardReceivedManager::AddCash(std::int64_t value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->cash, self->cash.amount + value, position, pending);
}
void RewardReceivedManager::AddGold(std::int64_t value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->gold, self->gold.amount + value, position, pending);
}
void RewardReceivedManager::AddSeasonPass(int value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->seasonPass, value, position, pending);
}
void RewardReceivedManager::AddHeadShotMaster(int value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->headShotMaster, value, position, pending);
}
void RewardReceivedManager::AddBulletRushScore(int value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->bulletRush, value, position, pending);
}
void RewardReceivedManager::AddSurvivalCupScore(int value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->survivalCup, value, position, pending);
}
void RewardReceivedManager::AddEnergy(int value, const Vector3& position, bool pending) {
    if (const auto self = Instance()) self->Note(self->energy, value, position, pending);
}

void RewardReceivedManager::AddWeapon(std::string_view id) {
    // Only noted: on the map the gun waits until ShowReward or a pending amount asks for the show.
    if (const auto self = Instance()) self->_weaponIds.add(std::string(id));
}
void RewardReceivedManager::AddWeaponSkin(std::string_view id) {
    if (const auto self = Instance()) self->_weaponSkinIds.add(std::string(id));
}

void RewardReceivedManager::ShowReward() {
    if (const auto self = Instance()) self->_waitingToShow = true;
}

void RewardReceivedManager::ShowLastPurchaseReward(const Vector3& cashPosition, const Vector3& goldPosition) {
    for (const PurchaseRewardResult& reward : PaymentController::LastRewardResult()) {
        if (reward.Type == PurchaseRewardType::Cash) AddCash(reward.Value, cashPosition);
        if (reward.Type == PurchaseRewardType::Gold) AddGold(reward.Value, goldPosition);
        if (reward.Type == PurchaseRewardType::Weapon) AddWeapon(reward.Id);
        if (reward.Type == PurchaseRewardType::WeaponSkin) AddWeaponSkin(reward.Id);
    }
    // Asked for once after the loop, so that a purchase of only guns or skins is shown as well.
    ShowReward();
}

// --- When it is shown -------------------------------------------------------------------------------------

void RewardReceivedManager::late() {
    if (!QSystem::instance()) return;
    // Must come before the checks: the counters have to stay back also while nothing may be shown,
    // or the player would see the new total before the flight.
    HoldBack();
    if (!MayShow()) return;
    // The last pass didn't count: begin again.
    if (_delayFrameCounter == _oldDelayFrameCount) _delayFrameCounter = 0;
    _oldDelayFrameCount = _delayFrameCounter;

    const Handle<ControlMapView> map = ControlMapView::instance();
    const bool isTold =  // by a popup that stands before it
        GUIManager::IsCurrentView("Popup_UnlockCardView") ||
        GUIManager::IsCurrentView("Popup_SeasonPassView");
    if (isTold || (map && map->waitForInitIcon)) return;
    // Guns and skins go before the money. _waitingToShow stays set when their screen opens, so
    // whatever is left follows once the screen is gone.
    if (PresentWeapons() || GUIManager::IsCurrentView("Popup_BoxGachaView")) return;
    if (_delayFrameCounter < DELAY_FRAME) {
        // In the tutorial the first pass that would be counted drops the money instead.
        if (QV2TutorialController::IsRunning()) return DropMoney();
        ++_delayFrameCounter;
        return;
    }
    _delayFrameCounter = 0;
    // Cleared before the flights, so a reward noted later has to ask again. The amounts themselves
    // are cleared by Arrive, and without a bar they stay noted.
    _waitingToShow = false;
    if (const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance()) {
        FlyMoney(*bar);
        FlyScores(*bar);
        FlyEnergy(*bar);
    }
}

void RewardReceivedManager::HoldBack() const {
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    if (!bar) return;
    // The player's data already contains the reward: with 1000 cash of which 200 wait, the counter
    // shows 800. Once Arrive has set the amount to 0, nothing is held back here.
    if (cash.amount > 0) bar->SetFakeCash(User().GameMoney() - cash.amount);
    if (gold.amount > 0) bar->SetFakeGold(User().payMoney - gold.amount);
    if (energy.amount > 0)
        bar->SetFakeEnergy(EventShortTimeEnergyController::Instance()->CurEnergy() - int(energy.amount));
}

bool RewardReceivedManager::MayShow() const {
    const GameState state = QSystem::instance()->gameCurState();
    // During the action only the tutorial may show rewards, and there neither _waitingToShow nor
    // isShowing is asked.
    if (state == GameState::GAME_STATE_ACTION_PHRASE) return QV2TutorialController::IsRunning();
    // On the map somebody must have asked for the show, and no receive screen may be open. In
    // other states nothing is shown.
    return state == GameState::GAME_STATE_MAP && _waitingToShow && !isShowing;
}

/// Nothing flies in the tutorial: the counters jump.
void RewardReceivedManager::DropMoney() {
    // The amounts must go as well as the counters be set, or HoldBack would lower them again on
    // the next pass. The scores aren't touched and stay noted.
    cash.amount = gold.amount = energy.amount = 0;
    _delayFrameCounter = 0;
    _waitingToShow = false;
    if (const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance()) {
        bar->SetFakeCash(User().GameMoney());
        bar->SetFakeGold(User().payMoney);
        bar->SetFakeEnergy(-1);
    }
}

// --- Guns and skins ---------------------------------------------------------------------------------------

/// One gun and one skin get a screen each; more of them share one.
bool RewardReceivedManager::PresentWeapons() {
    if (_weaponIds.empty() && _weaponSkinIds.empty()) return false;
    // True for one gun with at most one skin. With one of each, the gun is shown first and the
    // skin stays in its list for the next screen; two guns and a skin, or a gun and two skins, go
    // together.
    const bool isGunAlone = _weaponIds.size() == 1 && _weaponSkinIds.size() <= 1;
    PopupReceiveWeaponData& data = *GUIManager::UIState()->PopupReceiveWeaponData;
    // A null list is neither shown nor emptied, which is what keeps the skin waiting.
    CreateWeaponInfos(data.WeaponInfos, &_weaponIds, isGunAlone ? nullptr : &_weaponSkinIds);
    data.ShowAnim = true;
    // Keeps later passes on the map from opening a second screen over this one.
    isShowing = true;
    GUIManager::ShowView("Screen_ReceiveWeaponView");
    return true;
}

void RewardReceivedManager::CreateWeaponInfos(WeaponInfos& weaponInfos, Names* weaponIds,
                                              Names* weaponSkinIds) {
    constexpr int kNew = 0, kSeen = 1;
    UserData& user = User();
    weaponInfos.clear();
    // The names are moved out of the list as they are read, so no later pass can present them
    // twice.
    for (const std::string& gun : weaponIds ? std::exchange(*weaponIds, {}) : Names()) {
        // Index 0 stands for the gun without a skin; a skin's key without an index gets the same
        // below.
        weaponInfos.add({gun, 0});
        // A gun given in the tutorial counts as visited at once, so it isn't marked as new
        // afterwards.
        user.GunAcquiredVisitStatus().set(gun, QV2TutorialController::IsRunning() ? kSeen : kNew);
    }
    for (const std::string& skin : weaponSkinIds ? std::exchange(*weaponSkinIds, {}) : Names()) {
        const auto& [gun, index] = SkinKeyParts(skin);
        weaponInfos.add({gun, index.value_or(0)});
        const auto row = Tables().configItem()->GetConfigByName(gun);
        // If the gun is owned, its skin is marked as new among the acquired ones. Otherwise the
        // skin and its gun both get the mark in the secondary list, so that the gun leads to the
        // skin.
        if (row && user.Inventory().contains(row->idItem)) {
            user.GunAcquiredVisitStatus().set(skin, kNew);
        } else {
            user.GunAcquiredSecondaryVisitStatus().set(skin, kNew);
            user.GunAcquiredSecondaryVisitStatus().set(gun, kNew);
        }
    }
    QSystem::instance()->state.isGameResourceChanged = true;
    // Saved at once, as the marks were changed here and the lists they came from are now empty.
    QSystem::instance()->SaveGame();
}

// --- Flights ----------------------------------------------------------------------------------------------

Vector3 RewardReceivedManager::StartOf(const Waiting& kind) {
    const Handle<ControlMapView> map = ControlMapView::instance();
    // Scores start at the icon of the last win if the map has one, and otherwise at the place
    // noted with them.
    return map && map->GetLastWinIcon() ? map->GetLastWinIcon()->object().position() : kind.position;
}

void RewardReceivedManager::Arrive(Waiting& kind, std::function<void(int)> arrive) {
    // The amount is taken and cleared in one step, and the callback keeps its own copy. If 50 are
    // added while 200 fly, the 200 arrive unchanged and the 50 wait for a flight of their own.
    const int amount = int(std::exchange(kind.amount, 0));
    after(this, seconds(kArrival), [arrive = std::move(arrive), amount] { arrive(amount); });
}

void RewardReceivedManager::FlyMoney(TopPersistentHUD& bar) {
    if (cash.amount > 0) {
        const Vector3 from = CashPosition();
        // The effect must start before Arrive, which sets the amount to 0.
        bar.ShowCashEffect(from.x, from.y, cash.amount, FlyingCash());
        Arrive(cash, [this, counter = bar.CashPos](int amount) {
            // The counter's place is worked out on arrival, not at the start, so the number
            // appears where the counter is by then. The event comes last because the record has to
            // be complete.
            FloatAt(PlaceOfCounter(counter)).gamemoney = amount;
            GamemoneyChange.raise();
        });
    }
    if (gold.amount > 0) {
        const Vector3 from = GoldPosition();
        bar.ShowGoldEffect(from.x, from.y, gold.amount, GUIManager::GetSpriteRGBA("Icon_Gold0"));
        Arrive(gold, [this, counter = bar.GoldPos](int amount) {
            FloatAt(PlaceOfCounter(counter)).paymoney = amount;
            PaymoneyChange.raise();
        });
    }
}

void RewardReceivedManager::FlyScores(TopPersistentHUD& bar) {
    // Shared by the four scores, which differ in the bar's effect, the icon and what happens on
    // arrival. A score of 0 or less is skipped and raises no event.
    const auto fly = [&](Waiting& kind, auto effect, std::string_view icon, std::function<void(int)> arrive) {
        if (kind.amount <= 0) return;
        const Vector3 from = StartOf(kind);
        (bar.*effect)(from.x, from.y, int(kind.amount), GUIManager::GetSpriteRGBA(icon));
        Arrive(kind, std::move(arrive));
    };
    fly(seasonPass, &TopPersistentHUD::ShowSeasonPassScoreEffect, "icon_season_pass_score",
        [this](int score) {
            // The season pass has its own field and event; the other scores go through the item
            // kind and amount and share ItemNormalChange.
            FloatAt(AboveEventIcon(PassSystem::GetEventIcon(EventID::BATTLEPASS_SEASONPASS)))
                .seasonPassScore = score;
            SeasonPassScoreChange.raise();
        });
    fly(headShotMaster, &TopPersistentHUD::ShowHeadShotMasterScoreEffect, "headshot_master_score",
        [this](int score) {
            FloatScore(PassSystem::GetEventIcon(EventID::BATTLEPASS_HEADSHOT_MASTER),
                       PriceType::HeadShotMasterScore, score);
            ItemNormalChange.raise();
        });
    fly(bulletRush, &TopPersistentHUD::ShowBulletRushScoreEffect, "bullet_rush_score", [this](int score) {
        FloatScore(PassSystem::GetEventIcon(EventID::BULLET_RUSH), PriceType::BulletRushScore, score);
        ItemNormalChange.raise();
        // Marks the board as changed only on arrival, together with the number; the survival cup
        // below does the same.
        PassSystem::bulletRushData().IsBoardChange() = true;
    });
    fly(survivalCup, &TopPersistentHUD::ShowSurvivalCupScoreEffect, "survival_cup_score", [this](int score) {
        FloatScore(PassSystem::GetEventIcon(EventID::SURVIVAL_CUP), PriceType::SurvivalCupScore, score);
        ItemNormalChange.raise();
        PassSystem::survivalCupData().IsBoardChange() = true;
    });
}

void RewardReceivedManager::FlyEnergy(TopPersistentHUD& bar) {
    if (energy.amount <= 0) return;
    // Energy starts at the place noted with it, without asking for the icon of the last win as the
    // scores do.
    bar.ShowEnergyEffect(energy.position.x, energy.position.y, int(energy.amount),
                         GUIManager::GetSpriteBase("Icon_Energy"));
    Arrive(energy, [this, counter = bar.EnergyPos](int amount) {
        constexpr float kTextSeconds = 2;
        FloatAt(PlaceOfCounter(counter)).energy = amount;
        EnergyChange.raise(kTextSeconds);
    });
}

DESCRIBE(RewardReceivedManager, Component) {
    // Waiting rewards are kept in the component itself, so a second instance is ignored and the
    // first one keeps them.
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
