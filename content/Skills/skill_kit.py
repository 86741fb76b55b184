"""What a skill of a gun skin is put together from. A module of kinds/ has SKILLS, and may have files() and sounds(),
as those of the zombies do:

    SKILLS = [Skill("rose", "Death Rose", "rose:12:3:8:2", "{0}% chance of a rose that ...", "#d02848")]

    def files():
        return {"Skills/EF_DeathRose.template": {"DeathRose": {}, "children": [ring("Thorns", "#d02848", 3), noise("Rose")]}}

No effect may hide the zombies for more than a moment: keep it low, thin, or short.
"""

import math
import sys
from dataclasses import dataclass
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1] / "Sounds"))
import make_sounds as sound  # noqa: F401  (what the skills make their sounds with)


@dataclass
class Skill:
    """One skin with a skill."""
    key: str     # by which skins.py gives it a gun
    name: str    # of the skin
    extend: str  # the skill and its numbers, as config/skins/ConfigWeaponSkinExtend.cpp reads them
    text: str    # tells what it does; battle/weapons/SkinDetails.cpp or the skill itself fills in {0}, {1}, ...
    color: str   # of the skin


FADES = [[0, "#ffffff00"], [0.12, "#ffffffff"], [0.6, "#ffffffc0"], [1, "#ffffff00"]]


def stream(name, color, material="Glow", at=(0, 0, 0), **values):
    """Particles for as long as it is shown; engine/drawing/ParticleSystem.h has the values. "Glow", "Fire" or "Mist"."""
    return {"name": name, "position": list(at), "ParticleSystem": {
        "color": color, "color2": color, "colorOverLife": FADES, "materials": ["Materials/" + material], "rate": 30,
        "lifetime": [0.4, 0.8], "speed": [0.3, 1], "size": [0.1, 0.25], "shape": "Sphere", "shapeScale": [0.2] * 3,
        "inWorld": True, **values}}


def burst(name, color, count=20, material="Glow", at=(0, 0, 0), delay=0, **values):
    """Particles all at once."""
    return stream(name, color, material, at, **{"loops": False, "duration": 0.1, "rate": 0, "startDelay": delay,
                                                "bursts": [{"time": 0, "count": count}], "speed": [2, 5], **values})


def ring(name, color, radius, material="Glow", **values):
    """A circle on the ground that shows how far a skill reaches."""
    return stream(name, color, material, (0, 0.1, 0), **{
        "shape": "Circle", "shapeRotation": [90, 0, 0], "shapeScale": [radius] * 3, "speed": 0, "rate": round(30 * radius),
        "size": [0.2, 0.35], **values})


def wave(name, color, radius, delay=0, material="Glow", **values):
    """A circle that runs outwards over the ground, once."""
    return burst(name, color, 48, material, (0, 0.15, 0), delay, **{
        "shape": "Circle", "shapeRotation": [90, 0, 0], "shapeScale": [0.2] * 3, "speed": radius / 0.4, "lifetime": 0.4,
        "size": [0.4, 0.6], **values})


def model(name, mesh, material="Surface", **place):
    """The mesh "Meshes/Skills/<mesh>"; the README in content/Meshes tells what its file holds."""
    return {"name": name, **place, "MeshRenderer": {"mesh": "Meshes/Skills/" + mesh, "materials": ["Materials/" + material],
                                                    "castsShadows": False}}


def noise(name):
    """Plays "Sounds/Skills/<name>" whenever it is shown."""
    return {"name": "Sound", "SoundSource": {"clip": "Sounds/Skills/" + name, "playsAtStart": True}, "SoundFxController": {}}


def passing(seconds, *children):
    """An effect that goes back to its pool by itself."""
    return {"DestroyThisTimed": {"destroyTime": seconds}, "children": list(children)}


def shake(strength, seconds=0.3):
    """A `ShakeCameraData`."""
    return {"shakeAmplitudeCurve": [[0, 1], [1, 0]], "shakeAmplitudePosition": [strength, strength, 0],
            "shakeFrequency": 20, "shakeDuration": seconds}


def rows(name, *items):
    """The file of a skill's three levels."""
    return {"Config/SkillSetConfig/" + name: {"items": list(items)}}


# --- Sounds; each takes a seed, so that no two are alike ------------------------------------------------------------

def boom(seed, depth=55, seconds=0.8):
    return sound.together(sound.thud(seconds, depth), sound.faded(sound.darker(sound.noise(seconds, seed), depth * 12), seconds / 6))


def whoosh(seed, start=300, end=1200, seconds=0.6):
    return sound.shaped(sound.resonance(sound.noise(seconds, seed), lambda t: start + (end - start) * t / seconds, 0.4),
                        lambda p: math.sin(math.pi * p))


def chime(*pitches, every=0.07):
    return sound.together(*[(every * i, sound.bell(pitch, 0.5, 0.09)) for i, pitch in enumerate(pitches)])


def zap(seed, seconds=0.4):
    return sound.faded(sound.driven(sound.brighter(sound.noise(seconds, seed), 900), 6), seconds / 5)
