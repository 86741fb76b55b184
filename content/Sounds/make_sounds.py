#!/usr/bin/env python3
"""Makes the game's sounds: run it here, and every .wav file beside it is written anew, always the same.

A sound is a list of numbers between -1 and 1, 22050 for each second. Each is built from noise and tones that
are filtered, faded and laid over each other.
"""

import math
import random
import struct
import wave
from pathlib import Path

RATE = 22050


# ---- Material

def samples(seconds):
    return range(int(seconds * RATE))


def noise(seconds, seed):
    source = random.Random(seed)
    return [source.uniform(-1, 1) for _ in samples(seconds)]


def tone(seconds, frequency, wave_form=math.sin):
    """The frequency is a number, or a function of the time."""
    phase, sound = 0.0, []
    for i in samples(seconds):
        now = frequency(i / RATE) if callable(frequency) else frequency
        phase += 2 * math.pi * now / RATE
        sound.append(wave_form(phase))
    return sound


def buzz(phase):
    """Rich in overtones, like vocal cords."""
    return 1 - 2 * (phase / (2 * math.pi) % 1)


# ---- Tools

def resonance(sound, frequency, width):
    """Keeps what lies around a frequency; a small width rings."""
    low = band = 0.0
    result = []
    for i, value in enumerate(sound):
        now = frequency(i / RATE) if callable(frequency) else frequency
        step = 2 * math.sin(math.pi * min(now, RATE / 6) / RATE)
        low += step * band
        band += step * (value - low - width * band)
        result.append(band * width)
    return result


def darker(sound, frequency):
    """Takes away what lies above a frequency."""
    step = 1 - math.exp(-2 * math.pi * frequency / RATE)
    level, result = 0.0, []
    for value in sound:
        level += step * (value - level)
        result.append(level)
    return result


def brighter(sound, frequency):
    """Takes away what lies below a frequency."""
    return [value - low for value, low in zip(sound, darker(sound, frequency))]


def faded(sound, half_life, rise=0.001):
    """Rises within moments and then loses half its loudness again and again."""
    return [value * min(1, i / (rise * RATE)) * 0.5 ** (i / (half_life * RATE)) for i, value in enumerate(sound)]


def shaped(sound, loudness):
    """The loudness is a function of the place in the sound, 0 to 1."""
    return [value * loudness(i / len(sound)) for i, value in enumerate(sound)]


def louder(sound, factor):
    return [value * factor for value in sound]


def driven(sound, force):
    """Pushed into its limits, which adds grit."""
    return [math.tanh(value * force) for value in sound]


def together(*parts):
    """Lays sounds over each other; each may be a pair of the second at which it begins and the sound."""
    parts = [part if isinstance(part, tuple) else (0, part) for part in parts]
    result = [0.0] * max(int(start * RATE) + len(sound) for start, sound in parts)
    for start, sound in parts:
        first = int(start * RATE)
        for i, value in enumerate(sound):
            result[first + i] += value
    return result


def endless(sound, seconds):
    """Blends the last seconds into the first, so that it can be played round and round."""
    count = int(seconds * RATE)
    body, tail = sound[:-count], sound[-count:]
    for i in range(count):
        share = i / count
        body[i] = body[i] * math.sqrt(share) + tail[i] * math.sqrt(1 - share)
    return body


def save(name, sound, peak=0.9, soft_end=True):
    top = max(abs(value) for value in sound)
    count = len(sound)
    data = bytearray()
    for i, value in enumerate(sound):
        end = min(1, (count - i) / (0.01 * RATE)) if soft_end else 1
        data += struct.pack("<h", round(value / top * peak * end * 32767))
    path = Path(__file__).parent / (name + ".wav")
    path.parent.mkdir(exist_ok=True)
    with wave.open(str(path), "wb") as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(bytes(data))


# ---- Guns

