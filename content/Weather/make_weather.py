"""Writes the weather objects into the shipped bundle that WeatherManager loads them from.

An object that follows the player stands at his feet, and one that turns with him looks along z. One with a
fixed place covers the middle of its scene.
"""
import json
import math
from pathlib import Path

BUNDLE = Path("../Shipped/EnvironmentFx.qvobj")
FADING = [[0, "#ffffff00"], [0.15, "#ffffffff"], [0.85, "#ffffffff"], [1, "#ffffff00"]]
DOWN, UP = 90, -90


def cloud(name, at, box, material="Drops", pitch=DOWN, roll=0, **values):
    """Particles from a level sheet of box[0] by box[1], box[2] thick, that fly straight down or up."""
    system = {"startsFull": True, "maxCount": 2500, "shape": "Box", "shapeScale": box, "colorOverLife": FADING,
              "materials": ["Materials/" + material], **values}
    return {"name": name, "position": at, "rotation": [pitch + roll, 0, 0], "ParticleSystem": system}


def rain(side=20, ahead=8):
    return [
        cloud("Drops", [0, 8, ahead], [side, side, 1], roll=6, rate=2200, lifetime=0.7, speed=[12, 15],
              size=[0.025, 0.04], stretch=0.05, color="#e0ecf8b0", color2="#c0d0e070"),
        cloud("Splashes", [0, 0.04, ahead], [side, side, 0], pitch=UP, rate=500, lifetime=0.2, speed=[0.4, 1],
              size=[0.05, 0.11], color="#e0ecf890", color2="#e0ecf850")]


def snow(side=20, ahead=8, drifts=True):
    flakes = cloud("Flakes", [0, 5, ahead], [side, side, 5], rate=420, lifetime=5, speed=[0.9, 1.6],
                   size=[0.05, 0.12], wind=[0.15, 0, 0], color="#ffffff", color2="#e4eeffc0")
    drift = cloud("Drifts", [0, 0.2, ahead], [side, side, 0.1], "Mist", rate=2, lifetime=8, speed=0,
                  size=[2.5, 4], rotation=[0, 6.3], wind=[0.1, 0, 0], color="#ffffff40", color2="#e4eeff30")
    gusts = {"template": "Effects/Dressing/SnowGusts", "name": "Gusts", "position": [0, 2.5, 6]}
    return [flakes, gusts, drift] if drifts else [flakes, gusts]


def ash():
    return [
        cloud("Flakes", [0, 4, 0], [26, 26, 6], rate=300, lifetime=6, speed=[0.4, 0.9], size=[0.06, 0.15],
              wind=[0.15, 0, 0], color="#2a2422", color2="#9a908a"),
        cloud("Embers", [0, 1.5, 0], [26, 26, 3], "Glow", UP, rate=140, lifetime=4, speed=[0.2, 0.8],
              size=[0.06, 0.14], wind=[0.3, 0, 0], color="#ff7020", color2="#ffc060")]


def leaves():
    return [cloud("Leaves", [0, 5, 0], [26, 26, 5], "Leaf", rate=170, lifetime=5, speed=[0.8, 1.5],
                  size=[0.12, 0.22], rotation=[0, 6.3], spin=[-3, 3], wind=[0.5, 0, 0],
                  color="#e09a28", color2="#9a3c14")]


def fireflies():
    return [cloud("Fireflies", [0, 1.4, 9], [18, 16, 2.4], "Glow", UP, rate=70, lifetime=[2, 4],
                  speed=[-0.25, 0.25], size=[0.08, 0.2], wind=[0.08, 0, 0], color="#e8ff70", color2="#90ff60")]


def aurora():
    """Upright streaks along a wavy line."""
    return [cloud(f"Curtain {n}", [n * 10, 22 + 4 * math.sin(n * 0.9) // 1, 70], [12, 4, 2], "Glow", UP, rate=1.5,
                  lifetime=[4, 7], speed=0.3, size=[4, 8], stretch=70, color="#40ffa050", color2="#50b0ff38")
            for n in range(-6, 7)]


def fireworks():
    colors = ["#ff5040", "#ffd060", "#60c0ff", "#90ff70", "#ff80e0"]
    return [{"name": f"Burst {n}", "position": [x, height, 70], "ParticleSystem": {
        "duration": 2.6 + 0.4 * n, "startDelay": 0.5 * n, "rate": 0, "bursts": [{"time": 0, "count": 140}],
        "shape": "Sphere", "shapeScale": [0.2, 0.2, 0.2], "lifetime": [1.6, 2.4], "speed": [9, 13], "drag": 1.4,
        "gravity": 0.15, "size": [0.6, 1], "color": color, "color2": "#ffffff",
        "colorOverLife": [[0, "#ffffffff"], [0.6, "#ffffffff"], [1, "#ffffff00"]], "materials": ["Materials/Glow"]}}
        for n, (color, x, height) in enumerate(zip(colors, [-14, 16, 0, -32, 34], [20, 23, 26, 24, 19]))]


WEATHERS = {
    "ash": ash(), "leaf": leaves(), "firefly": fireflies(), "aurora": aurora(), "firework01": fireworks(),
    "rain": rain(), "snow": snow(), "snownoground": snow(drifts=False),
    **{"rain" + place: rain(36, 8) for place in "train harbor mall1 mall2".split()},
    **{"snow" + place: snow(36, 8) for place in "prison hospital train biolab harbor mall1 mall2".split()},
}

# What can be heard of them, by how their names begin.
SOUNDS = {"rain": "Rain", "ash": "Fire", "leaf": "Leaves", "snow": "Snow", "firefly": "Crickets", "firework": "Fireworks"}


def heard(weather):
    clip = next((clip for name, clip in SOUNDS.items() if weather.startswith(name)), None)
    if not clip:
        return ""
    source = {"clip": "Sounds/Air/" + clip, "volume": 0.6, "loops": True, "playsAtStart": True}
    return f', "SoundSource": {json.dumps(source)}, "SoundItemComponent": {{"_type": "Effect"}}'


BUNDLE.mkdir(exist_ok=True)
for weather, parts in WEATHERS.items():
    lines = ",\n".join("        " + json.dumps(part) for part in parts)
    (BUNDLE / f"weather{weather}.template.json").write_text(
        f'{{\n    "name": "weather{weather}", "BaseWeatherItem": {{}}{heard(weather)},\n    "children": [\n{lines}\n    ]\n}}\n')
