#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class QImage;

/// The picture of something that the player takes along. One that doesn't ship with the game is fetched, with
/// a mark meanwhile, and another when it didn't come.
class EquipmentIcon : public Component {
public:
    // Set in the template.
    Handle<QImage> icon;
    Handle<SceneObject> waitingObj, errorObj;

    void HideError();  ///< and the other mark
    void ShowError();

protected:
    void ShowDefault(const std::string& picture);
    void Load(const std::string& picture, const std::function<void()>& onSuccess);

private:
    bool FindPicture();
    void ShowMarks(bool isWaiting, bool hasFailed);
};

class DroneInfoCtrl : public EquipmentIcon {
public:
    void SetupDefault() { ShowDefault("droneIcon"); }
    void Show(int droneId, const std::function<void()>& onSuccess);  ///< nothing happens below 1
};

class GloveInfoCtrl : public EquipmentIcon {
public:
    void SetupDefault() { ShowDefault("HandDefault"); }
    void Show(int handSkinId);
};

}  // namespace QProject
