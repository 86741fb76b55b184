#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows a long text, such as the history of an entry on a board.
class PopupLog : public View {
public:
    Handle<Label> txtLog;  ///< set in the template

    void ShowLog(const std::string& text);
    void Back();
};

}  // namespace QProject