def shot(seed, length, depth, sharpness, echo):
    """A crack, the thump of the powder and the echo from the walls."""
    crack = faded(brighter(noise(length, seed), sharpness), 0.018)
    powder = faded(resonance(noise(length, seed + 1), depth * 9, 1.2), 0.04)
    thump = faded(tone(length, lambda t: depth * (0.5 + 1.5 * math.exp(-t * 30))), 0.05)
    walls = faded(resonance(noise(length, seed + 2), 420, 0.9), echo, rise=0.03)
    return driven(together(louder(crack, 2), louder(powder, 3), louder(thump, 0.7), louder(walls, 0.8)), 1.8)


def click(seed, frequency, half_life=0.006):
    """Metal on metal."""
    hit = noise(0.08, seed)
    rings = [louder(resonance(hit, frequency * part, 0.05), 4) for part in (1, 1.52, 2.31)]
    return faded(together(*rings, louder(hit, 0.3)), half_life, rise=0.0003)


def slide(seed, seconds):
    """Metal along metal."""
    return shaped(resonance(noise(seconds, seed), lambda t: 1800 + 4000 * t, 0.5),
                  lambda place: math.sin(math.pi * place) ** 0.5 * 0.5)


def make_guns():
    save("PistolShot", shot(1, 0.45, 95, 1500, 0.07))
    save("RifleShot", shot(2, 0.5, 75, 1900, 0.09))
    save("ShotgunShot", shot(3, 0.8, 52, 900, 0.14))
    save("SniperShot", shot(4, 1.1, 60, 2300, 0.22))
    save("GunEmpty", click(10, 2100), 0.5)
    save("Reload", together(click(11, 1300), (0.09, slide(12, 0.12)), (0.55, click(13, 900, 0.015)),
                            (0.95, slide(14, 0.1)), (1.06, click(15, 1500, 0.012))), 0.7)


# ---- Zombies

def voice(seconds, pitch, vowel, seed):
    """Vocal cords with a growl, and the three tones that make a vowel."""
    wobble = random.Random(seed)
    drift = [wobble.uniform(-1, 1) for _ in range(int(seconds * 12) + 3)]

    def unsteady(t):
        place, part = divmod(t * 12, 1)
        return pitch(t / seconds) * (1 + 0.08 * (drift[int(place)] * (1 - part) + drift[int(place) + 1] * part))

    cords = tone(seconds, unsteady, buzz)
    growl = tone(seconds, lambda t: 23 + 9 * t)
    breath = noise(seconds, seed + 1)
    throat = [cord * (0.65 + 0.35 * rough) + 0.25 * air for cord, rough, air in zip(cords, growl, breath)]
    tones = [louder(resonance(throat, frequency, 0.12), strength)
             for frequency, strength in zip(vowel, (1, 0.6, 0.3))]
    return driven(together(*tones), 9)


AH, OH, UH = (720, 1150, 2500), (480, 880, 2400), (330, 720, 2200)


def swell(place):
    return math.sin(math.pi * place ** 0.6) ** 0.8


def dying(place):
    return (1 - place) ** 0.7


def make_zombies():
    save("Groan1", shaped(voice(1.3, lambda p: 92 - 25 * p, OH, 20), swell), 0.7)
    save("Groan2", shaped(voice(1.1, lambda p: 74 + 22 * math.sin(math.pi * p), UH, 21), swell), 0.7)
    save("Groan3", shaped(voice(1.5, lambda p: 105 - 45 * p * p, AH, 22), swell), 0.7)
    save("ZombieAttack", shaped(voice(0.6, lambda p: 150 - 60 * p, AH, 23), swell))
    save("ZombieAttack2", shaped(voice(0.75, lambda p: 95 + 70 * math.sin(math.pi * p), OH, 25), swell))
    save("ZombieAttack3", shaped(voice(0.5, lambda p: 190 - 110 * p, AH, 26), swell))
    save("ZombieDeath", shaped(voice(1.2, lambda p: 160 * 0.4 ** p, AH, 24), dying))
    save("ZombieDeath2", shaped(voice(1.5, lambda p: 115 * 0.5 ** p, OH, 27), dying))
    save("ZombieDeath3", shaped(voice(0.9, lambda p: 130 + 40 * p, UH, 28), dying))
    save("WomanGroan", shaped(voice(1.4, lambda p: 250 - 70 * p, AH, 80), swell), 0.7)
    save("WomanGroan2", shaped(voice(1.1, lambda p: 210 + 90 * math.sin(math.pi * p), OH, 81), swell), 0.7)
    save("WomanDeath", shaped(voice(1.3, lambda p: 420 * 0.5 ** p, AH, 82), dying))
    save("GiantRoar", together(shaped(voice(2.4, lambda p: 62 - 18 * p, AH, 83), swell),
                               louder(shaped(voice(2.4, lambda p: 41 - 10 * p, OH, 84), swell), 0.8)))


