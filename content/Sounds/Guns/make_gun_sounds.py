#!/usr/bin/env python3
"""The shot of each gun that doesn't sound like the plain pistol, rifle, shotgun or long rifle."""
import math
import sys
from pathlib import Path

for folder in ("Sounds", "Config"):
    sys.path.append(str(Path(__file__).resolve().parents[2] / folder))
from make_sounds import (bell, brighter, buzz, click, darker, driven, endless, faded, louder, noise, resonance, save, shaped, shot, slide, swell, thud,
                         together, tone)
from make_tables import GUNS, special_guns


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

# What else they do: taken in hand, the barrels of the minigun, the blaster's parts.
save("Guns/DrawLight", together(louder(slide(440, 0.08), 0.5), (0.07, click(441, 1700, 0.01))), 0.4)
save("Guns/DrawHeavy", together(louder(slide(442, 0.16), 0.7), thud(0.2, 95), (0.15, click(443, 800, 0.02)),
                                (0.24, louder(click(444, 1200, 0.012), 0.7))), 0.5)


def barrels(seconds, turns):
    """Their whirr, `turns` a second."""
    return together(darker(tone(seconds, lambda t: 6 * turns(t), buzz), 1300), louder(tone(seconds, lambda t: 31 * turns(t)), 0.25))


save("Guns/MinigunStart", shaped(barrels(0.5, lambda t: 4 + 44 * t), lambda place: place ** 0.6), 0.4)
save("Guns/MinigunEnd", shaped(barrels(1.1, lambda t: 26 * math.exp(-2.2 * t)), lambda place: (1 - place) ** 1.3), 0.35)

save("Guns/BlasterStrong", driven(together(SHOTS["Blaster"], sweep(0.8, 220, 38, 0.16), hiss(445, 0.6, 700, 0.08)), 1.8), 0.9)
save("Guns/BlasterHit", together(sweep(0.25, 900, 240, 0.04, buzz), louder(hiss(446, 0.2, 2600, 0.03), 0.8)), 0.4)
save("Guns/BlasterStrongHit", driven(together(sweep(0.7, 500, 50, 0.12, buzz), thud(0.4, 70), hiss(447, 0.6, 1200, 0.1)), 1.6), 0.7)
save("Guns/BlasterFlight", shaped(together(darker(sweep(1.6, 420, 160, 1), 900), resonance(noise(1.6, 448), 700, 0.3)), swell), 0.5)
hum = together(darker(tone(1.4, 110, buzz), 500), louder(tone(1.4, lambda t: 220 + 4 * math.sin(t * 9)), 0.5))
save("Guns/BlasterHum", endless(hum, 0.2), 0.12, soft_end=False)
pulse = together(tone(1.4, 330), louder(tone(1.4, 495), 0.6))
save("Guns/BlasterReady", endless([value * (0.6 + 0.4 * math.sin(2 * math.pi * 5 * i / 22050)) for i, value in enumerate(pulse)], 0.2),
     0.2, soft_end=False)
for light, height in enumerate((660, 880, 1175), 1):
    save(f"Guns/BlasterLight{light}", bell(height, 0.2, 0.04), 0.3)

save("Guns/BulletFlight", shaped(resonance(noise(2.2, 430), lambda t: 260 + 240 * t, 0.2), swell), 0.6)
save("Guns/Slash", together(hiss(431, 0.25, 2800, 0.04), resonance(sweep(0.25, 380, 160, 0.05, buzz), 1500, 0.4)), 0.7)


# ---- Reloading: one can hear how long it takes, and its last click tells that the gun is ready

def magazine(seconds, seed):
    """One comes out, the next is drawn from its pouch and snaps home."""
    return [(0, slide(seed, 0.16)), (seconds * 0.32, hiss(seed + 3, 0.3, 700, 0.07, 0.08)), (seconds * 0.62, louder(slide(seed + 1, 0.12), 0.7)), (seconds * 0.62 + 0.1, click(seed + 2, 900, 0.015))]


def one_by_one(count):
    """Shells, grenades or bolts."""
    return lambda seconds, seed: [(seconds * i / count, together(louder(slide(seed + i, 0.07), 0.5), (0.06, click(seed + 20 + i, 1000 + 40 * i, 0.01))))
                                  for i in range(count)]


def belt(seconds, seed):
    """It rattles over the edge of its box, and the lid falls on it."""
    links = int(seconds * 0.55 / 0.07)
    return [(seconds * 0.1 + i * 0.07, louder(click(seed + i % 9, 2100 + 90 * (i % 4), 0.005), 0.35)) for i in range(links)] + [
        (seconds * 0.8, together(thud(0.2, 120), click(seed + 10, 700, 0.02)))]


def cell(seconds, seed):
    """What is empty dies down, and what is full comes up to its pitch."""
    return [(0, louder(sweep(0.35, 420, 90, 0.1, buzz), 0.25)), (seconds * 0.35, louder(slide(seed, 0.18), 0.7)), (seconds * 0.35 + 0.16, click(seed + 1, 800, 0.015)),
            (seconds * 0.45, louder(shaped(tone(seconds * 0.5, lambda t: 130 + 500 * t / seconds), lambda place: place * (1 - place ** 6)), 0.35))]


def tank(seconds, seed):
    """The rest of the pressure goes, and the next tank is screwed on."""
    return [(0, louder(hiss(seed, 0.6, 3000, 0.12, 0.01), 1.5)), (seconds * 0.45, thud(0.25, 100))] + [
        (seconds * (0.55 + 0.11 * i), louder(slide(seed + 1 + i, 0.2), 0.5)) for i in range(3)]


def cord(seconds, seed):
    """Pulled until the motor runs."""
    pulls = [(seconds * 0.27 * i, together(louder(slide(seed + i, 0.25), 0.6), (0.1, louder(sweep(0.3, 60, 30, 0.08, buzz), 0.5)))) for i in range(3)]
    return pulls + [(seconds * 0.72, louder(shaped(darker(tone(seconds * 0.24, lambda t: 45 + 60 * t, buzz), 900), swell), 0.6))]


WAYS = {"XM1014": one_by_one(7), "MGL": one_by_one(6), "RocketLauncher": one_by_one(4), "Crossbow001": one_by_one(6), "M249": belt, "Minigun": belt,
        "Laser": cell, "Blaster": cell, "AC12": cell, "SoundBreaker": cell, "MultiRayLaser": cell, "FlameThrower": tank, "ChainSaw": cord}

for gun in GUNS:
    if gun["name"] in special_guns.OWN_SOUNDS:
        continue
    seconds, seed = gun["reload"] / 1000, 1000 + 50 * gun["id"]
    height = 1900 - 130 * seconds  # heavy ones take longer
    begin, end = 0.12, seconds * 0.92  # before the hands are back
    save("Guns/Reload/" + gun["name"], together(
        (0.03, click(seed, height)), *[(begin + at, sound) for at, sound in WAYS.get(gun["name"], magazine)(end - begin - 0.2, seed + 1)],
        (end - 0.12, louder(slide(seed + 40, 0.1), 0.8)), (end, click(seed + 41, height * 1.15, 0.014))), 0.7)
