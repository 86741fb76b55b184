#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Subscription.h"

namespace engine {
class Sprite;
}

namespace QProject {

class EventShortTimeHiddenObject;
class RovivuBase;
struct BattleEvent;
struct HiddenObjectRecord;
struct TokenBoosterRecord;
struct TokenDropRecord;

/// What a short-time event with tokens (form 3) adds to its battles: zombies drop tokens, and some battles
/// hide an object on one of them that brings more.
class EventShortTimeBattleController {
public:
    static EventShortTimeBattleController& Instance();

    // The player enters and leaves the special space.
    void Init();
    void Dispose();

    void HandleRovivuDead(const Handle<RovivuBase>& rovivu);
    void DestroyHiddenObject();  ///< the player has found it

    int TotalTokenDropInBattle = 0;  ///< before any bonus
    bool IsHiddenObjectDestroyed() const { return _isHiddenObjectDestroyed; }
    // What the battle pays.
    bool BringsTokens() const { return _isInit; }
    const Handle<Sprite>& TokenSprite() const { return _eventTokenSprite; }
    int TokensOfBattle() const;  ///< the drops, and what the boost that was bought adds
    int TokensForHiddenObject() const;
    void PayTokens();  ///< those of them that are not paid yet

private:
    void OnBattleEvent(BattleEvent& event);
    void BeginBattle();
    void EndBattle();
    int Bonus(const Shared<TokenBoosterRecord>& booster) const;

    void PlaceHiddenObject();  ///< unseen, until a zombie carries it
    void UpdateHiddenObject();
    void FindCarrier();
    void ClearHiddenObject();
    Routine ShowDrop(Handle<RovivuBase> rovivu, int amount) const;

    bool _isInit = false;
    Handle<Sprite> _eventTokenSprite;
    Shared<TokenDropRecord> _tokenDropRecord;
    Shared<HiddenObjectRecord> _hiddenObjectRecord;

    int _lastPlayMission = 0;
    int _countMissionPlayed = 0;  ///< in this run; a mission played again counts once
    int paidTokens = 0;           ///< of this battle: it may go on after the player's death

    bool _isEnableHiddenObject = false;
    bool _isHiddenObjectDestroyed = false;
    Handle<EventShortTimeHiddenObject> _hiddenObject;
    Handle<RovivuBase> _rovivuWithHiddenObject;
    float _hiddenObjectTimer = 0;  ///< seconds to its next appearance
    SubscriptionGroup disposables;
};

}  // namespace QProject
