/*
 * Checks a new player name, takes the gold for it if one is due, then stores it and tells the
 * profile. Both buttons and the Enter key end in Rename, which differs only by price. The callback
 * in OnHide belongs to the session rather than the view, so it can be set before the popup exists,
 * and Close runs it after asking for the popup to close.
 */
#include "meta/profile/ChangeNameView.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/texts/ConfigNames.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Text.h"
#include "engine/base/WordCharacters.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/settings/AccountActions.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/UISystem.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

bool ChangeNameView::IsValidName(std::string_view name) {
    // Spaces count towards the longest length but not the shortest. "Ann B" has 5 characters and 4
    // letters and fits, while "A B C" has 3 letters and is too short. Lengths are in UTF-16 units,
    // so a character beyond the basic plane counts as two.
    const std::string letters = replaceAll(name, " ", "");
    if (utf16Length(name) > kLongest || utf16Length(letters) < kShortest) return false;
    if (!std::ranges::all_of(toCharacters(letters), isWordCharacter)) return false;
    // Bad words are looked for in the name with its spaces, anywhere inside it.
    return !Tables().ConfigBadWords()->records.find(
        [name](const auto& row) { return contains(name, row->restriction); });
}

std::function<void()>& ChangeNameView::OnHide() {
    struct Waiting {
        std::function<void()> callback;
    };
    // Returned by reference, so that callers can assign the callback and Close can empty it.
    return sessionState<Waiting>().callback;
}

void ChangeNameView::created() {
    View::created();
    inputName->submitted.add(Handle<Object>(this), [this](const std::string&) {
        // Enter works only while the free button is on show.
        if (btnAccept->object().isActiveSelf()) OnAcceptClick();  // the Enter key buys nothing
    });
}

void ChangeNameView::enabled() {
    constexpr int kTextHint = 102420;
    txtPrice->setText(IntExtensions::ConvertNumericOutBattle(changePrice));
    txtPlaceholder->setText(QUtil::ParseString(kTextHint, kShortest, kLongest));
    // A stored name that passes the check makes this a paid change; an empty or invalid one gets
    // the free button.
    const bool hasName = IsValidName(User().playerName);
    btnAccept->object().setActive(!hasName);
    btnChangeByGold->object().setActive(hasName);
}

/// It waits unseen while the player fetches gold from the shop.
void ChangeNameView::frame() {
    const bool isShopping = GUIManager::IsCurrentView("Screen_ShopBankView");
    SetActive(!isShopping);
    btnLater->object().setActive(!isShopping);
}

void ChangeNameView::Rename(int price) {
    constexpr int kTextInvalid = 102417;
    // While the popup is hidden behind the shop, nothing may rename or pay.
    if (!object().isActive()) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const std::string name(trimmed(inputName->text()));
    if (!IsValidName(name)) return AccountActions::Tell(QUtil::GetString(kTextInvalid));
    // Taken before the payment, which lowers the balance: with 700 gold and a price of 500, a
    // later test would compare 500 with 200 and refuse a name already paid for.
    const bool canPay = price <= User().payMoney;
    if (price > 0)
        QSystem::instance()->money.AddPayMoney(-price, TradeFeature::Unknown);  // or offers the missing gold
    // Without enough gold the popup stays open with the typed name, ready for another try.
    if (!canPay) return;
    User().playerName = name;
    User().SetUserName(name);  // the one that the profile shows
    QSystem::instance()->SaveGameLocal();
    Wrenkit::UI::UISystem::Instance().GetEventManager().PostEvent(
        {nullptr, Wrenkit::UI::UIEventType::UserEvent, "UpdateUserProfile", {}});
    Close();
}

void ChangeNameView::OnLaterClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    Close();
}

void ChangeNameView::Close() {
    PopupMoves::Close("Popup_ChangeNameView");
    // The callback is taken out before it runs, so it runs once and may itself set the next one.
    if (const std::function<void()> callback = std::exchange(OnHide(), {})) callback();
}

DESCRIBE(ChangeNameView, View) {
    FIELDS(changePrice, inputName, txtPlaceholder, txtPrice, btnLater, btnAccept, btnChangeByGold);
    OPERATIONS(OnAcceptClick, OnChangeByGoldClick, OnLaterClick);
}

}  // namespace QProject
