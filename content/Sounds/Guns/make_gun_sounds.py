#!/usr/bin/env python3
"""The shot of each gun that doesn't sound like the plain pistol, rifle, shotgun or long rifle."""
import math
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1]))
from make_sounds import (brighter, buzz, click, darker, driven, faded, louder, noise, resonance, save, shaped, shot, slide, swell, thud,
                         together, tone)


def sweep(seconds, start, end, half_life, form=math.sin):
    return faded(tone(seconds, lambda t: end + (start - end) * math.exp(-5 * t / seconds), form), half_life)


def hiss(seed, seconds, frequency, half_life, rise=0.001):
    return faded(resonance(noise(seconds, seed), frequency, 0.7), half_life, rise)


crackle = [value * (gate > 0.1) for value, gate in zip(brighter(noise(0.4, 410), 1800), louder(darker(noise(0.4, 411), 150), 6))]
SHOTS = {
    "P90": shot(400, 0.25, 120, 2600, 0.04),
    "MP5": shot(403, 0.3, 105, 1700, 0.05),
    "Magnum": shot(406, 0.7, 68, 1200, 0.13),
    "M249": shot(409, 0.4, 62, 1400, 0.07),
    "Minigun": together(shot(412, 0.2, 88, 2200, 0.03), louder(sweep(0.1, 420, 400, 0.05, buzz), 0.25)),
    "MGL": together(louder(sweep(0.35, 260, 70, 0.05), 1.5), hiss(415, 0.3, 500, 0.03), (0.22, louder(click(416, 900), 0.3))),
    "Laser": driven(together(faded(crackle, 0.08), sweep(0.4, 900, 70, 0.07, buzz)), 2),
    "Blaster": together(sweep(0.35, 1300, 160, 0.06), louder(sweep(0.35, 330, 60, 0.08, buzz), 0.5)),
    "AC12": together(shot(417, 0.35, 80, 900, 0.05), louder(sweep(0.25, 700, 2200, 0.06), 0.3)),
    "McMilanCS5": together(louder(hiss(420, 0.4, 1300, 0.035), 2), thud(0.3, 80), (0.25, louder(slide(421, 0.1), 0.5))),
    "SoundBreaker": driven(together(sweep(0.9, 190, 42, 0.22), sweep(0.9, 196, 47, 0.2, buzz), hiss(422, 0.5, 300, 0.1)), 1.6),
    "Crossbow001": together(click(423, 800), darker(sweep(0.35, 210, 150, 0.05, buzz), 900), hiss(424, 0.3, 2600, 0.05, 0.02)),
    "RocketLauncher": together(thud(0.3, 70), louder(hiss(425, 0.9, lambda t: 500 + 1500 * t, 0.2, 0.03), 2)),
    "MultiRayLaser": together(*[(0.012 * i, sweep(0.25, 2600 + 350 * i, 420, 0.05)) for i in range(3)]),
    "ChainSaw": together(click(426, 1100, 0.03), resonance(sweep(0.6, 520, 230, 0.14, buzz), 2400, 0.5), thud(0.2, 90)),
}
for name, sound in SHOTS.items():
    save("Guns/" + name, sound, 0.8)
save("Guns/BulletFlight", shaped(resonance(noise(2.2, 430), lambda t: 260 + 240 * t, 0.2), swell), 0.6)
save("Guns/Slash", together(hiss(431, 0.25, 2800, 0.04), resonance(sweep(0.25, 380, 160, 0.05, buzz), 1500, 0.4)), 0.7)
