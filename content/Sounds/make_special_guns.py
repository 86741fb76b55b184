#!/usr/bin/env python3
"""Makes the sounds of the special guns, each gun's in a folder of its own."""

import math
from pathlib import Path

from make_sounds import (brighter, buzz, darker, driven, endless, faded, louder, noise, resonance, save, shaped, together,
                         tone)


def once(name, sound, peak=0.8):
    (Path(__file__).parent / name).parent.mkdir(exist_ok=True)
    save(name, sound, peak)


def loop(name, sound, peak):
    (Path(__file__).parent / name).parent.mkdir(exist_ok=True)
    save(name, endless(sound, 0.2), peak, soft_end=False)


def swell(sound):
    return shaped(sound, lambda place: math.sin(math.pi * place))


def roar(seconds, seed, height=500):
    return together(resonance(noise(seconds, seed), height, 0.9), louder(darker(noise(seconds, seed + 1), 140), 2.5))


def crackle(seconds, seed):
    return brighter([value ** 15 for value in noise(seconds, seed)], 1200)


def boom(seconds, seed, height=60):
    thud = faded(tone(seconds, lambda t: height * (0.6 + 2 * math.exp(-t * 18))), seconds / 6)
    return driven(together(thud, louder(faded(darker(noise(seconds, seed), 1400), seconds / 9), 2)), 2)


def click(seed, height):
    return faded(resonance(noise(0.12, seed), height, 0.15), 0.015)


def changing(seconds, seed):
    """Something is unlatched, slides out, and snaps home."""
    return together(click(seed, 1500), (seconds * 0.2, louder(swell(resonance(noise(0.3, seed + 1), 900, 0.5)), 0.25)),
                    (seconds * 0.62, click(seed + 2, 800)), (seconds * 0.8, click(seed + 3, 2100)))


def hum(seconds, height):
    return together(darker(tone(seconds, height, buzz), 900), louder(tone(seconds, height * 2.01), 0.3))


once("FlameThrower/Fire", swell(roar(0.3, 300, 650)), 0.45)

loop("BrokenThor/Idle", together(hum(1.2, 60), louder(crackle(1.2, 310), 0.6)), 0.18)
once("BrokenThor/Focus", together(boom(0.4, 311, 110), darker(tone(2.05, lambda t: 170 - 90 * math.exp(-t * 3), buzz), 1500),
                                  crackle(2.05, 312)), 0.55)
loop("BrokenThor/FocusLoop", together(hum(1.2, 170), crackle(1.2, 313)), 0.4)
once("BrokenThor/Overheated", together(faded(tone(1.5, lambda t: 40 + 700 * math.exp(-t * 3), buzz), 0.35),
                                       faded(brighter(noise(1.5, 314), 3000), 0.5, rise=0.1)), 0.55)
loop("BrokenThor/Hit", together(crackle(2.3, 315), louder(resonance(tone(2.3, 100, buzz), 2200, 0.3), 0.8)), 0.4)
once("BrokenThor/Dead", together(boom(0.5, 316, 90), faded(crackle(0.5, 317), 0.15)), 0.6)

once("Bee/Shoot", together(boom(0.5, 320), louder(faded(tone(0.5, lambda t: 180 + 300 * t, buzz), 0.15, rise=0.05), 0.4)))
once("Bee/Reload", changing(2.4, 321), 0.6)
wings = tone(1.2, lambda t: 215 + 12 * math.sin(t * 2 * math.pi * 6), buzz)
loop("Bee/Near", resonance(wings, 1100, 0.7), 0.3)
loop("Bee/Far", darker(wings, 450), 0.2)
once("Bee/Explosion1", boom(0.9, 325, 55))
once("Bee/Explosion2", boom(0.8, 326, 70))

loop("Vulcan/ShotLoop", together(*[(i * 0.05, boom(0.1, 330 + i, 95)) for i in range(16)])[:17640], 0.6)
once("Vulcan/ShotStart", swell(darker(tone(0.3, lambda t: 80 + 900 * t, buzz), 1200)), 0.4)
once("Vulcan/ShotEnd", faded(darker(tone(0.7, lambda t: 50 + 300 * math.exp(-t * 4), buzz), 1200), 0.2), 0.35)
once("Vulcan/BurstShot", boom(0.9, 350, 48), 0.9)
once("Vulcan/Reload", changing(3.6, 351), 0.6)
once("Vulcan/Cartridge", faded(together(tone(0.15, 3300), louder(tone(0.15, 4870), 0.6)), 0.025), 0.15)

SMOKE = "SmokingHorizon/Smoking Horizon - "
once(SMOKE + "01. Fire From Gun Begin", together(boom(0.35, 360, 80), swell(roar(0.35, 361))), 0.55)
loop(SMOKE + "02. Fire From Gun Loop", roar(1.2, 363, 420), 0.5)
loop(SMOKE + "03. Fire On Environment Loop", together(crackle(1.2, 365), darker(noise(1.2, 366), 300)), 0.35)
once(SMOKE + "04. Fire Hit Rovivu", faded(brighter(noise(0.2, 367), 2200), 0.05, rise=0.01), 0.25)
once(SMOKE + "05. Fire Kill Rovivu", together(boom(0.5, 368), swell(roar(0.5, 369, 800))), 0.6)
once(SMOKE + "06. Reload", together(changing(2.6, 371), (0.9, louder(swell(resonance(noise(0.7, 375), 350, 0.2)), 0.5))), 0.6)
once(SMOKE + "07. Rotating Angle", together(click(376, 700), (0.12, click(377, 620))), 0.4)
loop(SMOKE + "08. Rotating Speed", together(hum(1.2, 440), roar(1.2, 378, 1500)), 0.5)
once(SMOKE + "09. Sonic Boom", boom(1.2, 380, 40), 0.95)
