#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"
#include "meta/lobby/NotifierManager.h"

namespace QProject {

/// Shows the dot of one place of NotifierManager on a button.
class NotifierHolder : public Component {
public:
    // Set in the template.
    bool IsInvi = false;  ///< the dot is never seen
    Handle<SceneObject> _notiGo;
    NotifierManager::ENotifierPlace _notifierPlace = NotifierManager::ENotifierPlace::Unknow;

    std::string _multiPlaceName;  ///< the gun or skin that it stands for
    std::string _name, _value;    ///< of the last event, when that was meant for it
    bool IsShow = false;
    bool _hasWatched = false;

    void Show() { ActiveNoti(true); }
    void Hide() { ActiveNoti(false); }
    void ActiveNoti(bool active);
    virtual void OnEventFire(const NotifierEvent& event);
    void SetName(std::string_view gunName) { _multiPlaceName = NotifierManager::KeyOfGun(gunName); }
    void SetNameSkin(std::string_view gunName, int index);
    void Watch() { _hasWatched = true; }
    Routine DelayWatch();  ///< a second later

    void created() override;
    void destroyed() override;
};

}  // namespace QProject
