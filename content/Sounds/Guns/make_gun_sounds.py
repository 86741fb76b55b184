#!/usr/bin/env python3
"""The shot of each gun that doesn't sound like the plain pistol, rifle, shotgun or long rifle."""
import math
import sys
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1]))
from make_sounds import (bell, brighter, buzz, click, darker, driven, endless, faded, louder, noise, resonance, save, shaped, shot, slide, swell, thud,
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
