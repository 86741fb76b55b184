#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// One or two lines about the power of the guns.
class WeaponToolTip : public Component {
public:
    void Show(const List<std::string>& labels, const List<std::string>& values);
    void SetContent(const List<std::string>& labels, const List<std::string>& values);
    void Hide();

    // Set in the template.
    Handle<engine::Label> _content, _content2, _contentValue, _contentValue2;
    Handle<engine::Button> _closeBtn;

    void created() override;
};

}  // namespace QProject
