/*
 * Runs the lobby of a raid: it enters bots as raid players, gives each place on the panel a player
 * id, and lets the places fill one after another. Init has to come first, since it makes the list
 * of ids and gives each place its callback. ShowSync shuffles the ids over the places and starts
 * their waits. Each place calls back when it opens, and the last of them starts CountDown, which
 * ends in OnReady.
 */
#include "battle/hud/raid/ControlBotPlayerInfo.h"

#include "battle/hud/raid/UsernameGenerator.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "core/util/ListExtensions.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/inventory/GunStarItem.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

// --- A place ----------------------------------------------------------------------------------------------

void BotPlayerInfoElement::Show(bool joined, float waitTime, const Shared<RaidbossPlayerInfo>& info) {
    // Without info the labels and guns keep what they had, and only the panels change.
    if (info) {
        playerNameTxt->setText(info->name);
        gun1->SetWeapon(info->mainGunId, info->gundLv, info->skinId, failedIconScale);
        gun2->SetWeapon(info->subGunId, info->subGundLv, info->subSkinId, failedIconScale);
    }
    TogglePanel(false);
    // A join still waiting from an earlier Show must not go on, or it would open the place too
    // soon and be counted as well.
    stopRoutines();
    if (joined) start(JoinAfter(waitTime));
}

Routine BotPlayerInfoElement::JoinAfter(float waitTime) {
    if (waitTime > 0) co_await seconds(waitTime);
    TogglePanel(true);
    if (onPlayerReady) onPlayerReady();
}

bool BotPlayerInfoElement::IsIconAvailable() const {
    return gun1->IsIconAvailable && gun2->IsIconAvailable;
}

bool BotPlayerInfoElement::HasDoneDownload() const {
    return gun1->HasDoneDownload && gun2->HasDoneDownload;
}

void BotPlayerInfoElement::TogglePanel(bool joined) {
    joinedPanel->setActive(joined);
    unjoinedPanel->setActive(!joined);
}

// --- The lobby --------------------------------------------------------------------------------------------

void ControlBotPlayerInfo::Init() {
    elementIndexs.clear();
    for (const Handle<BotPlayerInfoElement>& place : elements) {
        // The size before each add is the next id, so the list becomes 0, 1, 2 and so on, one for
        // each place.
        elementIndexs.add(elementIndexs.size());
        place->Init([this] { OnPlayerReady(); });
    }
}

Shared<RaidbossPlayerInfo> ControlBotPlayerInfo::AddPlayer(int id, double armor, bool onlyWeakerGun,
                                                           bool onlyWeakerLv) {
    constexpr int kMostGrenades = 2;
    const auto bot = Shared<RaidbossPlayerInfo>::make();
    const RaidBossController::Guns guns = RaidBossController::RandomGun(onlyWeakerGun, onlyWeakerLv);
    bot->playerId = id;
    bot->mainGunId = guns.main.id;
    bot->gundLv = guns.main.level;
    bot->subGunId = guns.sub.id;
    bot->subGundLv = guns.sub.level;
    bot->skinId = RaidBossController::RandomSkin(guns.main.id);
    bot->subSkinId = RaidBossController::RandomSkin(guns.sub.id);
    const RaidBossController::Drone drone = RaidBossController::RandomDrone();
    bot->droneId = drone.droneId;
    bot->droneLevel = drone.level;
    bot->droneSkinId = drone.skinIndex;
    // Comes from the queue that GenerateName fills, and is empty when that queue has run out.
    bot->name = UsernameGenerator::GetName();
    // The bound itself is left out, hence the + 1: a bot gets 0, 1 or 2.
    bot->grenade = sharedRandom().below(kMostGrenades + 1);
    bot->armor = armor;
    RaidbossPlayerInfo::Join(bot);
    return bot;
}

void ControlBotPlayerInfo::RemovePlayer(int id) {
    RaidbossPlayerInfo::Leave(id);
}

/// Those before the player were there already.
Routine ControlBotPlayerInfo::ShowSync() {
    constexpr float kLeastGap = 0.2f, kMoreGap = 4;
    co_await UsernameGenerator::GenerateName();
    ToggleWaiting(false);
    numberOfJoinedPlayer = 0;
    coundownPanel->setActive(false);
    ListExtensions::Shuffle(elementIndexs);
    // Id 0 is the player's own, so this is the place where the shuffle has put them.
    const int own = elementIndexs.indexOf(0);
    float wait = 0;
    for (int i = 0; i < elementIndexs.size(); ++i) {
        // The wait adds up from place to place, which keeps the arrivals in order. If the ids are
        // 2, 0, 3, 1, then own is 1: places 0 and 1 open without a wait, place 2 after 0.2 to 4.2
        // seconds, and place 3 another 0.2 to 4.2 seconds later.
        if (i > own) wait += kLeastGap + sharedRandom().range(0.0f, kMoreGap);
        const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(elementIndexs[i]);
        elements[i]->Setup(elementIndexs[i]);
        elements[i]->Show(bool(info), wait, info);
    }
}

void ControlBotPlayerInfo::OnPlayerReady() {
    // The count-down needs a callback from every place, and a place whose id has no player sends
    // none. ShowSync sets the count back to 0 for each new lobby.
    if (++numberOfJoinedPlayer == elements.size()) start(CountDown());
}

// Three steps of 0.6 seconds: a pause, READY, then GO. OnReady is raised about 1.8 seconds after
// the last place has opened.
Routine ControlBotPlayerInfo::CountDown() {
    constexpr float kStep = 0.6f;
    co_await seconds(kStep);
    coundownPanel->setActive(true);
    coundownLabel->setText("READY");
    co_await seconds(kStep);
    coundownLabel->setText("GO");
    co_await seconds(kStep);
    OnReady.raise();
    RaidBossController::Instance().startCheckingConnection = true;
}

void ControlBotPlayerInfo::SetActive(bool value) {
    if (!value) Hide();
}

// The roster is shared and is emptied here too, so players have to be added again before the next
// ShowSync can show them.
void ControlBotPlayerInfo::Hide() {
    object().setActive(false);
    RaidbossPlayerInfo::raidbossPlayerInfos().clear();
    RaidbossPlayerInfo::raidbossPlayerInfoList().clear();
}

// Exactly one of the two panels is on: blockPanel for true, notAvailablePanel for false.
void ControlBotPlayerInfo::ToggleAvailable(bool value) {
    blockPanel->setActive(value);
    notAvailablePanel->setActive(!value);
}

void ControlBotPlayerInfo::ToggleWaiting(bool value) {
    waitingPanel->setActive(value);
    playersPanel->setActive(!value);
}

DESCRIBE(BotPlayerInfoElement, Component) {
    FIELDS(playerNameTxt, gun1, gun2, joinedPanel, unjoinedPanel);
}
DESCRIBE(ControlBotPlayerInfo, Component) {
    FIELDS(elements, coundownLabel, lockTxt1, lockTxt2, coundownPanel, playersPanel, waitingPanel,
           notAvailablePanel, blockPanel, limitedNoticePanel);
}

}  // namespace QProject
