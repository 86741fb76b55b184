/*
 * Redeems typed gift codes and keeps their rewards in the preferences until the player has closed
 * the list that shows them. A code goes from BtnOKClick to the cache, then to the list of used
 * codes, and only then to the server, whose answer comes back through OnReply. Both cached and
 * fresh rewards end in Offer, which stores them, marks the code as used and opens the list. The
 * steps after the click are static, so they work without the view that sent the code.
 */
#include "meta/gifts/GiftCodeEvent.h"

#include "battle/weapons/GunInfos.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/settings/AccountActions.h"
#include "meta/settings/OlderControllers.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/View.h"

namespace QProject {

namespace {

constexpr SubMapState MAP_STATE_GIFTCODE{14};

std::string CaptionOfGift(const GiftCodeEvent::Rewards& rewards, bool firstPackCounts) {
    constexpr int kTextPack = 5728, kTextPlain = 5729;
    Shared<GiftRewardData> named;
    for (const Shared<GiftRewardData>& reward : rewards) {
        // With firstPackCounts the first product stays, otherwise each later one replaces it: of
        // the packs A and B, the caption names A for cached rewards and B for fresh ones.
        if (reward->RewardType == GiftRewardType::Sku && !(named && firstPackCounts)) named = reward;
    }
    const auto pack = named ? Tables().configPromotionPacks()->GetConfigBySku(named->strValue) : nullptr;
    // Without a product, or with one that the table doesn't know, the plain caption is used.
    if (!pack) return QUtil::GetString(kTextPlain);
    return QUtil::ParseString(kTextPack, QUtil::GetString(parseOr(pack->title, 0)));
}

}  // namespace

void GiftCodeEvent::created() {
    View::created();
    // Lets the static MarkUsed reach the input field when the server's answer arrives.
    sessionState<Run>().instance = this;
}

void GiftCodeEvent::Show() {
    View::Show();
    ShowMe();
}

void GiftCodeEvent::ShowMe() {
    QSystem& system = *QSystem::instance();
    // The state is taken only when no other one is set, and HideMe gives it back only if it is
    // still this one. Another screen's state is therefore never overwritten or cleared here.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE) system.SetSubMapState(MAP_STATE_GIFTCODE);
    object().setActive(true);
    SetActive(true);
    InputTextChange();
}

void GiftCodeEvent::HideMe() {
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == MAP_STATE_GIFTCODE) system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    object().setActive(false);
    PopupMoves::Close("Popup_GiftCodeView");
}

void GiftCodeEvent::InputTextChange() {
    // Nothing but blanks counts as no code. ShowMe and step call this too, so the button follows
    // the text without an event from the field.
    btnOK->interactable = !isBlank(inputField->text());
}

// --- Redeeming --------------------------------------------------------------------------------------------

void GiftCodeEvent::BtnOKClick() {
    constexpr int kTextNotice = 5178, kTextUsed = 5090, kTextFailed = 5091;
    const std::string code = inputField->text();
    if (isBlank(code) || !object().isActive()) return;
    BlockRayCast::BlockUntilRead();  // the answer's button lies where this one was
    const Cache cache = CacheGiftCode();
    // The cache must be asked before the used codes: Offer marks a code as used while its rewards
    // still wait, so the other order would turn the player away from them.
    if (const Rewards* waiting = cache.find(code)) {
        Offer(code, *waiting, true);
    } else if (QSystem::instance()->items.CheckUsedGiftCode(code)) {
        AccountActions::Tell(QUtil::GetString(kTextUsed));
    } else if (contains(code, "|")) {  // what can't be noted as used would pay again after every start
        log::warning(format("The gift code \"{0}\" is refused: it can't be stored.", code));
        AccountActions::Tell(QUtil::GetString(kTextFailed));
    } else {
        QMessageBox::Show(QMessageType::Blank, QUtil::GetString(kTextNotice), "Please wait");
        // The code is copied into the callback because the screen is hidden, and its field may
        // have changed, before the answer comes.
        ClaimRedeemCodeCommand(code).SendCommand(
            [code](int result, const ClaimRedeemCodeResponse& reply) { OnReply(code, result, reply); });
    }
    HideMe();
}

void GiftCodeEvent::OnReply(const std::string& code, int result, const ClaimRedeemCodeResponse& reply) {
    constexpr int kTextFailed = 5091;
    Rewards rewards;
    // Rewards are read only from an answer that also agrees; in every other case the list stays
    // empty and the failure text below is shown.
    if (result == kServerAnswered && reply.retCode == kServerAgrees) {
        const Json granted = Json::tryParse(reply.rewards);
        for (const Json& entry : granted["rewards"].elements()) {
            const auto reward = ConvertToGiftData(GiftCodeType(entry["type"].asInteger()),
                                                  int(entry["amount"].asInteger()), entry["name"].asText());
            // Unknown types come back as null and are skipped, as are money amounts of 0 or less.
            // Skins and products pass, since their number is 1 whatever the amount.
            if (reward && reward->number > 0) rewards.add(reward);
        }
    }
    if (!rewards.empty()) {
        QMessageBox::Hide();
        return Offer(code, rewards, false);
    }
    AccountActions::Tell(QUtil::GetString(kTextFailed));
    // A code that the server has answered without a usable reward isn't sent again. If no answer
    // came, it stays unmarked and the player can try once more.
    if (result == kServerAnswered) MarkUsed(code);
}

