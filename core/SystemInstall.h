#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Brings up the framework of the screens, once.
class SystemInstall : public Component {
public:
    static Handle<SystemInstall> Instance();

    void QuitApplication();  ///< half a second later

    void created() override;

private:
    Routine QuitSoon();
};

}  // namespace QProject
