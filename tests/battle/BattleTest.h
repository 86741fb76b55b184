#pragma once

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/SystemState.h"
#include "engine/base/Files.h"
#include "engine/time/Clock.h"
#include "tests/data/PlayerTest.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A zombie without a will of its own: it stands where the battle puts it.
class Dummy : public RovivuBase {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Homeless; }
    void CacheStateManager() override {}
    void created() override {}
    void frame() override {}
    void late() override {}
    void step() override {}
    bool StartAction(int, AppearanceType appearance, const Vector3& pos, int, float rotate) override {
        livingState = RovivuLivingState::ROVIVU_LIVING;
        rovivuAppType = appearance;
        rovivuRotateY = rotate;
        object().setPosition(pos);
        started += 1;
        startTime = clock().time();
        return true;
    }
    void SetOriginalSpeed(float speed) override { originalSpeed = speed; }
    void SetAction(const std::string&) override {}
    void SetSlowMotion(float) override {}
    bool IsBoss() override { return isBoss; }

    bool isBoss = false;
    int started = 0;
    double startTime = 0;
};

class TestPlayer : public PlayerController {
public:
    void created() override { _curHP = _maxHP = 100; }
    void StartStep() override {}
    void FrameStep() override {}
    void Die() { _curHP = 0; }
};

/// A mission on a scene with three spawn points. Its zombies are of one kind with 100 hit points each.
class BattleTest : public PlayerTest {
public:
    Handle<Gameplay> battle;

    struct Row {
        int wave = 1;
        int number = 1;
        float time = 0;
        float every = 1;
        int position = 0;
        int most = 10;
        bool immediately = false;
        bool bonus = false;
    };
    void Load(std::initializer_list<Row> rows);
    void Begin();  ///< as the end of the opening scene does
    /// Gives the zombies that wait their bodies, as the pool would.
    void FillPool();
    void Seconds(float time) { session.frames(int(time * 60)); }

    List<Handle<Dummy>> OnField() const;  ///< in the order of their start
    void Kill(const Handle<Dummy>& zombie);
    void Leave(const Handle<Dummy>& zombie);  ///< off the field, dead or alive

protected:
    explicit BattleTest(const std::string& folder = createTemporaryFolder());
    ~BattleTest() override { removePath(folder); }

    void OnBattleEvent(const BattleEvent& event) {
        ends += event.BattleStateEvt == BattleEvent::BattleState::End;
    }

    std::string folder;
    int ends = 0;  ///< announced
};

}  // namespace QProject
