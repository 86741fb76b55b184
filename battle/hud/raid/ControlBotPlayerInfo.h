#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

class GunStarItem;
struct RaidbossPlayerInfo;

/// A place in the lobby.
class BotPlayerInfoElement : public Component {
public:
    // Set in the template.
    Handle<Label> playerNameTxt;
    Handle<GunStarItem> gun1, gun2;
    Handle<SceneObject> joinedPanel, unjoinedPanel;

    int playerId = 0;
    std::function<void()> onPlayerReady;
    float failedIconScale = 1;  ///< of the mark in place of a gun that didn't come

    // Of both guns.
    bool IsIconAvailable() const;
    bool HasDoneDownload() const;  ///< also when it has failed

    void Init(std::function<void()> callback) { onPlayerReady = std::move(callback); }
    void Setup(int id) { playerId = id; }
    /// Empty at first. Who has joined is seen after so many seconds.
    void Show(bool joined, float waitTime, const Shared<RaidbossPlayerInfo>& info);
    void TogglePanel(bool joined);

private:
    Routine JoinAfter(float waitTime);
};

/// The lobby of the older raid: bots join one by one, and then it counts down.
class ControlBotPlayerInfo : public Component {
public:
    // Set in the template.
    List<Handle<BotPlayerInfoElement>> elements;
    Handle<Label> coundownLabel, lockTxt1, lockTxt2;
    Handle<SceneObject> coundownPanel, playersPanel, waitingPanel, notAvailablePanel, blockPanel,
        limitedNoticePanel;

    int numberOfJoinedPlayer = 0;
    List<int> elementIndexs;  ///< the player that each place shows
    Event<> OnReady;

    void Init();
    void Setup() {}
    /// A bot with guns like the player's.
    Shared<RaidbossPlayerInfo> AddPlayer(int id, double armor, bool onlyWeakerGun, bool onlyWeakerLv);
    void RemovePlayer(int id);
    virtual Routine ShowSync();

    void SetActive(bool value);
    void Show() {}
    void Hide();  ///< the team breaks up
    void ToggleAvailable(bool value);
    void ToggleWaiting(bool value);

protected:
    virtual Routine CountDown();

private:
    void OnPlayerReady();
};

}  // namespace QProject
