#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class PlayerController;

/// One of the team, in the place of their rank.
class RevivePlayerInfoUI : public Component {
public:
    // Set in the template.
    Handle<Label> playerNameLb, pointLb;
    Handle<Image> currentHP;  ///< as wide as their health is
    float maxHPWidth = 0;

    void SetColor(bool isMain);
    void SetName(const std::string& text);
    void UpdateHP(const PlayerController& player);
    void UpdatePoint(double value);
    void UpdateRank(int oldRank, int newRank);
};

/// How the team stands in the older raid, while the player pauses or waits to come back.
class ReviveRaidbossUI : public Component {
public:
    // Set in the template.
    Handle<Label> titleLb, countdownLb, priceLb;
    Handle<Image> coutdowntSprite;                    ///< filled by the time that is left
    List<Handle<RevivePlayerInfoUI>> playerElements;  ///< by player id
    Handle<SceneObject> playerInfoPanel, countdownPanel, spawnBtnObj, backBtnObj;

    void Show(bool isPause);
    void Hide();
    void Clear() { RemoveEvent(); }
    void RemoveEvent();  ///< the lines follow their players no longer
    void UpdatePrice(const std::string& text);
    void UpdateCountdown(const std::string& text, float fraction);
    void UpdatePlayersHP();

    void frame() override { UpdatePlayersHP(); }
    void destroyed() override { RemoveEvent(); }

private:
    Handle<RevivePlayerInfoUI> LineOf(int playerId) const;
};

}  // namespace QProject
