#pragma once

namespace QProject {

/// Tells the player of a save that was damaged or can't be written, as soon as the world map has room for it.
void TellOfSaveTrouble();

}  // namespace QProject
