#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigEventLiveOpsRecord;

/// Leads from one lucky wheel to another. It goes when its event ends.
class ELO_LuckyWheelTab : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _highlight;  ///< of the wheel that is shown
    Handle<Button> _btn;
    Handle<Label> _eventText;

    Handle<Button> SelectBtn() const { return _btn; }
    void Init(const Shared<ConfigEventLiveOpsRecord>& event, bool isSelected, std::function<void()> onClick,
              std::function<void()> onDisable);
    void OnClick();

    void frame() override;
    void disabled() override;

private:
    bool IsRunning() const;

    Shared<ConfigEventLiveOpsRecord> _configEventLuckyWheelRecord;
    std::function<void()> _onClick, _onDisable;
};

}  // namespace QProject
