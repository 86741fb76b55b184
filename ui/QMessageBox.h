#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Log.h"

namespace QProject {

enum class QMessageType : std::int32_t {
    Information = 1,
    Question = 2,
    OKBtnOnly = 3,
    ExitGame = 7,
    AskPermission_Notification = 15
};

/// The one message box, above all screens. Its buttons run the actions, which hide it themselves.
class QMessageBox {
public:
    using Action = std::function<void()>;

    static void Show(QMessageType /*type*/, const std::string& /*title*/, const std::string& /*caption*/,
                     const Action& /*yes*/ = {}, const Action& /*no*/ = {}) {
        UNBUILT("QMessageBox.Show");
    }
    static void ShowCustom(QMessageType /*type*/, const std::string& /*title*/,
                           const std::string& /*caption*/, const std::string& /*yesText*/,
                           const std::string& /*noText*/, const Action& /*yes*/, const Action& /*no*/) {
        UNBUILT("QMessageBox.ShowCustom");
    }
    static void Create() { UNBUILT("QMessageBox.Create"); }
    static void Hide() { UNBUILT("QMessageBox.Hide"); }
    static bool isMessageBoxShowing() {
        UNBUILT("QMessageBox.isMessageBoxShowing");
        return false;
    }
};

}  // namespace QProject
