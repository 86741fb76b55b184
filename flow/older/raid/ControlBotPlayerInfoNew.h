#pragma once

#include "battle/hud/raid/ControlBotPlayerInfo.h"

namespace QProject {

/// A place in the later lobby.
class BotPlayerInfoElementNew : public BotPlayerInfoElement {
public:
    BotPlayerInfoElementNew() { failedIconScale = 0.95f; }
};

/// The lobby of the later screens. It waits for the pictures of the guns and of the player's drone, and who
/// has none of their guns here takes the player's.
class ControlBotPlayerInfoNew : public ControlBotPlayerInfo {
public:
    bool CheckAllSkinAvailable() const;
    bool CheckAllSkinDownloaded() const;
    Routine ShowSync() override;

protected:
    Routine CountDown() override;

private:
    void LendGuns();
};

}  // namespace QProject
