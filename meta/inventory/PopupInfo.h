#pragma once

#include "core/Game.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupInfoData.h"

namespace engine {
class Label;
}

namespace QProject {

class UIState;

/// The template of a page of help, and the number of its EPopupInfo.
struct InfoAssetRef {
    int infoType = 0;
    Handle<SceneObject> AssetRef;
};

/// Shows one of several pages of help.
class PopupInfo : public FadingPopup {
public:
    using EPopupInfo = PopupInfoData::EPopupInfo;

    static bool& IsShowing();

    // Set in the template.
    Handle<Label> _title;
    Handle<SceneObject> _infoHolder;
    List<InfoAssetRef> _Infos;

    Handle<SceneObject> GetInfoObject(EPopupInfo kind);  ///< made on first use; none without a template

    using View::Render;
    void Render(const Shared<UIState>& state) override;
    void Close() override;

private:
    OrderedMap<EPopupInfo, Handle<SceneObject>> _infosCached;
    PopupInfoData _data;
};

}  // namespace QProject
