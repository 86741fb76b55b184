"""The zombies of the first battles, and what other kinds share with them: the human clips, template and controller."""

import beasts
import bodies
import everyday_bodies
import moves
import normal
from kit import HUMAN, Kind, Row, human, like, skinless, with_rest_places
from state_tables import CLIP_PLAYER

GIANT = human(bodies.GIANT, 1.7)

# Clips of their own, by those that they replace.
VARIANTS = {"Normal_Male": like(Walk1="Human/Walk2", Idle1="Human/Idle3"),
            "Normal_Female": like(Walk2="Human/WalkLimp", Idle3="Human/Idle2"),
            "Normal_Chef": like(RightHandUp="Human/RightHandDown", LeftHandDown="Human/Chop", LeftHandUp="Human/Chop"),
            "Police": like(Walk3="Human/Walk1")}


def whole_set(clips, skeleton):
    """Clips for all states of the shared controller."""
    return {**clips, "Appear": with_rest_places(clips["Appear"], skeleton)}


def in_colours(*names):
    """One of them is drawn for each zombie; its own colours are among them."""
    return {"customTextures": ["Textures/Tints/None", *("Textures/Zombies/" + name for name in names)]}


KINDS = [
    Kind("Homeless", "Homeless", bodies.homeless, mesh_object="ZM_Cutoff_0000_H",
         rows=[Row("Drifter", 101, 160, 3, 1600, 1.0, 1.6)]),             # the first one you meet
    Kind("Beggar", "Beggar", bodies.beggar, mesh_object="0_ZM_Cutoff_0000_H", controller="Normal_Male",
         fields=in_colours("Ashen", "Muddy", "Bloody"),
         rows=[Row("Runner", 3701, 90, 3, 1500, 1.8, 1.5, 0.95)]),        # frail, but there before you have reloaded
    Kind("Worker", "Worker", bodies.worker, mesh_object="0_ZM_Cutoff_0000_H", fields=in_colours("Ashen", "Muddy", "Sooty"),
         rows=[Row("Hauler", 3801, 300, 5, 2200, 0.8, 1.7, 1.07)]),      # shoot the head or waste a clip
    Kind("Police", "Police", bodies.police, mesh_object="Z_M_04_Cutoff_0000_H", controller="Police",
         rows=[Row("Guard", 1701, 420, 5, 1800, 1.0, 1.7, 1.04)]),       # all of it at once
    Kind("NormalMale", "NormalMale", bodies.man, mesh_object="Z_Male_0000_H", controller="Normal_Male",
         rows=[Row("Clerk", 3301, 160, 3, 1600, 1.0, 1.6)]),               # a drifter but for his looks
    Kind("NormalFemale", "NormalFemale", bodies.woman, mesh_object="Z_Female_0000_H", controller="Normal_Female",
         rows=[Row("Commuter", 3401, 120, 3, 1400, 1.4, 1.5, 0.94)]),      # comes in crowds
    Kind("Stroller", "NormalFemale", everyday_bodies.stroller, mesh_object="Z_Female_0000_H", controller="Normal_Female",
         rows=[Row("Stroller", 3403, 160, 3, 1600, 1.0, 1.6, 0.94)]),
    Kind("Chef", "ChefNew", bodies.chef, mesh_object="_0000_H", controller="Normal_Chef",
         rows=[Row("Cook", 5301, 260, 6, 2200, 1.1, 1.7, 1.05)]),        # must not arrive
    Kind("Hazmat", "Hazmat", bodies.hazmat, "RovivuHazmatNew", mesh_object="Z_Hazmat_0000_H",
         rows=[Row("Cleaner", 3501, 380, 7, 1800, 0.9, 1.6)]),           # a suit that takes much
    Kind("Army", "ArmyNew", bodies.soldier, mesh_object="_0000_H",
         rows=[Row("Soldier", 5501, 600, 12, 2000, 0.7, 1.7, 1.1)]),
    Kind("Rocky", "Rocky", bodies.rocky, "RovivuBoss1", mesh_object="Z_Boss_0000_H", skeleton=GIANT,
         clips=lambda: whole_set(beasts.giant(), GIANT), controller=None,  # his states are in state_sets.py
         components={"NavAgent": None, **CLIP_PLAYER,
                     "SC_EF_LoadEF_01": {"DoiTuongDeactive": "Z_Boss_0000_H", "DelayDeactive": 3.5, "PosEffect2": ".",
                                         "Effect2": "@Effects/Zombies/BossBlast", "DelayEffect2": 3.4}},
         rows=[Row("Rocky", 901, 2800, 16, 3000, 1.0, 2.5, 1.7, cut=False,
                   columns={"armor": 400, "speedRegenArmor": 50, "rightAimBoss": 40})]),
]


def files():
    return {**{f"Animations/Zombies/Human/{name}.clip": clip for name, clip in whole_set(moves.human(), HUMAN).items()},
            **{f"Animations/Zombies/{name}.animator": variant for name, variant in VARIANTS.items()},
            "Animations/Zombies/Normal.animator": normal.animator(),
            "Prefabs/Zombies/Human.template": {**skinless(Kind("Human", "None", None)), "RovivuEquipmentNew": {}}}
