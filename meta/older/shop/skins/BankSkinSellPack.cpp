/*
 * Runs one card of the skin shop, which has two states that change apart from each other: the
 * picture, which may have to be downloaded, and the sale status, asked anew from the record
 * whenever it is needed. Init sets both; frame() then runs the countdowns and asks again for a
 * picture that failed. A click passes the status, the picture and the ownership of the gun before
 * the player is asked, and BuySkin checks the status once more before it takes the money.
 */
#include "meta/older/shop/skins/BankSkinSellPack.h"
#include "core/system/SkinDownloads.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/older/equipment/skins/ControlItemSkin.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/cards/PopIn.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIActionEvent.h"

namespace QProject {

namespace {

using enum GunSkinSaleStatus;

void Notice(const char* text) {
    QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", text, QMessageBox::Hide);
}

std::string ComingSoon() {
    const CountryUseLanguages language = QSystem::instance()->langUseByCountry();
    const bool keepsCase = language == CountryUseLanguages::VN || language == CountryUseLanguages::TUR;
    return keepsCase ? "Coming soon" : "COMING SOON";
}

// Called for states other than Available, None and NA, which InitStatus handles itself. The texts
// for WaitingForAvailable and NextEvent stand only until frame() puts the countdown in their
// place.
std::string TextOf(GunSkinSaleStatus status) {
    switch (status) {
        case Comingsoon:
            return ComingSoon();
        case InEvent:
            return "REWARD FROM EVENT";
        case NextEvent:
            return "Reward from event";
        case WaitingForAvailable:
            return "Available in ";
        default:
            return "YOU OWNED";
    }
}

}  // namespace

void BankSkinSellPack::Init(const Shared<SkinForSaleRecord>& record) {
    skin = record;
    skinname->setText(toUpper(NameOfSkin(skin->picName, skin->skinIndex)));
    skininfo->setText(GunSkinManager::GetSkinDetailUGUI(skin->picName, skin->skinIndex));
    CheckForSkinDownload();
    InitStatus();
    if (popsIn) PopIn(*this);
}

// --- Its picture ------------------------------------------------------------------------------------------

void BankSkinSellPack::CheckForSkinDownload() {
    const std::string name = PictureOfSkin(skin->picName, skin->skinIndex);
    if (const Handle<Sprite> sprite = LoadedSkinPicture(name)) return ShowPicture(Picture::There, sprite);
    QSystem& system = *QSystem::instance();
    // Being offline is a failure only if the bundle isn't cached either; a cached one still goes
    // through the request below.
    if (!system.isNetworkAvailable() && !DownloadManager::IsBundleCached(QUtil::AntiSpace(name) + ".qvobj"))
        return ShowPicture(Picture::Failed);
    ShowPicture(Picture::OnItsWay);
    // The answer can come after the card is destroyed, so the callbacks hold a handle they can
    // test, not a bare this.
    const Handle<BankSkinSellPack> card(this);
    system.skinDownloads.RequestDownloadSkinFromCDN(
        name,
        [card](const std::string& arrived) {
            const Handle<Sprite> sprite = LoadedSkinPicture(arrived);
            if (card && sprite) card->ShowPicture(Picture::There, sprite);
        },
        [card](int code) {
            // The code kSkinOnItsWay isn't a failure: the card goes on waiting.
            if (card && code != theme::SkinDownloads::kSkinOnItsWay) card->ShowPicture(Picture::Failed);
        },
        false);
}

void BankSkinSellPack::ShowPicture(Picture state, const Handle<Sprite>& sprite) {
    constexpr float delaycheckdownload = 5;
    picture = state;
    pic->setSprite(sprite);
    waitfordownload->setActive(state == Picture::OnItsWay);
    noconnection->setActive(state == Picture::Failed);
    // Only a failure starts the timer, and frame() then asks again after 5 real seconds. In the
    // other states 0 keeps it off. Each new failure passes here and starts it anew.
    timercheckdownload = state == Picture::Failed ? delaycheckdownload : 0;
}

// --- Its state --------------------------------------------------------------------------------------------

void BankSkinSellPack::InitStatus() {
    const GunSkinSaleStatus state = skin->SellStatus();
    // These two states leave the card as it was.
    if (state == None || state == NA) return;
    const bool isSold = state == Available;
    pricegroup->setActive(isSold);
    goldIcon->setActive(isSold);
    status->object().setActive(!isSold);
    isSold ? ShowPrice() : status->setText(TextOf(state));
}

void BankSkinSellPack::ShowPrice() {
    constexpr int kTextPercent = 5650;
    const int now = skin->SaleOffPrice(), usual = skin->price;
    const bool isReduced = now < usual;
    // With AutoSaleOff the server's rate is shown as it is. Otherwise it is worked out and cut to
    // a whole number: 300 down to 200 gives 100 * 100 / 300 = 33. A usual price of 0 gives 0,
    // which avoids dividing by it.
    const int percent = skin->AutoSaleOff ? ServerConfigManager::SkinShopSaleOffRate()
                        : usual > 0       ? (usual - now) * 100 / usual
                                          : 0;
    price->setText(std::to_string(now));
    oldprice->setText(std::to_string(usual));
    oldprice->object().setActive(isReduced);
    saleoff->setActive(isReduced);
    saleoff_banner->setActive(isReduced && ServerConfigManager::Offers().IsEnablePopupRating);
    saleoff_percent->setText(QUtil::ParseString(kTextPercent, percent));
}

void BankSkinSellPack::frame() {
    // Frames can pass before Init has set a record.
    if (!skin) return;
    const GunSkinSaleStatus state = skin->SellStatus();
    if (state == WaitingForAvailable) ShowTimeLeft("AVAILABLE IN");
    if (state == NextEvent) ShowTimeLeft("NEXT EVENT");
    if (timercheckdownload <= 0) return;
    timercheckdownload -= clock().realDeltaTime();
    if (timercheckdownload <= 0) CheckForSkinDownload();
}

/// At its end the skin has a new state.
void BankSkinSellPack::ShowTimeLeft(const char* caption) {
    // Ticks are cut to whole seconds, so the last 0.9 seconds count as 0. InitStatus then runs on
    // each frame until the status itself changes.
    const int left = int(skin->GetRemainTime() / Span::kPerSecond);
    if (left < 1) return InitStatus();
    status->setText(format("{0}\n{1}", caption, QUtil::TimeToStringFull(left)));
}

// --- Buying -----------------------------------------------------------------------------------------------

void BankSkinSellPack::OnItemClick() {
    switch (skin->SellStatus()) {
        case Available:
            break;
        case Comingsoon:
        case WaitingForAvailable:
            return Notice("Coming soon");
        case NextEvent:
            return Notice("This skin will be available in next event");
        case UserOwned:
            return Notice("You owned this skin");
        // InEvent ends here as well: its card says where the skin comes from, and a click does
        // nothing.
        default:
            return;
    }
    if (picture != Picture::There) return Notice("You have to download this skin");
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(skin->picName);
    // A skin is sold only to those who have its gun; the others are offered the gun first, and the
    // card is refreshed after that.
    User().Inventory().contains(gun->idItem) ? ShowPopupBuySkin() : ShowPopupBuyGun(gun);
}

void BankSkinSellPack::ShowPopupBuyGun(const Shared<ItemConfig>& gun) {
    ControlItemSkin::BuyGunToUnlockSkin(gun, [card = Handle<BankSkinSellPack>(this)] {
        if (card) card->Refresh();
    });
}

void BankSkinSellPack::ShowPopupBuySkin() {
    const auto buy = [card = Handle<BankSkinSellPack>(this)] {
        QMessageBox::Hide();
        if (card) card->BuySkin();
    };
    QMessageBox::Show(QMessageType::Question, "Notice", "Do you want to buy this skin?", buy,
                      QMessageBox::Hide);
}

void BankSkinSellPack::BuySkin() {
    // The status may have changed while the question was open, so the check made on the click
    // isn't enough.
    if (skin->SellStatus() != Available) return;  // nobody pays twice
    QSystem& system = *QSystem::instance();
    const int cost = skin->SaleOffPrice();
    {
        // Payment, unlocking and saving lie within the life of this object; the braces end it
        // before the tracking and the events below.
        const OneSave together;
        system.money.AddPayMoney(-cost, TradeFeature::BuySkinInShop);
        // AddPayMoney reports through this flag, so it has to be read right after the call. If the
        // payment failed, nothing is unlocked, saved or tracked.
        if (!system.features.isSpentGoldSuccess) return;
        system.skins.UnlockGunSkinOnly(skin->picName, skin->skinIndex, true);
        system.SaveGameLocal();
    }
    TrackingManager::LogFBSellingSkin(SkinKey(skin->picName, skin->skinIndex), cost, "ShopSkin", "GUN-SKIN");
    InitStatus();
    GameDirector::Events().HandleEvent(GUIActionEvent(
        Query::Create("OpenOrRefreshWeaponSkinView",
                      {format("picname={0}", skin->picName), format("skinid={0}", skin->skinIndex)})));
    system.properties.CallSkinSaleOffChange();
}

DESCRIBE(BankSkinSellPack, Component) {
    FIELDS(pic, waitfordownload, noconnection, skinname, skininfo, status, pricegroup, goldIcon, saleoff,
           saleoff_banner, price, oldprice, saleoff_percent, popsIn);
    OPERATIONS(OnItemClick);
}

}  // namespace QProject
