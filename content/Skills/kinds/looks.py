"""Skins without a skill of their own: their shots look different, and one freezes."""

import json

from skill_kit import Skill, burst
from written import CONTENT

FIREFLY, BASS, PLASMA, CHERRY, ICE = "#b8f040", "#60a0ff", "#ff50c0", "#ff4060", "#a0e8ff"

SKILLS = [
    Skill("firefly", "Firefly", "", "Each shot draws a green light behind it.", FIREFLY),
    Skill("bass", "Deep Bass", "", "Its waves are as blue as the deep sea.", BASS),
    Skill("neon", "Neon", "", "Every bolt leaves in a burst of pink light.", PLASMA),
    Skill("cherrybomb", "Cherry Bomb", "", "Its grenades leave in a shower of red sparks.", CHERRY),
    Skill("permafrost", "Permafrost", "", "{0}% of the shots freeze zombies where they stand.", ICE)]


def recolored(place, color, *plain):
    """The template in another colour."""
    text = json.dumps(json.loads((CONTENT / (place + ".json")).read_text()))
    for one in plain:
        assert one in text, (place, one)
        text = text.replace(one, color)
    return json.loads(text)


def muzzle(color):
    """Flies off with the shot, in place of the plain flash."""
    return {"Eff_BulletBurst_Skin": {}, "children": [
        burst("Flash", color, 3, size=[0.1, 0.18], speed=0.2, lifetime=0.08, shapeScale=[0.01] * 3),
        burst("Sparks", color, 12, size=[0.015, 0.03], speed=[2, 5], lifetime=[0.1, 0.25], stretch=0.03, shape="Cone", shapeAngle=14,
              shapeScale=[0.02] * 3)]}


def files():
    return {
        "Effects/MyTrail_AC12_2.template": recolored("Effects/MyTrail.template", FIREFLY, "#48b0ff"),
        "DataEvents/EF_ShockWave_2.template": recolored("Effects/EF_ShockWave.template", BASS, "#ffe2a8", "#ffb050", "#ffc46a"),
        "Effects/EF_Bullet_Blaster_Skin_2.template": muzzle(PLASMA), "Effects/EF_Bullet_MGL_Skin_2.template": muzzle(CHERRY)}
