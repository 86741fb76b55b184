#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct RecommendPackItemRecord;

/// One thing that a recommended pack holds. The pack's row says where everything stands.
class PromoPackItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Image> promoItemImg;
    Handle<Label> promoItemLablel1, promoItemLablel2;
    Handle<SceneObject> promoItemFakeAmount;  ///< the usual amount, crossed out
    Handle<Label> promoItemFakeAmount_Label;
    Handle<Image> exclusiveImg;
    Handle<SceneObject> extraPic;  ///< marks parts of a skin
    Handle<Image> bg;

    void InitInfo(RecommendPackItemRecord& cof, const std::string& pack_bg);

    static bool IsScaleFontSize(const RecommendPackItemRecord& cof);
    static bool IsScaleFontSize(const RecommendPackItemRecord& cof, const std::string& itemName);

private:
    void ShowPicture(const RecommendPackItemRecord& cof);
    void ShowFirstLine(const RecommendPackItemRecord& cof);
    void ShowSecondLine(const RecommendPackItemRecord& cof);
    void ShowBadge(const RecommendPackItemRecord& cof);
    void ShowBack(const RecommendPackItemRecord& cof, const std::string& pack_bg);
};

}  // namespace QProject
