#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A character asks something. Answers leave the box open.
class QMessageBoxCortana : public Component {
public:
    static Handle<QMessageBoxCortana> instance();

    void Show(const std::string& caption, std::function<void()> onYes, std::function<void()> onNo);
    void Hide() { object().setActive(false); }

    void OnButtonYes();
    void OnButtonNo();

    Handle<Label> txtCaption;  ///< set in the template

private:
    std::function<void()> yesAction, noAction;
};

}  // namespace QProject