def make_hounds():
    growl = shaped(voice(1.3, lambda p: 66 + 14 * p, UH, 85), swell)
    bark = shaped(voice(0.2, lambda p: 250 - 130 * p, AH, 86), swell)
    save("DogGrowl", growl, 0.7)
    save("DogAttack", together(louder(growl[:RATE // 2], 0.6), (0.2, bark), (0.46, bark)))
    save("DogDeath", shaped(voice(0.7, lambda p: 700 - 380 * p ** 0.5, UH, 87), dying), 0.7)
    paws = [(0.015 + at, louder(thud(0.1, 85 + 9 * i), 0.6 + 0.1 * i)) for i, at in enumerate((0, 0.07, 0.2, 0.29))]
    claws = [(at, louder(click(440 + i, 2300 + 300 * i, 0.008), 0.5)) for i, (at, _) in enumerate(paws)]
    save("DogRun", together([0.0] * (RATE // 2), *paws, *claws), 0.4, soft_end=False)


def wet(seed, seconds):
    """Something soft gives way."""
    return faded(resonance(noise(seconds, seed), lambda t: 300 + 1500 * math.exp(-t * 25), 0.35), 0.03)


def thud(seconds, frequency):
    return faded(tone(seconds, lambda t: frequency * (0.6 + math.exp(-t * 40))), 0.03)


def make_hits():
    save("FleshHit1", together(louder(wet(30, 0.22), 3), thud(0.22, 110)), 0.8)
    save("FleshHit2", together(louder(wet(31, 0.25), 3.5), thud(0.25, 90), (0.03, wet(32, 0.15))), 0.8)
    save("HeadShot", together(click(33, 700, 0.01), (0.005, louder(wet(34, 0.4), 4)), thud(0.3, 130)))
    save("BulletWall", together(faded(brighter(noise(0.25, 35), 1200), 0.02), louder(thud(0.1, 160), 0.6)), 0.6)
    save("BulletMetal", together(click(36, 1700, 0.05), faded(brighter(noise(0.1, 37), 2500), 0.008)), 0.6)
    sparks = [(i / 45, click(465 + i % 7, 2600, 0.003)) for i in range(20)]
    save("Taser", together(*sparks, louder(faded(brighter(tone(0.5, 90, buzz), 1500), 0.2), 0.6)), 0.6)
    save("PlayerHurt", together(thud(0.35, 95), shaped(voice(0.35, lambda p: 170 - 40 * p, UH, 38), swell)))
    save("Explosion", driven(together(faded(darker(noise(1.8, 39), 260), 0.3, rise=0.004),
                                      louder(faded(tone(1.8, lambda t: 34 + 60 * math.exp(-t * 9)), 0.25), 0.4),
                                      louder(faded(noise(0.4, 40), 0.03), 0.3)), 5))


def make_steps():
    for number in (1, 2, 3):
        heel = louder(thud(0.16, 70 + 6 * number), 0.8)
        gravel = faded(resonance(noise(0.16, 50 + number), 900 + 200 * number, 0.8), 0.02, rise=0.008)
        save(f"Step{number}", together(louder(heel, 0.35), (0.02, louder(gravel, 1.5))), 0.4)
    for number, (seconds, limp) in enumerate(((1.3, 0.5), (1.2, 0.46), (1.35, 0.4)), 1):
        # Two steps of one who hardly lifts his feet, to be played round and round.
        drag = shaped(resonance(noise(0.4, 90 + number), 700 + 150 * number, 0.7), swell)
        step = together(louder(thud(0.16, 66 + 5 * number), 0.5), (0.05, louder(drag, 0.5)))
        save(f"Shuffle{number}", together([0.0] * int(seconds * RATE), (0.05, step), (0.05 + seconds * limp, step)), 0.4,
             soft_end=False)


def walk(name, seconds, *steps, under=()):
    """Steps to be played round and round, each with the second at which it begins, and what sounds all the time."""
    save(name, together([0.0] * int(seconds * RATE), *steps, *under), 0.4, soft_end=False)


def make_gaits():
    def bare(seed, depth):
        return together(louder(thud(0.2, depth), 0.8), (0.01, wet(seed, 0.2)))

    walk("CrocodileWalk", 1.2, *[(at, together(bare(450 + i, 62), (0.08, louder(shaped(resonance(
        noise(0.4, 452 + i), 600, 0.7), swell), 0.4)))) for i, at in enumerate((0.03, 0.6))])
    walk("ChangedWalk", 0.9, *[(at, bare(455 + i, 75 + 6 * i)) for i, at in enumerate((0.03, 0.46))])
    push = shaped(resonance(noise(0.5, 458), lambda t: 900 + 1800 * t, 0.5), swell)
    wheels = endless(together(louder(resonance(noise(1.4, 459), 1300, 0.3), 0.5), louder(tone(1.4, 62, buzz), 0.08)), 0.2)
    walk("Skating", 1.2, (0.05, push), (0.65, louder(push, 0.8)), under=[wheels])

    growl = together(*[shaped(voice(0.8, lambda p: 58 - 12 * p, UH, 460 + i), swell) for i in range(2)])
    stamp = together(louder(thud(0.35, 48), 2), (0.02, faded(resonance(noise(0.3, 462), 500, 0.8), 0.05)))
    walk("GiantWalk", 1.8, (0.05, stamp), (0.95, louder(stamp, 0.85)), (0.3, louder(growl, 0.5)))


# ---- Screens, warnings and places

def bell(frequency, seconds, half_life):
    return faded(together(tone(seconds, frequency), louder(tone(seconds, frequency * 2.01), 0.4),
                          louder(tone(seconds, frequency * 3.02), 0.15)), half_life, rise=0.002)


def make_screens():
    save("Click", together(bell(1250, 0.07, 0.012), louder(click(60, 2600, 0.003), 0.3)), 0.4)
    save("Spinning", together(*[(1.1 * (i / 20) ** 1.8, bell(1500, 0.04, 0.006)) for i in range(21)]), 0.4)
    save("Back", bell(760, 0.09, 0.018), 0.4)
    save("Reward", together(*[(0.08 * i, bell(frequency, 0.7, 0.12))
                              for i, frequency in enumerate((523, 659, 784, 1047))]), 0.5)


    save("Tick", together(bell(1900, 0.05, 0.007), louder(click(61, 3200, 0.002), 0.3))[:RATE // 20], 0.3)
    save("Sparkle", together(*[(0.045 * i, louder(bell(frequency, 0.35, 0.06), 0.7 + 0.1 * i))
                               for i, frequency in enumerate((1319, 1760, 2637))]), 0.35)
    save("Defeat", together(*[(0.42 * i, darker(bell(frequency, 1.6 - 0.2 * i, 0.3), 1400))
                              for i, frequency in enumerate((392, 311, 262, 196))], louder(thud(1.2, 60), 0.5)), 0.6)


def make_items():
    """What the player throws, takes and loads."""
    def gust(seconds, seed, height):
        return shaped(resonance(noise(seconds, seed), lambda t: height + 1600 * math.sin(math.pi * t / seconds), 0.6), swell)

    def bubbles(seconds, seed, count):
        chance = random.Random(seed)
        return [(chance.uniform(0, seconds - 0.12), louder(shaped(tone(0.1, lambda t, low=chance.uniform(260, 620): low + 3500 * t),
                                                                  swell), chance.uniform(0.3, 1))) for _ in range(count)]

    save("Items/Whoosh", gust(0.32, 100, 500), 0.5)
    save("Items/Clink", together(click(101, 2300, 0.03), louder(thud(0.1, 210), 0.5), (0.11, louder(click(102, 2700, 0.02), 0.4))), 0.5)
    save("Items/Sticks", together(louder(wet(103, 0.12), 2), *[(0.1 + 0.11 * i, bell(2100, 0.07, 0.03)) for i in range(2)]), 0.5)
    save("Items/Pin", together(louder(slide(104, 0.07), 0.6), (0.06, click(105, 3100, 0.025)), (0.2, louder(click(106, 1900), 0.6))), 0.5)
    save("Items/Painkiller", together(*[(0.05 * i, click(107 + i, 2200 + 350 * (i % 3), 0.005)) for i in range(5)],
                                      (0.45, louder(shaped(tone(0.14, lambda t: 210 - 600 * t), swell), 0.8))), 0.5)
    save("Items/CapsuleThrown", together(gust(0.4, 113, 900), (0.05, louder(bell(1500, 0.3, 0.05), 0.25))), 0.5)
    frost = faded(brighter(noise(1.3, 114), 3200), 0.25, rise=0.01)
    chance = random.Random(115)
    cracks = [(chance.uniform(0, 0.7), louder(bell(chance.uniform(2300, 3600), 0.15, 0.02), 0.4)) for _ in range(16)]
    save("Items/Freezes", together(louder(frost, 0.6), louder(thud(0.4, 90), 0.8), *cracks), 0.6)
    save("Items/Toxic", endless(together(louder(darker(brighter(noise(2.4, 116), 900), 2600), 0.25), *bubbles(2.4, 117, 34)), 0.3), 0.35,
         soft_end=False)
    save("Items/Pierces", together(wet(118, 0.15), faded(tone(0.2, lambda t: 2600 - 7000 * t), 0.03)), 0.45)
    save("Items/FireShot", together(gust(0.5, 119, 260), louder(thud(0.3, 80), 0.7)), 0.6)


def make_places():
    siren = tone(2, lambda t: 560 + 190 * math.sin(math.pi * t), lambda phase: math.tanh(3 * math.sin(phase)))
    save("Alarm", darker(siren, 1800), 0.6, soft_end=False)

    def beat(strength):
        pump = faded(tone(0.3, lambda t: 58 + 45 * math.exp(-t * 30)), 0.05, rise=0.01)
        return louder(driven(pump, 4), strength)  # small speakers play only its overtones

    save("Heartbeat", together([0.0] * RATE, (0.05, beat(1)), (0.33, beat(0.7))), 0.9, soft_end=False)

    def gusts(t):
        return 330 + 140 * math.sin(t * 0.9) + 90 * math.sin(t * 2.3 + 1)

    wind = together(resonance(noise(8, 70), gusts, 0.25), louder(darker(noise(8, 71), 90), 1.5))
    save("Wind", endless(wind, 2), 0.35, soft_end=False)


def make_obstacles():
    chance = random.Random(80)
    shards = [(chance.uniform(0, 0.5), louder(bell(chance.uniform(1800, 3400), 0.2, 0.02), 0.3)) for _ in range(24)]
    save("Glass", together(faded(brighter(noise(0.5, 81), 2500), 0.05), *shards), 0.7)
    thud = faded(tone(0.5, lambda t: 55 + 70 * math.exp(-t * 25)), 0.07)
    save("DoorKick", together(thud, louder(faded(resonance(noise(0.4, 82), 420, 0.4), 0.04), 2)))
    hinge = resonance(tone(0.7, lambda t: 90 + 110 * t + 12 * math.sin(t * 31), buzz), 1100, 0.12)
    save("DoorCreak", shaped(hinge, lambda place: math.sin(math.pi * place)), 0.45)


if __name__ == "__main__":
    make_guns()
    make_zombies()
    make_hounds()
    make_hits()
    make_steps()
    make_gaits()
    make_screens()
    make_items()
    make_places()
    make_obstacles()
