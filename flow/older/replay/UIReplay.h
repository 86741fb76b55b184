#pragma once

#include <string>

#include "meta/older/OlderController.h"

namespace QProject {

/// Offers to fight the present battle again from its beginning.
class UIReplay : public Component {
public:
    void OnClick(const std::string& widget);  ///< "OKBtn" replays
    void Show() { object().setActive(true); }
    void Hide() { object().setActive(false); }
};

class UIReplayControl : public OlderDialogController<UIReplay> {
public:
    UIReplayControl() : OlderDialogController("Older/Modes/Replay") {}
    void Preload() override;
};

}  // namespace QProject
