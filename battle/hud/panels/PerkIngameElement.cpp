/*
 * Dresses one reusable tag for a card and tells when that card is over. The table kPerks decides
 * which stats get a tag, its colour and how its end is found. A tag goes through SetPerkInfo,
 * repeated HasEnded, FadeOut and Clear, and can then serve another card. CanShow has to be asked
 * first, because SetPerkInfo and HasEnded use the table row without a check.
 */
#include "battle/hud/panels/PerkIngameElement.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "engine/object/Describe.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/TweenMotion.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardActivity.h"

namespace QProject {

namespace {

/// A card that gets a tag.
struct Perk {
    CardStat stat;
    bool isGreen;
    bool (GunController::*isInGun)() const = nullptr;  ///< none: it works until its time is over
};

constexpr bool kGreenTag = true, kYellowTag = false;
// Rows are found by stat and the first match wins, so their order is free, but a second row for
// the same stat would be ignored.
constexpr Perk kPerks[] = {
    {CardStat::GravityField, kYellowTag},
    {CardStat::HealHP, kGreenTag},
    {CardStat::DoubleClipSize, kYellowTag, &GunController::IsAddClipSize},
    {CardStat::DoubleDamageInClipSize, kYellowTag, &GunController::IsAddDamage},
    {CardStat::StrikeRandomRovivu, kGreenTag},
    {CardStat::PowerFirstBullet, kYellowTag},
    {CardStat::ReflectRovivu, kGreenTag},
    {CardStat::ExplosiveHead, kGreenTag},
    {CardStat::ElectricShot, kGreenTag},
    {CardStat::DoubleCritChangeInClipSize, kYellowTag, &GunController::IsAddCritChange},
    {CardStat::FireWall, kYellowTag},
    {CardStat::AddCritDamageInClipSize, kYellowTag, &GunController::IsAddCritDamage},
    {CardStat::Revival, kGreenTag},
    {CardStat::UltraRocket, kGreenTag},
    {CardStat::IceBullet, kGreenTag, &GunController::IsIceBullet},
};

const Perk* PerkOf(CardStat stat) {
    const Perk* perk = std::ranges::find(kPerks, stat, &Perk::stat);
    return perk == std::end(kPerks) ? nullptr : perk;
}

}  // namespace

bool PerkIngameElement::CanShow(CardStat stat) {
    return PerkOf(stat) != nullptr;
}

void PerkIngameElement::SetPerkInfo(const Handle<QProject::CardActivity>& activity) {
    CardActivity = activity;
    const Shared<ConfigCardRecord> card = Tables().ConfigCard()->GetCardByStat(activity->MyCardStat);
    // A stat without a card record gives a tag with a blank name.
    txtPerkName->setText(card ? ResourceStringController::GetLocalizedString(card->Name, card->Name) : "");
    const List<std::string>& sprites = PerkOf(activity->MyCardStat)->isGreen ? sprCardGreen : sprCardYellow;
    // Each sprite list needs at least as many names as imgBG has images, in the same order.
    for (int i = 0; i < imgBG.size(); ++i) imgBG[i]->spriteName = sprites[i];
    // Also brings back the alpha that FadeOut took down to 0.
    for (const Handle<Graphic>& widget : Widgets()) widget->color = Color::white();
}

bool PerkIngameElement::HasEnded() const {
    const auto isInGun = PerkOf(CardActivity->MyCardStat)->isInGun;
    // With 0.02 left the tag stays; at 0 or below it ends.
    if (!isInGun) return CardActivity->CurTimeLive <= 0;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Here the gun alone decides and CurTimeLive is not looked at. Without a player or a gun the
    // effect counts as over.
    return !player || !player->gun || !((*player->gun).*isInGun)();
}

Sequence PerkIngameElement::FadeOut() {
    constexpr float kSeconds = 0.3f;
    // From here on PerkIngameView neither starts a second fade nor hands this tag a renewed
    // activity.
    IsIdle = false;
    const Sequence fade(this);
    for (const Handle<Graphic>& widget : Widgets()) fade.insert(0, tweenAlpha(widget, 0, kSeconds));
    return fade;
}

void PerkIngameElement::Clear(const Vector3& position) {
    // A slide that still runs would carry the tag away from `position` again.
    TweenMotion.stop();
    object().setPosition(position);
    // An empty CardActivity is what marks the tag as free in the pool.
    CardActivity = nullptr;
    CurAnchor = nullptr;
    txtPerkName->setText("");
    IsIdle = true;
}

void PerkIngameElement::SetSide(bool isLeft) {
    Box& ground = imgBG[0]->box();
    ground.setPivot({isLeft ? 0.0f : 1.0f, 0.5f});
    ground.setAnchor(isLeft ? Anchor::Left : Anchor::Right);
    // The arrow is used as drawn on the left and mirrored by a negative width on the right.
    imgBG[1]->object().setLocalScale({isLeft ? 1.0f : -1.0f, 1, 1});
    txtPerkName->alignment = isLeft ? TextAlignment::MiddleLeft : TextAlignment::MiddleRight;
}

List<Handle<Graphic>> PerkIngameElement::Widgets() const {
    return {txtPerkName, imgBG[0], imgBG[1]};
}

DESCRIBE(PerkIngameElement, Component) {
    FIELDS(txtPerkName, imgBG, sprCardGreen, sprCardYellow);
}

}  // namespace QProject
