#pragma once

#include "meta/passes/TimedEventIcon.h"

namespace QProject {

struct BoardData;

/// Of a competition: the player's rank.
class BoardIcon : public TimedEventIcon {
public:
    // Set in the template.
    Handle<Label> txt_rank, txt_rank_sub;  ///< 3, rd
    Handle<SceneObject> gowaiting;         ///< while there is no rank to show

    void UpdateRankDisplay();

protected:
    virtual BoardData& Board() const = 0;
    void ShowStanding(bool isPlaying) override;
};

class BulletRushIcon : public BoardIcon {
public:
    EventID Event() const override { return EventID::BULLET_RUSH; }

protected:
    BoardData& Board() const override;
};

class SurvivalCupIcon : public BoardIcon {
public:
    EventID Event() const override { return EventID::SURVIVAL_CUP; }

protected:
    BoardData& Board() const override;
};

}  // namespace QProject
