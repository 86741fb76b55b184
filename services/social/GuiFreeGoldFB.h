#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/SceneObject.h"

namespace engine {
class Label;
}

namespace QProject {

/// The older dialog that names a reward for something done on the social network. It gives nothing itself.
class GuiFreeGoldFB : public Component {
public:
    enum GROUPBUTTON { GROUPYESNO = 0, GROUPYESONLY = 1 };

    // Set in the template.
    Handle<SceneObject> _BaseDialog;
    List<Handle<SceneObject>> groupButton;
    Handle<SceneObject> iconLikeFB, iconInviteFB, iconActivities, iconNotifications;
    Handle<Label> LabelYesOnly, LabelTittle, LabelDesc, LabelNumGold, LabelNumCash;
    Handle<SceneObject> GoldReward, CashReward;

    // As it was last shown.
    int Gold = 0, Cash = 0;
    bool GiveGiftWhenPressOK = false, m_isLikeFB = false;

    void Show(bool isMesgYesNo, bool isLikeFB, const std::string& s_Title, const std::string& s_Desc,
              int NumOfGold, int NumOfCash, bool GiveGift);
    void Hide();
    void ShowIconLikedFB(bool isShow) { ShowIcon(*iconLikeFB, isShow); }
    void ShowIconInviteFB(bool isShow) { ShowIcon(*iconInviteFB, isShow); }
    void ShowIconAchivement(bool isShow);
    // These two features are over.
    void ShowIconActivities(bool /*isShow*/) { ShowIcon(*iconActivities, false); }
    void ShowIconNotifications(bool /*isShow*/) { ShowIcon(*iconNotifications, false); }

    void started() override;

private:
    static void ShowIcon(SceneObject& icon, bool isShow);
};

}  // namespace QProject
