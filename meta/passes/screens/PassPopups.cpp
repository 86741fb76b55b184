/*
 * Runs the popups around a pass: two season offers, the rules, and the introduction of the raid
 * pass. SeasonOffer supplies the opening, the countdown and the closing; its children fill in
 * their items first and then call its Show. Each frame it asks the virtual IsOver, so a child can
 * add its own reason to close. Views leave through GUIManager::BackHandle on the topmost layer.
 */
#include "meta/passes/screens/PassPopups.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/ConfigSeasonPass.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/passes/PassTables.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/screens/TimeLeft.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PassRuleData.h"
#include "ui/widgets/tooltips/GunSkinToolTip.h"

namespace QProject {

namespace {

constexpr EventID kSeason = EventID::BATTLEPASS_SEASONPASS;

void CloseWithSound() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

}  // namespace

// --- What a season sells ----------------------------------------------------------------------------------

bool SeasonOffer::IsOver() const {
    return PassSystem::SeasonPassData().startTimeInTick == 0 || PassSystem::RemainTime_SeasonPass() < 1;
}

void SeasonOffer::Show() {
    // OnExitBtnClick leaves the panel shrunk to 0 at collapsePoint, so scale and position are
    // restored before it is shown again.
    panel->setLocalScale(Vector3::one());
    panel->setLocalPosition({});
    // Read before View::Show, so that showing a popup that is already active doesn't replay the
    // opening move.
    const bool isNew = !IsActive();
    View::Show();
    const Vector3* from = Wrenkit::UI::ParameterAs<Vector3>(GetData(), 0);
    // Parameter 0 is optional. Without it the popup opens with no move, and on exit the panel
    // shrinks where it stands.
    collapsePoint = from ? *from : panel->position();
    if (isNew && from) GUIManager::DoAnimShow(panel, *from, {});
}

void SeasonOffer::frame() {
    if (!IsOver()) return ShowTimeLeft(*_timeRemaining, kSeason);
    if (!IsActive()) return;
    // Input is shut off before BackHandle, so that no button of the popup is pressed on its way
    // out.
    CanvasGroup()->interactable = false;  // once
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

/// It takes no second press while it shrinks.
void SeasonOffer::OnExitBtnClick() {
    constexpr float kSeconds = 0.25f;
    if (!IsActive()) return;
    CanvasGroup()->interactable = false;
    // Move and shrink share the same 0.25 seconds. BackHandle waits for the sequence to complete,
    // or the popup would be gone before the move is seen.
    Sequence(panel)
        .append(tweenPosition(panel, collapsePoint, kSeconds))
        .join(tweenScale(panel, 0, kSeconds))
        .onComplete([] { GUIManager::BackHandle(ViewLayerType::Topmost); });
}

// --- The pass ---------------------------------------------------------------------------------------------

void PopupBuySeasonPass::Show() {
    _txtPrice->setText(PassProduct::Of(kSeason, PassPremiumType::Premium).Price());
    InitItems();
    SeasonOffer::Show();
}

/// Skins that the player has are paid in gold, and not shown.
void PopupBuySeasonPass::InitItems() {
    constexpr const char* str = "Instantly get an\r\n<b><color=#FFC548>{0}</color></b>";
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    std::string skins[] = {pass.skinRewardToGold > 0 ? "" : pass.skinReward,
                           pass.skinRewardToGold2 > 0 ? "" : pass.skinReward2};
    _txtGunName->setText("");
    // An empty skinReward2 marks a season with one skin. Its key then comes from the premium
    // rewards of the table and replaces whatever entry 0 held.
    if (pass.skinReward2.empty()) {
        const auto rewards = Tables().configSeasonPass()->GetPremiumPassReward();
        const RaidPassReward* skin = rewards.find("Skin");
        skins[0] = skin ? skin->itemid : "";
        if (const auto row = PackGun(skins[0]).SkinRow())
            _txtGunName->setText(format(str, Capitals(row->nameID)));
    }
    _goRewardSkin->setActive(!skins[0].empty() || !skins[1].empty());
    // If both skins are set and skinRewardToGold is 500, entry 0 is empty: image 0 is hidden and
    // image 1 is shown. The array skins has two entries, so the template may hold no more than two
    // images.
    for (int i = 0; i < _gunSkins.size(); ++i) {
        _gunSkins[i]->object().setActive(!skins[i].empty());
        if (!skins[i].empty()) GUIManager::LoadSpriteGunOrSkin(_gunSkins[i], skins[i]);
    }
}

/// The grant closes the popup.
void PopupBuySeasonPass::OnBuyPremiumPassClick() {
    PaymentController::Buy(std::string(PassProduct::Of(kSeason, PassPremiumType::Premium).sku));
}

// --- The pack of skins ------------------------------------------------------------------------------------

bool PopupBuySeasonPassSkin::IsOver() const {
    // SeasonOffer::frame asks this too, so the popup closes by itself once the pack is bought.
    return SeasonOffer::IsOver() || PassSystem::SeasonPassData().isBoughtSkinPack;
}

void PopupBuySeasonPassSkin::Show() {
    // InitItems runs on the first Show only, while the season's sprites are set on each one.
    if (!std::exchange(_isInit, true)) InitItems();
    _imgBG->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_VIEW_BG_SPRITE));
    _imgName->setSprite(PassSystem::GetSeasonPassSprite(PassSystem::SEASON_PASS_NAME_SPRITE));
    SeasonOffer::Show();
}

