#pragma once

#include "meta/passes/screens/PassView.h"

namespace QProject {

/// The raid pass, opened from the raid boss. It closes with the season.
class RaidPassView : public PassView {
public:
    static Handle<RaidPassView> Instance();  ///< none while it is closed

    void frame() override;
};

/// The daily pass, opened from the daily quests. It has no end that a player could see coming.
class QuestPassView : public PassView {
public:
    static Handle<QuestPassView> Instance();  ///< none while it is closed

    Handle<Label> txt_Title;  ///< set in the template

    void OfferPass(int tier) override { ShowDetail(tier); }
    void ShowDetail(int tier) override;

    void PreRender() override;
};

}  // namespace QProject
