#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// The older warning before a battle: the gun is too weak, or something has to be downloaded first.
class EnterBattleWarning : public Component {
public:
    enum class WarningType : std::int32_t { Power, Download };

    Handle<Label> lbTitle, lbCaption, lbYes, lbNo;  ///< set in the template

    void Show(int gunid);
    void ShowWarningDownload();
    void Hide() { object().setActive(false); }

    // After a download warning the two buttons have changed places.
    void OnBtnYes();
    void OnBtnNo();
    void OnBtnBack() { Hide(); }

private:
    void Open(WarningType type, int caption);

    int _gunid = 0;
    WarningType warningtype = WarningType::Power;
};

}  // namespace QProject
