/*
 * Keeps an icon in step with the state of the short-time event and turns touches into actions.
 * SetData maps a state to visibility, text, signs and one look; enabled feeds it the current
 * state, so an icon that was off catches up. The press handling shares currentEffect with it, and
 * swaps a look for its pressed twin and back. A click is offered to the download first, and
 * reaches the event only if that doesn't take it.
 */
#include "meta/shorttime/map/EventShortTimeIconController.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/bundles/Download.h"

namespace QProject {

bool EventShortTimeIconController::IsUnlocked() {
    return User().battleCompleted.Max() >= EventShortTimeController::Instance()->EST_MissionUnlockEvent;
}

std::string EventShortTimeIconController::TextOf(EventShortTimeController::MyState state) {
    constexpr int kTextDownload = 5262, kTextBack = 101825, kTextCollect = 101826;
    using enum EventShortTimeController::MyState;
    if (state == WaitingDownloadBundle) return format("-{0}-", Capitals(kTextDownload));
    if (state == InSpecialSpaceEvent) return format(QUtil::GetString(kTextBack), "\n");
    return state == CollectReward ? Capitals(kTextCollect) : "";
}

void EventShortTimeIconController::enabled() {
    SetData(EventShortTimeController::Instance()->CurMyState);
}

void EventShortTimeIconController::SetData(EventShortTimeController::MyState state) {
    using enum EventShortTimeController::MyState;
    // These states leave the icon as it was, shown or hidden.
    if (state == ShowIntroduce || state == EndEvent || state == WatingToNextEvent) return;
    const bool isShown = state != None && state != DownloadFirstBundle && state != CheckingEvent;
    object().setActive(isShown);
    if (!isShown) return;

    const bool isInside = state == InSpecialSpaceEvent;
    const bool isOpen = IsUnlocked() && state != WaitingEventLocal;
    // Inside, the way back has its text even if the unlock check fails; the other texts need an
    // open event. TextHide below is on only in states without text, so the two never show
    // together.
    const bool hasText = isInside || (isOpen && (state == WaitingDownloadBundle || state == CollectReward));
    Icon->object().setActive(true);
    IconGift->object().setActive(state == CollectReward);
    IconDownload->setActive(state == WaitingDownloadBundle && isOpen && !download->IsDownloading());
    Text->setText(TextOf(state));
    Text->object().setActive(hasText);
    TextHide->setActive(state == InNormalSpaceEvent || state == WaitingEventLocal);
    SetEffect(isInside ? EffectType::While : isOpen ? EffectType::Red : EffectType::HalfRed);
}

void EventShortTimeIconController::SetEffect(EffectType effect) {
    currentEffect = effect;
    // The enum's value is the index, so the list must keep the enum's order: While switches on
    // effects[2] and turns off the others.
    for (int i = 0; i < effects.size(); ++i) effects[i]->setActive(i == int(effect));
    txtTimer->object().setActive(effect != EffectType::HalfRed);
}

// --- Touches ----------------------------------------------------------------------------------------------

void EventShortTimeIconController::OnClickMe() {
    if (download->OnDownloadClick(true)) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    EventShortTimeController::Instance()->OnEventIconClick();
}

void EventShortTimeIconController::Press(bool isDown) {
    using enum EffectType;
    // HalfRed is in neither pair, so a locked icon doesn't react. If SetData puts back a usual
    // look while the finger is down, the release finds no pressed look and changes nothing.
    for (const auto& [usual, pressed] : {std::pair{Red, Black}, {While, Gray}}) {
        if (currentEffect == (isDown ? usual : pressed)) return SetEffect(isDown ? pressed : usual);
    }
}
void EventShortTimeIconController::OnPointerDown() {
    Press(true);
}
void EventShortTimeIconController::OnPointerUp() {
    Press(false);
}

void EventShortTimeIconController::DownloadBundle(const List<std::string>& bundles) {
    List<std::string> wanted = bundles;
    download->DownloadBundle(wanted, {});
    download->OnDownloadClick(false);
    // Both are hidden at once, without waiting for the next state; SetData sets them anew when it
    // shows the icon.
    TextHide->setActive(false);
    IconDownload->setActive(false);
}

// --- Its place --------------------------------------------------------------------------------------------

void EventShortTimeIconController::BackupParrent() {
    // The first parent is kept for good, so a second call after the icon has moved can't overwrite
    // it.
    if (!originParrent) originParrent = object().parent();
}
void EventShortTimeIconController::RevertParrent() {
    if (originParrent) object().setParent(originParrent);
}

DESCRIBE(EventShortTimeIconController, Component) {
    FIELDS(Icon, IconGift, Text, txtTimer, TextHide, effects, download, IconDownload);
    OPERATIONS(OnClickMe, OnPointerDown, OnPointerUp);
}

}  // namespace QProject
