#pragma once

#include <functional>

#include "ui/navigation/View.h"

namespace QProject {

class InGameHUDItem;
struct InGameHudActionEvent;

enum class InGameHUDType : std::int32_t { MedalInfo = 0, TechInBattle = 1 };

/// Where a panel of the HUD comes from.
struct InGameHUDAssetRef {
    Handle<SceneObject> AssetRef;  ///< its template
    InGameHUDType hudType = InGameHUDType::MedalInfo;
};

/// The battle's HUD beside the controls. Its panels are made when they are first needed.
class InGameHUD : public View {
public:
    // Set in the template.
    Handle<SceneObject> _hudRoot;  ///< holds the panels
    List<InGameHUDAssetRef> _huds;

    void Dispatch(const InGameHudActionEvent& action);
    /// The callback gets the panel before it is shown. Nothing happens for a kind without a template.
    void ShowHUD(InGameHUDType type, const std::function<void(InGameHUDItem&)>& beforeShow = {});

    void created() override;
    void destroyed() override;
    void Show() override;

private:
    Handle<InGameHUDItem> GetHUD(InGameHUDType type);

    OrderedMap<InGameHUDType, Handle<InGameHUDItem>> _hudItemsCached;
};

}  // namespace QProject
