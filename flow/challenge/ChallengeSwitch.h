#pragma once

#include <functional>

#include "core/Game.h"
#include "core/definitions/QDefine.h"
#include "data/Stored.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ChallengeHintPanel;
struct BattleConfig;

/// The switch of the challenge mode before a battle, with its hints: what the two kinds of it share. It only
/// shows what ChallengeSwitches answers, and remembers how far the player was introduced.
class ChallengeSwitch : public Component {
public:
    // Set in the template.
    Handle<Image> BtnSprite, HintBtnSprite;
    Handle<Label> BtnCheckLbl, HintBtnLbl, HintTitleLbl;
    Handle<SceneObject> checkMark;
    Handle<ChallengeHintPanel> HintPanel;
    Handle<SceneObject> HintGetGunBtn, HintOkBtn, ShowHintBtn;
    Handle<SceneObject> HintP2Obj;  ///< the second page of the hint
    Color ActiveLabelColor = Color::white(), InactiveLabelColor = {0.6f, 0.6f, 0.6f};

    bool modeAvailable = false;   ///< for this battle
    bool equipAvailable = false;  ///< also with the guns that the player carries
    bool useChallengeValue = false;
    std::function<void(bool)> OnClickCheckBtn;

    /// For that battle, or without one for the selected. The callback runs with each change of the choice.
    void CheckActiveNewChallengeMode(std::function<void()> callback, const Shared<BattleConfig>& config);
    virtual void Hide();
    virtual void CheckShowHint();  ///< until it was closed once
    void ShowDeactiveText();
    void SetShowPowerGunTextPosition(const Handle<SceneObject>& place) { showPowerGunTextPosition = place; }

    // Its buttons.
    void OnClickChallengeMode();
    void ShowHintPanel();
    void GetGunBtnOnClick();
    void Close();  ///< the second page

    void destroyed() override;

protected:
    static constexpr int kTextMode = 5730, kTextStrongerGun = 5830;
    static constexpr Stored<bool> kIsUsed{QDefine::USE_NEW_CHALLENGE_MODE},
        kWasHinted{QDefine::NEW_CHALLENGE_MODE}, kIsUnlocked{QDefine::NEW_CHALLENGE_MODE_UNLOCKED},
        kWasToldOff{QDefine::NEW_CHALLENGE_MODE_SHOW_DEACTIVE};
    static constexpr Stored<int> kStrongerGun{QDefine::NEW_CHALLENGE_MODE_STRONGER_GUNID, -1};

    // Where the two differ.
    virtual void Reset(const Shared<BattleConfig>& config) = 0;
    virtual bool MayShow() const { return true; }
    virtual void OnShown() {}
    virtual void OnChoice(bool /*isClick*/) {}
    virtual bool IsInUse() const;
    virtual void AnnounceStrongerGun() {}

    void ShowNotice(const std::string& text, const Vector3& position);

    Shared<BattleConfig> _config;
    Handle<SceneObject> showPowerGunTextPosition;

private:
    int SuggestedGun() const;  ///< 0 or -1: the battle has no challenge
    void ShowLook();
    void SetHintBtnUI(bool isUnlocked);
    void SetUseChallenge(bool use, bool isClick);
    void ShowPowerfulEquipText(bool isUse);
    void OnChange();
    void OnHintPanelClose();

    std::function<void()> _callback;
    bool isWired = false;
};

}  // namespace QProject
