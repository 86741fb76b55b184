/*
 * Draws the medal list's cells and the tiers and feats of the chosen medal. A cell does not act on
 * a click itself: it raises a MedalSystemUIActionEvent with its index, and the screen answers by
 * calling Refresh on cells and ShowMedalInfo on the details. Details are filled from the top down,
 * medal to tiers to feats, each level first matching its number of copies to the config.
 */
#include "meta/older/equipment/medals/MedalCells.h"

#include "config/ConfigManager.h"
#include "config/progression/ConfigMedal.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/older/equipment/medals/FeatItemCtrl.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

// --- A medal ----------------------------------------------------------------------------------------------

const char* MedalItemCtrl::GetBuffNameById(MedalBuff buff) {
    switch (buff) {
        case MedalBuff::FIRE_POWER:
            return "FIRE POWER";
        case MedalBuff::HEALTH:
            return "HEALTH";
        case MedalBuff::CASH_REWARD:
            return "CASH REWARD";
        case MedalBuff::RAGE_POWER:
            return "RAGE POWER";
        default:
            return "";
    }
}

void MedalItemCtrl::started() {
    _itemBtn->clicked.add(this, &MedalItemCtrl::OnClick);
}

// The index is the place in the list and goes into events; the medal id is what the helper's
// lookups take. Both must be set before Refresh or a click.
void MedalItemCtrl::Init(const MedalRecord& medal, int index) {
    _index = index;
    _medalId = medal.id;
    _selected->setActive(false);
    _icon->setSprite(GUIManager::GetSpriteRGBA(medal.icon));
    _lbBonus->setText(GetBuffNameById(medal.buff));
}

void MedalItemCtrl::Refresh(int selectedIndex, double buffValue, bool isNoti) {
    constexpr Color kPale = {0.5f, 0.5f, 0.5f};
    _lbBonusValue->setText(format("+{0}%", float(buffValue)));
    _selected->setActive(selectedIndex == _index);
    // A buff of 0 greys the icon and both labels, and a value above 0 restores full white, so a
    // cell recovers once its medal starts to work.
    const Color tint = buffValue > 0 ? Color::white() : kPale;
    _icon->color = _lbBonus->color = _lbBonusValue->color = tint;
    _noti->setActive(isNoti);
}

// The index lets the screen find the cell without a search.
void MedalItemCtrl::Raise(std::string_view action) const {
    GameDirector::Events().HandleEvent(
        MedalSystemUIActionEvent(Query::Create(action, {format("index={0}", _index)})));
}

void MedalItemCtrl::OnClick() {
    Raise("ItemClick");
}

void MedalItemCtrl::PlayEffect() {
    constexpr float kDelay = 1;
    // The buff decides the effect: a medal that already gives something plays the enhance effect,
    // one still at 0 the activation effect.
    const bool isWorking = MedalSystemHelper::GetMedalBuffValue(_medalId) > 0;
    (isWorking ? _medalEnhanceEff : _medalActiveEff)->play();
    SoundManager::PlayAudio2D(EffectID::MedalEnhance, kDelay);
    // The same delay is given to the sound and to the redraw, so the new value appears with the
    // sound and not before it.
    start(RefreshInTime(kDelay));
}

Routine MedalItemCtrl::RefreshInTime(float delay) {
    co_await seconds(delay);
    // The spelling matches the enumerator MedalSystemUIAction::RefrestMedal that the screen
    // handles, so change both together.
    Raise("RefrestMedal");
    QSystem::instance()->SaveGameLocal();
}

// --- Its tiers --------------------------------------------------------------------------------------------

void TierItemCtrl::ShowTier(const TierRecord& tier, const std::string& featIcon, int index) {
    constexpr int kTextTier = 5663;
    // The index counts from 0 and the label from 1, so index 0 is shown as tier 1.
    _lbTier->setText(format(QUtil::GetString(kTextTier), index + 1));
    _lbBuffValue->setText(format("+{0}%", tier.buffValue));
    const auto feats = Tables().configFeats()->GetFeats(tier.id);
    // Must come before the loop, which takes for granted an item at each index up to feats.size().
    ShowCopies(_feats, feats.size());
    // False makes each feat draw its real progress and its unacquired look.
    for (int i = 0; i < feats.size(); ++i) _feats[i]->ShowFeat(feats[i], featIcon, false);
}

void MedalDetailCrtl::ShowMedalInfo(const MedalRecord& medal) {
    _lbName->setText(medal.name);
    const auto tiers = Tables().configTiers()->GetTiers(medal.id);
    ShowCopies(_tierItems, tiers.size());
    for (int i = 0; i < tiers.size(); ++i) _tierItems[i]->ShowTier(*tiers[i], medal.featIcon, i);
    // Raises the flag again on each change of medal and on each refresh of the details.
    start(CheckActiveEffect());
}

// Holds isShowEffect through the end of this frame and into the next one. Meanwhile
// MedalSystemView ignores a choice of another medal and returns a warning for the back action.
Routine MedalDetailCrtl::CheckActiveEffect() {
    isShowEffect = true;
    co_await endOfFrame();
    co_await nextFrame();
    isShowEffect = false;
}

DESCRIBE(MedalItemCtrl, Component) {
    FIELDS(_icon, _lbBonus, _lbBonusValue, _selected, _noti, _itemBtn, _medalActiveEff, _medalEnhanceEff);
}
DESCRIBE(TierItemCtrl, Component) {
    FIELDS(_lbTier, _lbBuffValue, _feats);
}
DESCRIBE(MedalDetailCrtl, Component) {
    FIELDS(_lbName, _tierItems, _effectMedalTitle);
}

}  // namespace QProject
