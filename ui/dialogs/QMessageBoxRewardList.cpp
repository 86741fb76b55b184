/*
 * Lists rewards and pays them out when the list closes. Show builds a row for each reward and
 * queues its grant in ClaimRewardAction. Hide runs the queue through HandOut, calls OnStartClaim
 * and starts CompleteClaim, which waits for owed boxes and a reopened list before it calls
 * OnCompleteClaim. Guns and skins differ: FillGun gives them while the row is built and queues
 * only the announcement. The normal space is forced from Show until Hide.
 */
#include "ui/dialogs/QMessageBoxRewardList.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Used both for the gold that is credited and for the amount that is announced, so the two agree.
constexpr int kGoldForDuplicate = 50;

QSystem& Game() {
    return *QSystem::instance();
}

}  // namespace

Handle<QMessageBoxRewardList> QMessageBoxRewardList::instance() {
    return SharedBox<QMessageBoxRewardList>("Prefab/UI/GuiManager/_UICamera/222QMessageBoxRewardList");
}

void QMessageBoxRewardList::enabled() {
    // Paired with the removal in disabled, so that switching the list on again does not add a
    // second handler.
    btnOk->clicked.add(this, &QMessageBoxRewardList::Hide);
}

void QMessageBoxRewardList::disabled() {
    btnOk->clicked.remove(this, &QMessageBoxRewardList::Hide);
}

// --- Showing ----------------------------------------------------------------------------------------------

void QMessageBoxRewardList::Show(const std::string& title, const std::string& caption,
                                 const GiftRewards& giftRewards, std::function<void()> markClaimed) {
    HandOut();  // of a list that nobody has closed
    // Rewards belong to the normal game, wherever they are shown.
    EventShortTimeController::ForceNormalSpace() = true;
    object().setActive(true);
    txtTitle->setText(toUpper(title));
    txtCaption->setText(caption);
    // The old rows may go only after HandOut, whose grants read the positions of their icons.
    container->destroyChildren();
    // The box stays open with the error text. markClaimed is not queued, so nothing is marked as
    // claimed, and Hide finds no grants unless others are added first.
    if (giftRewards.empty()) {
        log::error("Can't found any reward, please check");
        txtCaption->setText("Something went wrong. Please enter another code.");
        return;
    }
    // First in the queue, so it runs before the grants of the rewards.
    if (markClaimed) ClaimRewardAction.push_back(std::move(markClaimed));
    for (const Shared<GiftRewardData>& reward : giftRewards) {
        if (!reward) continue;
        if (Grant grant = AddRow(*reward)) ClaimRewardAction.push_back(std::move(grant));
        // Queued even when the reward has no grant of its own, so the queue is empty only if
        // markClaimed and all rewards are missing.
        ClaimRewardAction.push_back(RewardReceivedManager::ShowReward);
    }
    // FillGun may already have unlocked something or credited gold. The queued grants are not part
    // of this save; HandOut saves again after running them.
    Game().SaveGameLocal();
}

/// Answers what is done for it when the list closes.
QMessageBoxRewardList::Grant QMessageBoxRewardList::AddRow(const GiftRewardData& reward) {
    constexpr float NORMAL_CELL_WIDTH = 200;
    constexpr float SKIN_CELL_WIDTH = 300;
    const Handle<SceneObject> object =
        world().copy(load<SceneObject>("Prefab/UI/QMessageBoxRewardItem"), container);
    const Handle<QMessageRewardItem> row = object->component<QMessageRewardItem>();
    row->Converter->setActive(false);
    row->NumberLbl->setText(QUtil::GetStringFormatNum(reward.number));
    const bool isWide =
        reward.RewardType == GiftRewardType::GunSkin || reward.RewardType == GiftRewardType::Card;
    object->getOrAdd<LayoutElement>()->setMinimumSize({isWide ? SKIN_CELL_WIDTH : NORMAL_CELL_WIDTH, -1});

    const auto show = [&](const Handle<Sprite>& sprite) { ShowSprite(row->IconSprt, sprite); };
    // Looks up the position when the grant runs, not now. The row may be gone by then, in which
    // case the zero vector is used.
    const auto place = [icon = row->IconSprt] { return icon ? icon->object().position() : Vector3(); };
    // The grants run long after this call, so they capture these copies instead of relying on the
    // reward.
    const int number = reward.number;
    const int value = reward.value;
    switch (reward.RewardType) {
        case GiftRewardType::GameMoney:
            show(GUIManager::GetSpriteBase("Icon_Money3"));
            return [=] {
                Game().money.AddBaseGameMoney(number);
                RewardReceivedManager::AddCash(number, place());
            };
        case GiftRewardType::PayMoney:
            show(GUIManager::GetSpriteBase("Icon_Gold3"));
            return [=] {
                Game().money.AddPayMoney(number, TradeFeature::Giftcode);
                RewardReceivedManager::AddGold(number, place());
            };
        case GiftRewardType::SpecialSpaceGameMoney:
            show(GUIManager::GetSpriteRGBAForceSpecialSpace("Icon_Money3"));
            return [=] {
                Game().money.AddSpecialSpaceGameMoney(number);
                RewardReceivedManager::AddCash(number, place());
            };
        case GiftRewardType::GunSkin:
            return FillGun(reward, *row);
        case GiftRewardType::Card:
            show(CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(CardRarity(value))));
            // The value of a card reward is its rarity, and the number is passed on as the amount.
            return [=] {
                BoxGachaManager::OnShowBoxGachaPopUp(
                    BoxGachaManager::GenerateCardReward(value, number, BoxEarnLocation::EVENTSHORTTIME));
            };
        case GiftRewardType::Box:
            // An id without a record only leaves the icon unset; the box is still added when the
            // list closes.
            if (const auto box = ConfigManager::instance().ConfigBoxMainMission()->GetRecordById(value)) {
                show(CardSystemController::GetSpriteRGBA(box->boxImage));
            }
            return [=] { OwedBoxes::Add(value, BoxEarnLocation::EVENTSHORTTIME, number); };
        case GiftRewardType::Sku:
            show(GUIManager::GetSpriteRGBA("bag_cash_gold"));
            row->NumberLbl->setText("");
            return [=, sku = reward.strValue] {
                PaymentController::ApplyPurchase(sku);
                RewardReceivedManager::ShowLastPurchaseReward(place());
            };
        case GiftRewardType::None:
            break;
    }
    // The row is displayed all the same, but Show queues no grant for it.
    return {};
}

