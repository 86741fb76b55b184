/*
 * Draws one reward as an icon with two ghost copies, and works out how much of it the player gets.
 * Init sets the kind, the sizes and an unblurred state, but leaves the amount's text to Refresh,
 * which has to be called after it. A rolling reel calls FakeRollEffect again and again. AmountOf
 * serves both the table of prizes and the payout, so the two agree.
 */
#include "meta/shorttime/machine/SpinMachineReward.h"

#include <array>

#include "config/ConfigManager.h"
#include "config/events/SpecialSpaceTables.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

Handle<Sprite> MachineIcon(SpinMachineRewardType kind) {
    constexpr std::array kCards = {"icon_CARD_WHITE", "icon_CARD_GREEN", "icon_CARD_BLUE",
                                   "icon_CARD_YELLOW"};
    switch (kind) {
        case SpinMachineRewardType::None:
            return EventShortTimeController::Instance()->GetSpriteRGBA("EST_SpinMachine_Anything");
        case SpinMachineRewardType::Cash:
            return EventShortTimeController::Instance()->GetSpriteRGBA("Icon_Money0");
        case SpinMachineRewardType::Gold:
            return GUIManager::GetSpriteBase("Icon_Gold1");
        case SpinMachineRewardType::PremiumBox:
            return CardSystemController::GetSpriteRGBA("BOX_PREMIUM");
        case SpinMachineRewardType::UltraBox:
            return CardSystemController::GetSpriteRGBA("BOX_LEGENDARY");
        default:
            // The cards are told apart by their distance from CardCommon, so their four kinds must
            // follow each other in the order of kCards.
            return CardSystemController::GetSpriteRGBA(
                kCards.at(std::size_t(kind) - std::size_t(SpinMachineRewardType::CardCommon)));
    }
}

}  // namespace

void SpinMachineReward::Init(const Look& look) {
    constexpr float kBoxScale = 1.2f, kIconShare = 1.25f, kSmallest = 0.00001f;
    _rewardType = look.kind;
    _rewardPatternFactor = look.patternFactor;
    object().box()->setSize(look.size);
    object().box()->setAnchoredPosition({0, look.height});
    _amount->object().setActive(look.showsAmount);

    const Handle<Sprite> sprite = MachineIcon(look.kind);
    const Vector2 size = sprite ? sprite->size() : Vector2();
    // Only the direction of the sprite's size is kept, so iconSize sets the diagonal and the
    // proportions stay. A 30 x 40 sprite gives (0.6, 0.8), and with iconSize 100 a box of 75 x
    // 100. Without a sprite the size is zero.
    const Vector2 way = size.length() > kSmallest ? size.normalized() : Vector2();
    const bool isBox =
        look.kind == SpinMachineRewardType::PremiumBox || look.kind == SpinMachineRewardType::UltraBox;
    for (const Handle<Image>& image : {_icon, _iconFakeTop, _iconFakeBottom}) {
        image->setSprite(sprite);
        image->box().setSize(way * look.iconSize * kIconShare);
        image->object().setLocalScale(Vector3::one() * (isBox ? kBoxScale : 1));
    }
    // Also sets the icon's alpha from its curve, so a caller that wants another alpha must set it
    // after Init.
    FakeRollEffect(0);
}

// Reads the player's level at the time of the call. A level factor of 2, a base of 50 and a
// pattern factor of 1.5 give 150; a kind without a base amount gives 0.
int SpinMachineReward::AmountOf(SpinMachineRewardType kind, float patternFactor) {
    const auto level =
        Tables().ConfigESTSpinMachineLevel()->GetConfigByMachineLevel(User().EST_spinMachineLevel);
    const auto base = Tables().ConfigESTSpinMachineRewardBase()->GetDefaultConfig();
    return toInt(roundEven(level->RewardFactor * float(base->Amounts.get(kind, 0)) * patternFactor));
}

void SpinMachineReward::Refresh() {
    if (_amount->object().isActiveSelf() && _rewardType != SpinMachineRewardType::None)
        _amount->setText(QUtil::GetStringFormatNum(AmountOf(_rewardType, _rewardPatternFactor)));
}

void SpinMachineReward::FakeRollEffect(float factor) {
    constexpr float MAX_DISTANCE_FAKE = 20, kBelow = 25, kVisible = 0.01f;
    const float blur = clamp01(factor);
    // The copies are placed from the icon, which itself stays put, so repeated calls don't add up.
    // A blur of 0.5 puts them 10 above and 12.5 below.
    const Vector3 middle = _icon->object().localPosition();
    _iconFakeTop->object().setLocalPosition(middle + Vector3{0, blur * MAX_DISTANCE_FAKE, 0});
    _iconFakeBottom->object().setLocalPosition(middle - Vector3{0, blur * kBelow, 0});
    _icon->setAlpha(_alphaRealCurve.evaluate(blur));
    for (const Handle<Image>& copy : {_iconFakeTop, _iconFakeBottom}) {
        copy->color = _icon->color.withAlpha(_alphaFakeCurve.evaluate(blur));
        copy->object().setActive(blur > kVisible);
    }
}

DESCRIBE(SpinMachineReward, Component) {
    FIELDS(_icon, _iconFakeTop, _iconFakeBottom, _amount, _alphaRealCurve, _alphaFakeCurve);
}

}  // namespace QProject
