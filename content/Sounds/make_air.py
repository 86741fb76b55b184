#!/usr/bin/env python3
"""What can be heard between the shots: a loop for each place of battle, and one for each weather that makes a sound."""
import math
import random

from make_sounds import bell, brighter, buzz, click, darker, endless, faded, louder, noise, resonance, save, shaped, swell, thud, together, tone

LENGTH, BLEND = 8, 1.5


def loop(name, loudness, *parts):
    sound = together(*parts)[:int(LENGTH * 22050)]
    save(name, endless(sound, BLEND), loudness, soft_end=False)


def wind(seed, height, width=0.3):
    def gusts(t):
        return height * (1 + 0.35 * math.sin(t * 0.8 + seed) + 0.2 * math.sin(t * 2.1))

    return resonance(noise(LENGTH, seed), gusts, width)


def waves(sound, often, depth=0.6):
    """Comes and goes."""
    return [value * (1 - depth * (0.5 + 0.5 * math.sin(i * often / 22050))) for i, value in enumerate(sound)]


def now_and_then(seed, count, make, length=1.5):
    chance = random.Random(seed)
    return [(chance.uniform(0, LENGTH - length), make(chance)) for _ in range(count)]


def drip(chance):
    return louder(bell(chance.uniform(1100, 1900), 0.25, 0.03), chance.uniform(0.04, 0.15))


def hum(height, dark):
    return darker(tone(LENGTH, height, buzz), dark)


def crackle(seed, rarely):
    return brighter([value ** rarely for value in noise(LENGTH, seed)], 900)


loop("Air/Hospital", 0.3, wind(500, 320), louder(hum(50, 260), 0.05),
     *now_and_then(501, 4, lambda chance: louder(click(502, 1900, 0.03), chance.uniform(0.02, 0.06))))
loop("Air/Bridge", 0.35, louder(wind(505, 210), 1.2), louder(waves(resonance(noise(LENGTH, 506), 620, 0.8), 2.6), 0.25))
loop("Air/Prison", 0.25, louder(hum(100, 420), 0.25), louder(wind(510, 160), 0.8), *now_and_then(511, 7, drip))
loop("Air/Station", 0.3, louder(darker(noise(LENGTH, 515), 110), 2), louder(wind(516, 420, 0.6), 0.3), *now_and_then(517, 4, drip))
loop("Air/Corner", 0.3, wind(520, 380), louder(waves(brighter(hum(120, 1500), 300), 17, 0.4), 0.05))

loop("Air/Rain", 0.4, louder(brighter(noise(LENGTH, 530), 1100), 0.5), louder(resonance(noise(LENGTH, 531), 700, 0.9), 0.4),
     *now_and_then(532, 60, drip, 0.3))
loop("Air/Fire", 0.4, louder(crackle(540, 21), 2), louder(waves(darker(noise(LENGTH, 541), 200), 3), 1.5))
loop("Air/Leaves", 0.3, waves(resonance(noise(LENGTH, 545), 3000, 0.9), 1.9, 0.9), louder(wind(546, 300), 0.5))
loop("Air/Snow", 0.3, wind(550, 560, 0.12), louder(wind(551, 240), 0.6))


def chirp(chance):
    height = chance.uniform(3000, 3500)
    return together(*[(0.055 * i, louder(shaped(tone(0.035, height), swell), 0.2)) for i in range(chance.randrange(3, 7))])


def rocket(chance):
    boom = together(thud(0.8, 55), louder(faded(darker(noise(1.2, chance.randrange(999)), 500), 0.15), 2))
    sparks = shaped([value ** 9 for value in noise(1.2, chance.randrange(999))], lambda place: place * (1 - place))
    return together(louder(boom, chance.uniform(0.3, 0.7)), (0.15, sparks))


loop("Air/Crickets", 0.2, louder(wind(560, 300), 0.4), *now_and_then(561, 26, chirp, 0.5))
loop("Air/Fireworks", 0.5, louder(wind(570, 300), 0.2), *now_and_then(571, 9, rocket))
