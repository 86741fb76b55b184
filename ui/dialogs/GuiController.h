#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "ui/framework/Parameters.h"

namespace QProject {

using Wrenkit::UI::Parameters;
using Wrenkit::UI::With;

/// Base of what stands for an older screen. It lies in the template of GuiManager and makes its screen when
/// that is first shown. A derived class looks for its parts in `Init`, and tells them in `Show` and `Hide`.
class GuiController : public Component {
public:
    // Set in the template.
    std::string PrefabPath = "Prefab/UI/";
    std::string PrefabName;
    // When its screen ends: with each change of scene, on the way to the map, or on arrival there.
    bool autoDestroyOnLoad = false;
    bool autoDeactiveOnLoadMap = true;
    bool autoDeactiveOnLoadMapEnd = false;

    Handle<SceneObject> guiObject;  ///< the screen; none before it was first shown, and after its end
    Event<bool> OnShowUI;           ///< it is shown, or hidden
    std::optional<bool> isShown;    ///< as GuiManager was last asked

    // Called by GuiManager.
    virtual void Preload();              ///< loads the template ahead of its first use
    virtual Handle<SceneObject> Init();  ///< makes the screen
    virtual void Show(const Parameters& parameters);
    virtual void Hide(const Parameters& parameters);
    virtual void Reset(const Parameters& /*parameters*/) {}

    void DestroyThisUI();

    void created() override;

private:
    void LoadingSceneStart();
    void LoadingSceneEnd();

    Handle<SceneObject> _toloadPrefab;
};

}  // namespace QProject
