#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Vector2.h"

namespace engine {
class Control;
class SceneObject;
}  // namespace engine

// What a player who touches the screen sees there.

bool isLoading();
bool isOnFreeMap();  ///< nothing lies above it, and nothing is to come

engine::Vector2 pixelsOf(const engine::SceneObject& widget);  ///< its middle
bool isInView(const engine::Control& control);                ///< a touch would reach it
/// Those of the screen or box that covers the middle.
engine::List<engine::Handle<engine::Control>> controlsInFront();

std::string pathOf(engine::Handle<engine::SceneObject> widget);  ///< "Screen_ShopBankView/.../Pack/BtnBuy"
std::string whereItStands();  ///< for whoever has to find out why the way back is closed
