#!/usr/bin/env python3
"""Writes the moves of the player's view: hits, bosses, explosions, walking, death.

They move the child "Cam_Hand_0001" of the rig, which holds camera and hands.
Run it after a change: python3 content/Animations/Camera/make_camera.py
"""

import json
import math
from pathlib import Path

FOLDER = Path(__file__).parent
PART = "Cam_Hand_0001"
STEP = 1 / 30

# name: seconds, swings per second, how far it turns (down, right, roll, in degrees), how far it is pushed
# (right, up, ahead, in metres). All of it fades out.
SHAKES = {
    "Center": (0.5, 3, (-7, 0, 2), (0, 0, -0.08)),
    "Left": (0.5, 3, (-2, 8, -6), (0.06, 0, -0.03)),
    "Right": (0.5, 3, (-2, -8, 6), (-0.06, 0, -0.03)),
    "BossCenter": (0.9, 2.5, (-14, 0, 5), (0, -0.05, -0.2)),
    "BossLeft": (0.9, 2.5, (-5, 16, -12), (0.15, 0, -0.08)),
    "BossRight": (0.9, 2.5, (-5, -16, 12), (-0.15, 0, -0.08)),
    "GrenadesExplosion": (0.7, 9, (2.5, 1, 1.5), (0, 0.03, 0)),
    "phatTest": (0.4, 5, (2, 2, 2), (0, 0, 0)),
    "Venom": (1.4, 1.2, (4, 3, 7), (0, 0, 0)),
    "TrollHowl": (1.8, 11, (1.2, 0.8, 0.8), (0.02, 0.02, 0)),
    "TrollAttack": (0.9, 4, (9, 3, 4), (0, -0.15, -0.1)),
    "TrollPowAttack": (1.2, 4, (14, 4, 7), (0, -0.25, -0.2)),
    "ButcherRun": (1.5, 5, (1.6, 0, 0.8), (0, 0.04, 0)),
    "AttackRangedRight": (0.6, 3, (-3, -9, 5), (-0.05, 0, 0)),
    "AttackRangedLeft": (0.6, 3, (-3, 9, -5), (0.05, 0, 0)),
    "AttackRangedFront": (0.6, 3, (-9, 0, 3), (0, 0, -0.12)),
    "AttackRangedTopdown": (0.6, 3, (11, 0, 3), (0, -0.1, 0)),
    "Roar": (1.5, 12, (1, 0.7, 0.7), (0.015, 0.015, -0.05)),
    "AttackMeleeTopdown": (0.8, 3, (15, 0, 4), (0, -0.18, 0)),
    "AttackMeleeLeft": (0.8, 3, (-3, 15, -10), (0.15, 0, 0)),
    "AttackMeleeRight": (0.8, 3, (-3, -15, 10), (-0.15, 0, 0)),
    "SailorAppearCam": (1.6, 7, (1.5, 1, 1.2), (0.02, 0.03, 0)),
    "DrillHit": (0.8, 14, (2, 1.5, 2.5), (0.03, 0.02, 0)),
    "AnimCamShotStart": (0.12, 4, (-0.6, 0, 0), (0, 0, -0.01)),
    "AnimCamShot": (0.12, 4, (-0.5, 0.1, 0), (0, 0, -0.01)),
    "AnimCamShotEnd": (0.2, 4, (0.3, 0, 0), (0, 0, 0)),
}

# name: time, turn, place. The view stays where the last key leaves it.
MOVES = {
    "Idle": [(0, (0, 0, 0), (0, 0, 0)), (1, (0, 0, 0), (0, 0, 0))],
    "Stand": [(0, (0, 0, 0), (0, -0.3, 0)), (0.5, (0, 0, 0), (0, 0, 0))],
    "PlayerMove": [(0, (0, 0, 0), (0, 0, 0)), (0.25, (1, 0, 0.6), (0.02, -0.03, 0)), (0.5, (0, 0, 0), (0, 0, 0))],
    "BossDead": [(0, (0, 0, 0), (0, 0, 0)), (0.8, (-3, 0, 1.5), (0, 0.05, 0.5)), (2.4, (-3, 0, 1.5), (0, 0.05, 0.55)),
                 (3, (0, 0, 0), (0, 0, 0))],
    "PlayerLose": [(0, (0, 0, 0), (0, 0, 0)), (0.3, (-12, 4, 8), (0, -0.2, -0.2)), (0.9, (-20, 8, 55), (0.1, -1.25, -0.4)),
                   (1.1, (-17, 8, 62), (0.1, -1.32, -0.4)), (1.4, (-18, 8, 60), (0.1, -1.3, -0.4))],
    "Revive": [(0, (-18, 8, 60), (0.1, -1.3, -0.4)), (0.7, (6, 3, 20), (0.05, -0.7, -0.2)), (1.3, (0, 0, 0), (0, 0, 0))],
}
STAYS = ["Idle", "PlayerLose"]


def write(name, keys, **more):
    rounded = lambda values: [round(value, 4) + 0.0 for value in values]
    curves = {"rotation": [[round(time, 3), rounded(turn)] for time, turn, _ in keys],
              "position": [[round(time, 3), rounded(place)] for time, _, place in keys]}
    clip = {"length": round(keys[-1][0], 3), "smooth": True, **more, "curves": {PART: curves}}
    (FOLDER / f"{name}.clip.json").write_text(json.dumps(clip) + "\n")


def shake(seconds, swings, turn, push):
    keys = []
    for i in range(round(seconds / STEP) + 1):
        share = i * STEP / seconds
        swing = math.sin(2 * math.pi * swings * i * STEP) * (1 - share) ** 2
        blow = math.sin(math.pi * min(share * 2, 1)) * (1 - share)  # once there and back
        keys.append((i * STEP, [value * swing for value in turn], [value * blow for value in push]))
    return keys


def walk(bounce, sway):
    """Two steps."""
    keys = []
    for i in range(17):
        phase = i / 16 * 2 * math.pi
        keys.append((i / 16, [bounce * 12 * math.sin(2 * phase), 0, sway * 20 * math.sin(phase)],
                     [sway * math.sin(phase), -bounce * abs(math.sin(phase)), 0]))
    return keys


if __name__ == "__main__":
    for name, values in SHAKES.items():
        write(name, shake(*values))
    for name, keys in MOVES.items():
        write(name, keys, **({"wrap": "Loop"} if name == "Idle" else {}))
    write("Walk", walk(0.02, 0.012), wrap="Loop")
    write("Run", walk(0.05, 0.03), wrap="Loop")

    # The gun's own clips come in the place of those that end in "Clip".
    states = {"Idle": "Idle",
              "PlayerWalk": {"clips": [[0, "Walk"], [1, "Run"]], "blendBy": "WalkParam"}}
    for name in [*SHAKES, *MOVES]:
        if name == "Idle":
            continue
        states[name] = {"clip": name + ("Clip" if name.startswith("AnimCam") else "")}
        if not name.startswith("AnimCam") and name not in STAYS:
            states[name]["then"] = "Idle"
    back = [{"from": name, "to": "Idle", "after": 1, "when": "!Loop", "fade": 0.1}
            for name in SHAKES if name.startswith("AnimCam")]
    for name in [name for name in SHAKES if name.startswith("AnimCam")]:
        (FOLDER / f"{name}.clip.json").rename(FOLDER / f"{name}Clip.clip.json")
    controller = {"folder": "Animations/Camera/", "bools": ["Loop"], "floats": {"WalkParam": 0}, "fade": 0.1,
                  "states": states, "transitions": back}
    (FOLDER / "Camera.animator.json").write_text(json.dumps(controller, indent=4) + "\n")
