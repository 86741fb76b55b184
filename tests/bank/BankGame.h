/*
 * Starts the game for tests that buy something. The store's sheet is replaced by a function that
 * gives its answer within the same call, so no test has to wait for a player.
 */
#pragma once

#include "core/definitions/GameState.h"
#include "engine/services/LocalServices.h"
#include "meta/offers/GrowthFundSystem.h"
#include "tests/outside/Outside.h"

namespace QProject {

/// The game on its map, with a store that answers at once.
class BankGame : public Outside {
protected:
    static constexpr const char* kSmallGold = "com.tessaline.002paymoney";  // 200 for 1.99

    void SetUp() override { Begin(); }
    // Apart from SetUp, so that fixtures can change the profile before it and start further runs
    // with it. It sets the store back to buying.
    void Begin() {
        Start();
        AnswerStore(true);
        GrowthFundSystem::isShowPopUp_GrowthFund = true;
    }
    static void AnswerStore(bool buys) {
        // The answer is captured by value, because the function stays in place after this call has
        // returned.
        localStoreSheet() = [buys](const std::string&, std::function<void(bool)> answer) { answer(buys); };
    }
    static void WinUpTo(int mission) {
        User().battleCompleted.Init({1, mission});
        User().HighestMissionWonId() = mission;
    }
};

}  // namespace QProject