/// The list gives guns and skins as soon as it shows them, so they don't wait in the cache.
void GiftCodeEvent::Offer(const std::string& code, const Rewards& rewards, bool isCached) {
    constexpr int kTextTitle = 8328;
    // A copy is filtered, as the list still needs all rewards: of 500 gold and a skin, the cache
    // keeps the gold while the list shows both. If only skins were granted, Keep gets an empty
    // list and stores nothing for the code.
    Rewards waiting = rewards;
    waiting.removeWhere([](const auto& reward) { return reward->RewardType == GiftRewardType::GunSkin; });
    // Stored before the code is marked: a stop between the two steps leaves the rewards in the
    // cache, where typing the code again finds them. In the other order they would be lost.
    Keep(code, waiting);
    MarkUsed(code);
    // Closing the list calls Keep with no rewards, which ends the wait. If the game stops earlier,
    // the entry stays and the code can be typed in again.
    QMessageBoxRewardList::instance()->Show(QUtil::GetString(kTextTitle), CaptionOfGift(rewards, isCached),
                                            rewards, [code] { Keep(code, {}); });
}

void GiftCodeEvent::MarkUsed(const std::string& code) {
    QSystem::instance()->items.AddUsedGiftCode(code);
    if (Instance()) Instance()->inputField->setText("");
}

Shared<GiftRewardData> GiftCodeEvent::ConvertToGiftData(GiftCodeType giftType, int amount,
                                                        const std::string& name) {
    using Gift = Shared<GiftRewardData>;
    switch (giftType) {
        case GiftCodeType::PAYMONEY:
            return Gift::make(GiftRewardType::PayMoney, amount, amount, name);
        case GiftCodeType::GAMEMONEY:
            return Gift::make(GiftRewardType::GameMoney, amount, amount, name);
        case GiftCodeType::SPECIALSPACE_GAMEMONEY:
            return Gift::make(GiftRewardType::SpecialSpaceGameMoney, amount, amount, name);
        // For skins and products the server's amount isn't a count: the number is fixed at 1 and
        // the amount goes into value, where a skin's index is expected.
        case GiftCodeType::GUNSKIN:
            return Gift::make(GiftRewardType::GunSkin, 1, amount,
                              std::string(GunInfos::GetCorrectGunName(name)));
        case GiftCodeType::SKU:
            return Gift::make(GiftRewardType::Sku, 1, amount, name);
        default:
            return nullptr;
    }
}

// --- The cache --------------------------------------------------------------------------------------------

GiftCodeEvent::Cache GiftCodeEvent::CacheGiftCode() {
    // Built anew from the preferences on each call, so changes to the result aren't stored unless
    // Keep writes them.
    Cache cache;
    const Json stored = Json::tryParse(PlayerPrefs::GetString(kCacheKey));
    for (const auto& [code, entries] : stored.members()) {
        Rewards& rewards = cache.set(code, {});
        for (const Json& entry : entries.elements()) {
            rewards.add(Shared<GiftRewardData>::make(
                GiftRewardType(entry["RewardType"].asInteger()), int(entry["number"].asInteger()),
                int(entry["value"].asInteger()), entry["strValue"].asText()));
            // Set afterwards because the constructor doesn't take the sprite's name.
            rewards.last()->SpriteName = entry["SpriteName"].asText();
        }
    }
    return cache;
}

void GiftCodeEvent::Keep(const std::string& code, const Rewards& rewards) {
    // The whole cache is read, changed in one entry and written back, so the rewards of other
    // codes survive.
    Cache cache = CacheGiftCode();
    cache.set(code, rewards);
    Json stored = Json::object();
    for (const auto& [each, waiting] : cache) {
        Json entries;
        for (const Shared<GiftRewardData>& reward : waiting) {
            // The kind is stored as its number and these names are read again by CacheGiftCode;
            // changing either would make stored rewards unreadable or turn them into others.
            entries.add(Json::object()
                            .set("RewardType", int(reward->RewardType))
                            .set("SpriteName", reward->SpriteName)
                            .set("number", reward->number)
                            .set("value", reward->value)
                            .set("strValue", reward->strValue));
        }
        // Codes without rewards are left out, which is how an empty list makes Keep forget a code.
        if (!waiting.empty()) stored.set(each, entries);
    }
    PlayerPrefs::SetString(kCacheKey, stored.write());
}

Handle<SceneObject> GiftCodeController::Init() {
    if (HighScreenController::Init())
        giftcodeEvent = guiObject->componentBelow<GiftCodeEvent>(Include::Inactive);
    return guiObject;
}

void GiftCodeController::Show(const Parameters& parameters) {
    // Needs the view that Init found. ShowMe sets the map state and the button before the
    // controller shows itself.
    giftcodeEvent->ShowMe();
    GuiController::Show(parameters);
}

DESCRIBE(GiftCodeEvent, View) {
    FIELDS(inputField, btnOK);
    OPERATIONS(BtnOKClick, BtnCancelClick);
}
DESCRIBE(GiftCodeController, HighScreenController) {}

}  // namespace QProject
