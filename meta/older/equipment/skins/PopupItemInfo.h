#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class BoxInfoDetail;
class ItemGloveDetail;
class ItemSkinDetail;
class PopupGunToken;
class SkillSetButton;
class SkinListDetail;

/// Describes a skin, a glove, a box or a gun on loan: each has a panel here.
class PopupItemInfo : public Component {
public:
    static bool& isShowing();

    // Set in the template.
    Handle<ItemSkinDetail> skinInfo;
    Handle<ItemGloveDetail> gloveInfo;
    Handle<BoxInfoDetail> boxInfo;
    Handle<SkinListDetail> skinlist;
    Handle<PopupGunToken> popupGunToken;
    Handle<SceneObject> TrialBtn, btnUseToken, desUseToken;
    Handle<SkillSetButton> btnSkillSet;

    void ShowSkinCollection(int collectionId);
    /// `action` runs when the player uses the token.
    void ShowSkinDetail(int gunId, int skin, bool useGunToken = false, std::function<void()> action = {},
                        bool hideTrial = false);
    void ShowGunTokenHaveSkin(int gunId, int skin);
    void ShowPopupNewGunToken(int gunId, int skin);
    void ShowGloveDetail(int gloveId);
    void ShowBoxDetail(int boxId, bool local);
    void Hide();
    void HideAll();

    // The buttons.
    void EnterTrialSkinMap() { Hide(); }
    void UseGunToken();
    void ShowSkillSetPopup() {}

private:
    void Open();
    void ShowToken(int gunId, int skin, int status);

    std::function<void()> useToken;
};

}  // namespace QProject
