#pragma once

#include "core/Game.h"
#include "engine/ui/Graphic.h"
#include "flow/map/StreetPlan.h"

namespace engine {
class SpriteAtlas;
}

namespace QProject {

/// Ravenford, below the points of the world map. It lies in the dark of the curfew; around the places where
/// battles were won the lights are on again, and the streets between them bear the traces of the player.
class CityMap : public Graphic {
public:
    // Set in the template, which content/Ravenford writes.
    std::string city, lights;  ///< atlases with one picture each; runs without a window never load them
    List<Vector2> corners;
    List<Street> streets;

    /// The places of the wins, the latest last. The light of a new one comes slowly.
    void ShowWins(List<Vector2> places);

    /// From 0 to 1: how much of its light a place has back.
    float LightAt(Vector2 place) const;
    /// For each street how fresh the traces on it are: 1 on the way to the latest win, 0 where none leads.
    List<float> Traces() const;

    void draw(DrawList& list, const Color& tint) override;

private:
    void LookAround();
    void DrawLights(DrawList& list, const Color& tint, float newShare);
    void DrawTraces(DrawList& list, const Color& tint, float newShare);

    List<Vector2> wins;
    bool isChanged = true;  ///< since it was drawn
    float changedAt = 0;    ///< in real time
    Handle<SpriteAtlas> cityAtlas, lightsAtlas;
    List<float> lightBefore, light;  ///< at the corners of its tiles, row by row
    List<float> traces;
};

}  // namespace QProject
