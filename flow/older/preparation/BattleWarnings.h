#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Asks before a battle: with a gun that is too weak, or while something still downloads.
class EnterBattleWarningCtrl : public Component {
public:
    enum class WarningType : std::int32_t { Power = 0, Download = 1 };

    Handle<Label> lbTitle, lbCaption, lbYes, lbNo;  ///< set in the template

    WarningType warningtype = WarningType::Power;

    void Show(int gunid);
    void ShowWarningDownload();
    void Hide() { object().setActive(false); }

    // The buttons. The download's answers stand the other way round.
    void OnYes();
    void OnNo();
    void OnBack();

private:
    void Open(WarningType type, int caption, const std::string& yes, const std::string& no);

    int _gunid = 0;
};

/// Tells how the cash of the battle has changed with the challenge mode.
class ChallengeModeCashChangeCtrl : public Component {
public:
    Handle<Label> lbCaption;  ///< set in the template

    void Show(int oldCash, int newCash);
    void Hide() { object().setActive(false); }
    void OnBack() { Hide(); }
};

}  // namespace QProject