/// A gun or skin is the player's at once. One that he has already becomes gold.
QMessageBoxRewardList::Grant QMessageBoxRewardList::FillGun(const GiftRewardData& reward,
                                                            QMessageRewardItem& row) {
    const std::string& gun = reward.strValue;
    // Only a single, named gun or skin can be given. Otherwise the row keeps its number and
    // nothing is unlocked.
    if (gun.empty() || reward.number != 1) return {};
    // A value below 1 means the gun itself, a higher one a skin of it: "Gun" with value 2 becomes
    // the skin "Gun_2".
    const bool isGun = reward.value < 1;
    const std::string skin = gun + "_" + std::to_string(reward.value);
    const int skinName = ConfigManager::instance().configItemSkin()->GetSkinNameResourceId(gun, reward.value);
    const Shared<ItemConfig> config = ConfigManager::instance().configItem()->GetConfigByName(gun);
    row.NumberLbl->object().setActive(false);
    row.NameLbl->object().setActive(true);
    // The skin's own name comes first, then the gun's name from its config in capitals, and last
    // the plain identifier if there is no config.
    row.NameLbl->setText(skinName > 0 ? QUtil::GetString(skinName)
                         : config     ? toUpper(QUtil::GetString(config->idName))
                                      : gun);
    GUIManager::LoadSpriteGunOrSkin(row.IconSprt, isGun ? gun : skin);

    // Has to be asked before the unlock below; afterwards a new gun or skin could pass for a
    // duplicate and be turned into gold.
    const bool isOwned = isGun ? Game().guns.isOwnedGun(gun) : Game().skins.isOwnedGunSkin(skin);
    Game().skins.UnlockGunByEvent(gun, reward.value);
    if (!isOwned) {
        if (isGun) return [gun] { RewardReceivedManager::AddWeapon(gun); };
        return [skin] { RewardReceivedManager::AddWeaponSkin(skin); };
    }
    row.Converter->setActive(true);
    // Credited at once. The returned grant only reports the gold when the list closes and does not
    // add it to the money again.
    Game().money.AddPayMoney(kGoldForDuplicate, TradeFeature::Giftcode);
    return [icon = row.IconSprt] {
        RewardReceivedManager::AddGold(kGoldForDuplicate, icon ? icon->object().position() : Vector3());
    };
}

// --- Closing ----------------------------------------------------------------------------------------------

void QMessageBoxRewardList::Hide() {
    object().setActive(false);
    EventShortTimeController::ForceNormalSpace() = false;
    // Happens after a list without rewards, or when Hide is called again. There is nothing to wait
    // for, so completion follows at once, and OnStartClaim is dropped without being run.
    if (ClaimRewardAction.empty()) {
        // Both callbacks are emptied before this one runs, so it can set new ones for another list
        // without losing them.
        const std::function<void()> complete = std::exchange(OnCompleteClaim, {});
        OnStartClaim = {};
        if (complete) complete();
        return;
    }
    HandOut();
    const std::function<void()> begin = std::exchange(OnStartClaim, {});
    if (begin) begin();
    Game().start(CompleteClaim());  // the list itself is hidden
}

void QMessageBoxRewardList::HandOut() {
    // Taken out first: each reward is handed out once, however often the list closes.
    const std::vector<Grant> grants = std::exchange(ClaimRewardAction, {});
    // Without grants nothing has changed, so there is nothing to save.
    if (grants.empty()) return;
    for (const Grant& grant : grants) guarded("reward", grant);
    Game().SaveGameLocal();
}

Routine QMessageBoxRewardList::CompleteClaim() {
    // The routine can outlive the list, so it holds a handle that can be checked after the wait.
    const Handle<QMessageBoxRewardList> list = this;
    // A list that is opened again in the meantime delays completion until it is closed too. If the
    // list is gone, only the owed boxes count.
    co_await whileHolds([list] { return OwedBoxes::AreComingUp() || (list && list->object().isActive()); });
    if (!list) co_return;
    // Two routines can be waiting when the list was closed twice. The first to continue takes the
    // callback and the other finds it empty, so it runs once.
    const std::function<void()> complete = std::exchange(list->OnCompleteClaim, {});
    list->OnStartClaim = {};
    if (complete) complete();
}

DESCRIBE(QMessageRewardItem, Component) {
    FIELDS(NumberLbl, NameLbl, IconSprt, Converter);
}
DESCRIBE(QMessageBoxRewardList, Component) {
    FIELDS(btnOk, txtTitle, txtCaption, container);
}

}  // namespace QProject
