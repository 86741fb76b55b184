#pragma once

#include "config/passes/RaidPassReward.h"
#include "engine/tween/Tween.h"
#include "meta/passes/EventID.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class BulletRushRankItem;
struct BoardData;

/// The board of a competition, and the time that is left to climb it.
class CompetitionView : public View {
public:
    // Set in the template.
    Handle<BulletRushRankItem> _itemTemplate;  ///< the first row
    Handle<Label> txt_remaining_time;
    // Where the list has scrolled past the player's row, it stands at that end as well. None: it doesn't.
    Handle<BulletRushRankItem> _itemPlayer;
    Handle<SceneObject> _topBoard, _botBoard, _PlayerTopPos, _PlayerBotPos;

    void Show() override;
    void Hide() override;
    void frame() override;
    void OnInfoClick();

protected:
    virtual EventID Event() const = 0;
    virtual BoardData& Board() const = 0;
    virtual const List<RaidPassReward>* RewardsOf(int rank) const = 0;

private:
    void ShowRows();
    void ShowPlayerAtTheEdge();

    List<Handle<BulletRushRankItem>> _items;  ///< by rank
    Handle<BulletRushRankItem> _itemPlayerOnBoard;
    bool _isShowing = false;
    float timeShow = 0;  ///< real time from which the player's second row may come
    Tween fade;
};

class BulletRushEventView : public CompetitionView {
protected:
    EventID Event() const override { return EventID::BULLET_RUSH; }
    BoardData& Board() const override;
    const List<RaidPassReward>* RewardsOf(int rank) const override;
};

class SurvivalCupEventView : public CompetitionView {
protected:
    EventID Event() const override { return EventID::SURVIVAL_CUP; }
    BoardData& Board() const override;
    const List<RaidPassReward>* RewardsOf(int rank) const override;
};

}  // namespace QProject
