#pragma once

#include "engine/object/Component.h"
#include "meta/passes/banners/PassBanner.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// One look of the daily pass's banner: the season with its skins and the time that is left.
class QuestPassBannerFormat : public Component {
public:
    // Set in the template.
    Handle<Label> txtSeason, txtRemainTime;
    List<Handle<Image>> imgSkin;

    void Init(int season);
    static List<std::string> GetListSkin();  ///< keys of the running season's
    void OnButtonGoToPassClick();

    void enabled() override;
    void frame() override;
};

/// The banner of the daily pass. Its seasons look different, up to the fifth.
class PopupQuestPassBanner : public PassBanner {
public:
    static Handle<PopupQuestPassBanner> Instance();  ///< none before its first showing

    List<Handle<QuestPassBannerFormat>> formats;

    void Show() override;
    void created() override;

private:
    void ShowSeason();
};

}  // namespace QProject
