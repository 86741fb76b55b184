/*
 * Shows the rewards of one request as flying pictures and then hands them over. Pictures are kept
 * by their place in the request: AddReward sends one into the strip, CollectReward moves it to the
 * large table, and ResetReward calls all of them back and hides them. StartClaimReward is a
 * routine that the buttons steer only through state: _confirmClaim lets it begin granting, and
 * hiding the close button lets it end.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardPanel.h"

#include <array>

#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardItem.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/offers/PackGun.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using Spins = ELOExchangeSpinController;

constexpr int kMostSpins = 10;

// A place leads to a row id in LastSpinRewards, and the id to the row in the config. The place has
// to be among the keys of the last request.
Spins::SpinRow RowAt(int place) {
    return Spins::Config()->ConfigELOExchangeSpinRewards->GetConfigById(
        Spins::Data()->LastSpinRewards.at(place));
}

/// How rare cards or a box are.
int Worth(const ConfigELOExchangeSpinRewardRecord& row) {
    // A higher enum value counts as rarer. Other kinds get 0, which leaves their order to the
    // place.
    if (row.Type == ItemType::CARD) return int(readEnum(row.RewardID, CardRarity::Common));
    if (row.Type == ItemType::GACHABOX) return int(readEnum(row.RewardID, BoxType::NONE));
    return 0;
}

}  // namespace

// --- Pictures ---------------------------------------------------------------------------------------------

void ELO_ExchangeSpinRewardPanel::ResetReward() {
    _btnClaim->setActive(false);
    _btnClose->setActive(false);
    _overlay->setActive(false);
    for (const auto& panel : {_miniPanel, _bigPanel}) {
        // A fade still running would overwrite the alpha set below.
        tweensOf(panel).stop();
        panel->alpha = 0;
    }
    for (const auto& picture : _rewards) {
        const Handle<SceneObject> shown = picture->object();
        tweensOf(shown).stop();
        shown->setActive(false);
        // Pictures may hang under the strip or the table, so they return to the panel before place
        // and scale are reset.
        shown->setParent(object(), Keep::Local);
        shown->setLocalPosition({});
        shown->setLocalScale({});
    }
}

Handle<ELO_ExchangeSpinRewardItem> ELO_ExchangeSpinRewardPanel::GetRewardItem(int place) {
    // Asking for place 3 in a list of one adds three copies. The list needs its first picture from
    // the template.
    while (_rewards.size() <= place) {
        _rewards.add(
            world().copy(_rewards.first()->object(), object())->component<ELO_ExchangeSpinRewardItem>());
    }
    _rewards[place]->object().setActive(true);
    return _rewards[place];
}

void ELO_ExchangeSpinRewardPanel::AddReward(int place, const Vector3& start, const ExchangeReward& reward) {
    constexpr float kSeconds = 0.5f, kScale = 0.75f, kMargin = 50, kMiddle = (kMostSpins - 1) / 2.0f;
    _overlay->setActive(false);
    tweenAlpha(_miniPanel, 1, kSeconds);
    tweenAlpha(_bigPanel, 0, kSeconds);
    const Handle<ELO_ExchangeSpinRewardItem> picture = GetRewardItem(place);
    const Handle<SceneObject> shown = picture->object();
    shown->setParent(_miniPanel->object(), Keep::Local);
    // The start is set after the change of parent: Keep::Local holds the local place, so the other
    // order would shift the picture away from its start.
    shown->setPosition(start);
    shown->setLocalScale(Vector3::one());
    picture->Init(reward, {});
    const float step = (_miniPanel->object().box()->width() - kMargin) / kMostSpins;
    // Ten slots are centred on the strip. With a width of 1050 the step is 100, so place 0 goes to
    // -450 and place 9 to 450.
    tweenLocalPosition(shown, {(float(place) - kMiddle) * step, 0, 0}, kSeconds).ease(Easing::InCubic);
    tweenScale(shown, kScale, kSeconds).ease(Easing::InCubic);
}

void ELO_ExchangeSpinRewardPanel::CollectReward(int place, int requestSize, const ExchangeReward& reward,
                                                bool isClaimed) {
    constexpr int kColumns = 5;
    constexpr float kColumn = 300, kRow = 100, kAlone = 2;
    const bool isAlone = requestSize == 1;
    const float seconds = isAlone ? 0.2f : 0.5f;
    _overlay->setActive(true);
    tweenAlpha(_miniPanel, 0, seconds);
    tweenAlpha(_bigPanel, 1, seconds);
    const Handle<ELO_ExchangeSpinRewardItem> picture = GetRewardItem(place);
    const Handle<SceneObject> shown = picture->object();
    // Keep::World leaves the picture where it is on screen, so the flight begins from there.
    shown->setParent(_bigPanel->object(), Keep::World);
    picture->Init(reward, {.isReceived = isClaimed});
    // Two rows of five: place 0 goes to (-600, 100) and place 7 to (0, -100). A lone reward takes
    // the middle at double size.
    const Vector3 goal = isAlone ? Vector3()
                                 : Vector3{kColumn * float(place % kColumns - kColumns / 2),
                                           place < kColumns ? kRow : -kRow, 0};
    tweenLocalPosition(shown, goal, seconds).ease(Easing::InCubic);
    tweenScale(shown, isAlone ? kAlone : 1, seconds).ease(Easing::InCubic);
}

// --- Handing over -----------------------------------------------------------------------------------------

List<int> ELO_ExchangeSpinRewardPanel::GetLastSortedRewards() {
    const auto rank = [](ItemType kind) {
        constexpr std::array kFirst = {ItemType::WEAPON_SKIN, ItemType::GACHABOX, ItemType::CARD};
        // Kinds not in the list get 3, the index past its end, and so come last.
        return std::ranges::find(kFirst, kind) - kFirst.begin();
    };
    List<int> places = Spins::Data()->LastSpinRewards.keys();
    places.sort([&](int one, int other) {
        const Spins::SpinRow a = RowAt(one), b = RowAt(other);
        if (rank(a->Type) != rank(b->Type)) return rank(a->Type) < rank(b->Type);
        // Skins run from the last place to the first, other rewards of equal worth from the first
        // to the last. The place breaks each tie, which keeps the order strict, as a sort needs.
        if (a->Type == ItemType::WEAPON_SKIN) return one > other;
        return Worth(*a) != Worth(*b) ? Worth(*a) > Worth(*b) : one < other;
    });
    return places;
}

Routine ELO_ExchangeSpinRewardPanel::StartClaimReward() {
    constexpr float kPause = 0.05f;
    const auto isFree = [] { return IsFreeScreen(ELO_ExchangeSpinView::kScreen); };
    _overlay->setActive(true);
    // A confirmation given since BeginRequest lets the routine pass without showing the button.
    if (!_confirmClaim) {
        _btnClaim->setActive(true);
        co_await until([this] { return _confirmClaim; });
    }
    // What is handed over can open screens that the player has to close.
    GUIManager::BlockBack() = false;
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(true);
    List<LiveReward> money;
    for (const int place : GetLastSortedRewards()) {
        // The reward before may have opened a screen, so each one waits until the view is free
        // again.
        co_await until(isFree);
        const Spins::SpinRow row = RowAt(place);
        const LiveReward reward = ExchangeReward(*row).Goods().AsGiven();
        // When the claim is refused, nothing is shown for this place and the next one follows.
        if (!Spins::ClaimReward(place)) continue;
        if (reward.Type == ItemType::GOLD || reward.Type == ItemType::CASH) {
            money.add(reward);  // flies all at once
            continue;
        }
        reward.Show({});
        if (IsGunOrSkin(reward.Type)) RewardReceivedManager::ShowReward();
        co_await seconds(kPause);
    }
    co_await until(isFree);
    for (const LiveReward& reward : money) reward.Show(object().position());
    // Several rewards stay on the table until the player closes it; with a single one the panel
    // hides at once.
    if (Spins::Data()->LastSpinRewards.size() > 1) {
        _btnClose->setActive(true);
        co_await whileHolds([this] { return _btnClose->isActiveSelf(); });
    }
    object().setActive(false);
}

void ELO_ExchangeSpinRewardPanel::OnClickConfirmClaim() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    _confirmClaim = true;
    _btnClaim->setActive(false);
}

void ELO_ExchangeSpinRewardPanel::OnClickClose() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    _btnClose->setActive(false);
}

DESCRIBE(ELO_ExchangeSpinRewardPanel, Component) {
    FIELDS(_rewards, _miniPanel, _bigPanel, _overlay, _btnClaim, _btnClose);
    OPERATIONS(OnClickConfirmClaim, OnClickClose);
}

}  // namespace QProject