void PopupBuySeasonPassSkin::InitItems() {
    constexpr int kTextMissing = 104512;
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    // A rate of 0.6 picks the regular pack; exactly 0.5 already picks the sale-off one.
    const std::string_view sku = pass.GetRemainTimeRate() > 0.5f
                                     ? PromotionSystem::SEASON_PASS_SKIN_PACK
                                     : PromotionSystem::SEASON_PASS_SKIN_PACK_SALE_OFF;
    _packContent->Init(Tables().configPromotionPacks()->GetConfigBySku(sku));
    // The running season's row is found by lastSeasonId + 1, so a lastSeasonId of 4 asks for 5.
    // That row must exist, as its fields are read right away.
    const auto skins = Tables().configSeasonPassSkinReward()->GetRecord(pass.lastSeasonId + 1);
    _gun1ToolTip->Refresh(skins->picname3, skins->skinindex3);
    _gun2ToolTip->Refresh(skins->picname4, skins->skinindex4);
    for (const auto& [label, gun] :
         {std::pair{_gun1Missing, skins->picname3}, {_gun2Missing, skins->picname4}}) {
        label->setText(QUtil::GetString(kTextMissing));
        label->object().parent()->setActive(!PackGun(gun).HasGun());
    }
}

// --- Rules and introduction -------------------------------------------------------------------------------

void PopUpPassRule::PreRender() {
    const List<std::string> rules =
        Tables().configPassRule()->GetRuleByEventId(GUIManager::UIState()->passRuleData->eventId);
    // With 6 labels and 4 rules the last two labels are hidden. Rules beyond the number of labels
    // are not shown.
    for (int i = 0; i < lst_TextRule.size(); ++i) {
        lst_TextRule[i]->object().setActive(i < rules.size());
        if (i < rules.size())
            lst_TextRule[i]->setText(ResourceStringController::GetLocalizedString(rules[i], ""));
    }
}

void PopUpPassRule::OnClickClosePopUp() {
    CloseWithSound();
}

void PopUpIntroducePass::OnClickBuyPass() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
    // The choice of pass is stored in the UI state before ShowView, so that the purchase screen
    // finds it on opening.
    GUIManager::UIState()->UpdatePurchasePassViewData(EventID::BATTLEPASS_RAIDBOSS, {});
    GUIManager::ShowView("Screen_PurchasePassView");
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

void PopUpIntroducePass::OnClickClosePopUp() {
    CloseWithSound();
}

// Names the members that the template sets; collapsePoint is worked out in Show and stays out.
DESCRIBE(SeasonOffer, View) {
    FIELDS(_timeRemaining, _imgBG);
    OPERATIONS(OnExitBtnClick);
}
DESCRIBE(PopupBuySeasonPass, SeasonOffer) {
    FIELDS(_goRewardSkin, _gunSkins, _txtGunName, _txtPrice);
    OPERATIONS(OnBuyPremiumPassClick);
}
DESCRIBE(PopupBuySeasonPassSkin, SeasonOffer) {
    FIELDS(_imgName, _packContent, _gun1ToolTip, _gun2ToolTip, _gun1Missing, _gun2Missing);
}
DESCRIBE(PopUpPassRule, View) {
    FIELDS(lst_TextRule);
    OPERATIONS(OnClickClosePopUp);
}
DESCRIBE(PopUpIntroducePass, View) {
    OPERATIONS(OnClickBuyPass, OnClickClosePopUp);
}

}  // namespace QProject
