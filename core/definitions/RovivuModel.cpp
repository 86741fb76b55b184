/*
 * Hands the names of the RovivuModel values to the engine's description of enums.
 */
#include "core/definitions/RovivuModel.h"

#include "engine/object/Describe.h"

namespace QProject {

// Variants are values of their own beside the plain model, such as Queen, Queen2023 and Queen2024,
// or Rocky, RockyRaidboss and Rocky2022. Count closes the list, so new models belong before it.
DESCRIBE_ENUM(RovivuModel, None, Homeless, ParasiteNew, FatMommy, Hedgehog, Plumber, CrawlCeiling, FlyHead,
              Nurse, Rocky, Devil, HomelessJump, HomelessFastAppear, Dog, Machinist, Desmodus, Crocodile,
              Police, Boomer, Troll, Toad, Butcher, Scientist, Chief, Queen, GiantSnake, Singer, Sailor,
              ButcherWalk, RockyRaidboss, ChiefRaidboss, Patient, BossSurgeon, NormalMale, NormalFemale,
              Hazmat, Athlete, Beggar, Worker, Screamer, RipperNormal, RipperElite, RipperBoss, Sailor2022,
              Rocky2022, Humvee_1, Spitter, Chief2023, Queen2023, HazmatBurn, RipperBoss2023, EliteSpitter,
              Queen2024, ChefNew, TransitPoliceNew, ArmyNew, SecretaryNew, Leech, Scarab, Spider, Brute, Bat,
              Piranhas, Deer, Snail, Worm, Jumper, JumperElite, Raven, Doctor, Beetle, Count);

}  // namespace QProject
