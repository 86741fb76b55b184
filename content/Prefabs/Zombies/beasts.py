"""How those move that are no ordinary humans: the giant and the hound. Their clips have the names of the human ones
that they replace, so that one animator leads them all.
"""

from moves import HITS, clip, cycle, gait, mirrored, pose, reach_with, wave

# --- The giant --------------------------------------------------------------------------------------------------

HEAVY = dict(belly=(14, 0, 0), chest=(12, 0, 0), neck=(4, 0, 0), head=(-26, 0, 0), l_arm=(-14, 0, -16),
             l_elbow=(-36, 0, 0),
             r_arm=(-14, 0, 16), r_elbow=(-36, 0, 0), l_hand=(0, 0, 0), r_hand=(0, 0, 0), l_fingers=(-46, 0, 0),
             r_fingers=(-46, 0, 0))


def giant():
    """Clips of a boss, in place of those of ordinary zombies."""
    stand = dict(left=(0.12, 0, 0, 14), right=(-0.12, 0, 0, 14))

    def still(hips=(0, -0.06, 0), **joints):
        return pose(hips, **{**stand, **HEAVY, **joints})

    def breathe(p):
        return still((0, -0.06 + wave(p, 0.012), 0), chest=(12 + wave(p, 5), 0, 0),
                     head=(-26 - wave(p, 5), wave(p, 8, 0.2), 0),
                     l_arm=(-14, 0, -18 - wave(p, 4)), r_arm=(-14, 0, 18 + wave(p, 4)))

    def stomp(p):
        return {**HEAVY,
                **dict(belly=(14, wave(p, 10, 0.25), wave(p, -5)), chest=(12, wave(p, 14, 0.25), wave(p, -5)),
                       head=(-28, wave(p, -18, 0.25), 0), l_arm=(-14 - wave(p, 30, 0.25), 0, -20),
                       r_arm=(-14 + wave(p, 30, 0.25), 0, 20))}

    roar = dict(turn=(-8, 0, 0), belly=(-10, 0, 0), chest=(-20, 0, 0), head=(-30, 0, 0), l_arm=(-40, 0, -74),
                r_arm=(-40, 0, 74),
                l_elbow=(-80, 0, 0), r_elbow=(-80, 0, 0))
    wake = [(0, still((0, -0.3, 0), turn=(26, 0, 0), belly=(30, 0, 0), head=(20, 0, 0))),
            (0.3, still((0, -0.28, 0), turn=(24, 0, 0), belly=(28, 0, 0), head=(-10, 0, 0))),
            (0.5, still((0, -0.04, 0), **roar)), (0.6, still((0, -0.05, 0), **{**roar, "head": (-38, 10, 0)})),
            (0.7, still((0, -0.04, 0), **{**roar, "head": (-34, -10, 0)})), (0.8, still((0, -0.05, 0), **roar)),
            (1, still())]

    def smash(hit):
        """Both fists from above."""
        up = dict(turn=(-12, 0, 0), belly=(-12, 0, 0), chest=(-18, 0, 0), head=(-10, 0, 0), l_arm=(-176, 0, -20),
                  r_arm=(-176, 0, 20), l_elbow=(-50, 0, 0), r_elbow=(-50, 0, 0))
        down = dict(turn=(28, 0, 0), belly=(34, 0, 0), chest=(22, 0, 0), head=(-60, 0, 0), l_arm=(-66, 10, 4),
                    r_arm=(-66, -10, -4), l_elbow=(-8, 0, 0), r_elbow=(-8, 0, 0))
        low = pose((0, -0.3, 0.4), (0.6, 0, 0, 14), (-0.16, 0, 36, 14), **{**HEAVY, **down})
        return [(0, still()), (hit * 0.6, still((0, -0.02, -0.08), **up)), (hit * 0.8, still((0, 0, 0.05), **up)),
                (hit, low), (hit + 0.2, low), (1, still())]

    def swipe(hit):
        """The left arm all around."""
        back = dict(turn=(6, -36, 0), belly=(10, -20, 0), chest=(8, -28, 0), head=(-20, 54, 0), l_arm=(-40, 0, -96),
                    l_elbow=(-30, 0, 0))
        past = dict(turn=(10, 24, 0), belly=(14, 18, 0), chest=(10, 26, 0), head=(-26, -40, 0), l_arm=(-92, 20, -6),
                    l_elbow=(-10, 0, 0), r_arm=(20, 0, 30))
        low = pose((0, -0.14, 0.36), (0.56, 0, 0, 14), (-0.14, 0, 30, 14), **{**HEAVY, **past})
        far = pose((0, -0.14, 0.36), (0.56, 0, 0, 14), (-0.14, 0, 30, 14),
                   **{**HEAVY, **past, "turn": (10, 40, 0), "l_arm": (-84, 50, 14)})
        return [(0, still()), (hit * 0.6, still((0, -0.1, -0.06), **back)), (hit, low), (hit + 0.14, far),
                (1, still())]

    walk = gait(1.7, 1, stomp, lift=0.16, drop=0.06, sway=0.07, lean=6)
    run = gait(1, 1.8, stomp, stance=0.52, lift=0.2, drop=0.1, sway=0.06, lean=14)
    return {"Idle1": cycle(3.4, breathe), "Idle2": cycle(3, breathe), "Idle3": cycle(3.8, breathe), "Walk1": walk,
            "Walk2": walk, "Walk3": walk,
            "WalkFast": run, "Run1": run, "Run2": run, "Appear": clip(3.4, wake), "Rise": clip(3.4, wake),
            "LeftHandDown": clip(2.2, smash(0.275)), "RightHandDown": clip(2.2, smash(0.34)),
            "LeftHandUp": clip(2, swipe(0.32)), "RightHandUp": clip(2, mirrored(swipe(0.33)))}


# --- The hound --------------------------------------------------------------------------------------------------

def hound(pounces=False):
    """Clips of a dog, by the names of those that a human zombie has: its arms are forelegs."""
    def at(height=0.0, ahead=0.0, hind=(0, 0), fore=(0, 0), **joints):
        """Paws are ahead of where they stand by so much, left and right; None lets the legs hang."""
        turns = {**dict(belly=(4, 0, 0), chest=(-2, 0, 0), neck=(10, 0, 0), head=(-4, 0, 0)), **joints}
        for side, far_hind, far_fore in zip("lr", hind, fore):
            if far_hind is not None:
                lift, fold = reach_with(0.26, 0.25, 0.47 + height, far_hind - ahead)
                turns.update({side + "_leg": (-lift, 0, 0), side + "_knee": (fold, 0, 0),
                              side + "_foot": (lift - fold + 22, 0, 0)})
            if far_fore is not None:
                lift, fold = reach_with(0.24, 0.24, 0.455 + height, ahead - far_fore)  # elbows bend the other way
                turns.update({side + "_arm": (lift - 2, 0, 0), side + "_elbow": (-fold, 0, 0),
                              side + "_hand": (fold - lift, 0, 0)})
        return (0, 0.57 + height, -0.3 + ahead), turns

    def paw(p, stride, stance=0.55):
        return stride * (1 - 2 * p / stance) if p < stance else stride * (2 * (p - stance) / (1 - stance) - 1)

    def trot(length, speed, low=0.0):
        stride = speed * length * 0.55 / 2
        def step(p):
            a, b = paw(p, stride), paw((p + 0.5) % 1, stride)
            return at(-0.03 + low + wave(p, 0.012, 0, 2), 0, (a, b), (b, a), belly=(4, wave(p, 5), 0),
                      neck=(18, wave(p, -5), 0), head=(-12 + wave(p, 4, 0, 2), 0, 0))
        return cycle(length, step, speed)

    def gallop(length, speed):
        def bound(p):
            gather = wave(p, 1, 0.1)
            legs = dict(l_leg=(-20 - 48 * gather, 0, 0), r_leg=(-20 - 48 * wave(p, 1, 0.16), 0, 0),
                        l_knee=(54 + 22 * gather, 0, 0), r_knee=(54 + 22 * gather, 0, 0),
                        l_foot=(-10, 0, 0), r_foot=(-10, 0, 0), l_arm=(2 + 52 * gather, 0, 0),
                        r_arm=(2 + 52 * wave(p, 1, 0.18), 0, 0),
                        l_elbow=(-34 + 26 * wave(p, 1, 0.3), 0, 0), r_elbow=(-34 + 26 * wave(p, 1, 0.38), 0, 0),
                        l_hand=(16, 0, 0), r_hand=(16, 0, 0))
            return at(0.02 + wave(p, 0.06, 0.35), 0, (None,) * 2, (None,) * 2, turn=(wave(p, 9, 0.2), 0, 0),
                      belly=(6 + 16 * gather, 0, 0), chest=(-2 + 8 * gather, 0, 0),
                      neck=(14 - 12 * gather, 0, 0), head=(-12 - 10 * gather, 0, 0), **legs)
        return cycle(length, bound, speed, 16)

    def growl(p):
        return at(-0.07, -0.02, (0.02, -0.05), (0.06, 0.02), turn=(3, 0, 0),
                  neck=(26 + wave(p, 2, 0, 6), wave(p, 10), 0),
                  head=(-16 + wave(p, 3, 0, 6), wave(p, 8), wave(p, 5)))

    def sniff(p):
        return at(-0.05 + wave(p, 0.006, 0, 2), 0, (0.05, -0.04), (-0.03, 0.05), belly=(4, wave(p, 4), 0),
                  neck=(40 + wave(p, 6, 0, 2), wave(p, 24), 0), head=(-6, wave(p, 12, 0.1), 0))

    def leap(hit, side, far=0.95, high=0.36, crouched=0.55):
        """It bites at that share of the clip, so far ahead and so high."""
        crouch = at(-0.17, -0.08, (0.04, -0.02), (0.08, 0.04), turn=(-6, 0, 0), neck=(22, 0, 0), head=(-22, 0, 0))
        air = dict(l_leg=(44, 0, 0), r_leg=(36, 0, 0), l_knee=(24, 0, 0), r_knee=(30, 0, 0), l_foot=(30, 0, 0),
                   r_foot=(30, 0, 0), l_arm=(-66, 0, -8), r_arm=(-56, 0, 8),
                   l_elbow=(-26, 0, 0), r_elbow=(-40, 0, 0), l_hand=(30, 0, 0), r_hand=(30, 0, 0))
        bite = at(high, far, (None,) * 2, (None,) * 2, turn=(-34, 10 * side, 0), belly=(-6, 0, 0), neck=(4, 0, 0),
                  head=(14, 0, 26 * side), **air)
        down = far - 0.45
        landed = at(-0.12, down, (down - 0.04, down - 0.1), (down + 0.06, down), neck=(24, 0, 0))
        return clip(1.3, [(0, at()), (hit * crouched, crouch), (hit, bite), (hit + 0.1, bite), (hit + 0.28, landed), (1, at())])

    def yelp(side=0):
        return clip(0.6,
                    [(0, at()), (0.2, at(-0.14, -0.12, (-0.04, -0.08), (0.0, -0.06), turn=(-8, 16 * side, 8 * side),
                                         belly=(10, 20 * side, 0), neck=(-18, 26 * side, 0), head=(-20, 20, 24))),
                     (1, at())])

    limp = dict(l_leg=(-30, 0, -16), r_leg=(20, 0, 10), l_knee=(50, 0, 0), r_knee=(30, 0, 0), l_foot=(20, 0, 0),
                r_foot=(20, 0, 0), l_arm=(-50, 0, -20), r_arm=(-24, 0, 14),
                l_elbow=(-20, 0, 0), r_elbow=(-50, 0, 0), l_hand=(20, 0, 0), r_hand=(10, 0, 0))
    dead = at(-0.46, 0, (None,) * 2, (None,) * 2, turn=(0, 12, 86), belly=(4, 10, 0), neck=(20, 0, 0),
              head=(10, 0, 0), **limp)
    die = clip(1.1, [(0, at()), (0.2, at(-0.16, 0.02, neck=(40, 0, 0), head=(20, 20, 0))), (0.55, dead), (1, dead)])

    def drag(p):
        """Only the forelegs still carry it."""
        a, b = paw(p, 0.14), paw((p + 0.5) % 1, 0.14)
        return at(-0.26, 0, (None,) * 2, (a + 0.1, b + 0.1), turn=(-14, wave(p, 8), 0), belly=(-4, 0, 0),
                  neck=(20, 0, 0), head=(-14, 0, 0), l_leg=(64, 0, -12), r_leg=(54, 0, 12),
                  l_knee=(20, 0, 0), r_knee=(26, 0, 0), l_foot=(40, 0, 0), r_foot=(40, 0, 0))

    crawl_on, slumped = cycle(1, drag, 0.6), clip(0.8, [(0, at()), (0.4, drag(0)), (1, drag(0))])
    snap = clip(1,
                [(0, drag(0)),
                 (0.3, at(-0.2, 0.1, (None,) * 2, (0.2, 0.2), turn=(-20, 0, 0), neck=(-6, 0, 0), head=(10, 0, 20),
                          **{joint: limp[joint] for joint in limp if "leg" in joint or "knee" in joint})),
                 (1, drag(0))])
    wild = cycle(0.9, lambda p: at(-0.06, 0, (0.06 + wave(p, 0.08, 0, 2), wave(p, -0.08, 0, 2)),
                                   (wave(p, 0.08, 0.2, 2), 0), turn=(0, wave(p, 14), wave(p, 8, 0, 2)),
                                   neck=(wave(p, 24, 0, 3), wave(p, 30), 0), head=(-20, 0, wave(p, 24, 0, 2))),
                 steps=24)
    wake = clip(1.4, [(0, sniff(0)), (0.35, sniff(0)), (0.5, at(-0.04, 0, neck=(-16, 0, 0), head=(-12, 0, 0))),
                      (0.8, growl(0)), (1, growl(0))])
    jump = clip(0.6,
                [(0, at(-0.17, -0.08)),
                 (0.4, leap_pose := at(0.2, 0, (None,) * 2, (None,) * 2, turn=(-10, 0, 0), **limp)),
                 (1, leap_pose)])

    clips = {"Idle1": cycle(2.4, growl, steps=24), "Idle2": cycle(3, sniff), "Idle3": cycle(2, growl, steps=24),
             "WalkFast": trot(0.5, 1.8), "Run1": gallop(0.5, 3), "Run2": gallop(0.46, 3), "Appear": wake,
             "Rise": wake,
             "LeftHandDown": leap(0.275, 1), "LeftHandUp": leap(0.32, -1), "RightHandDown": leap(0.34, -1),
             "RightHandUp": leap(0.33, 1), "HeadButt": leap(0.56, 1),
             "LoseLeg": slumped, "CrawlIdle": cycle(2, lambda p: drag(0)), "CrawlLeft": snap, "CrawlRight": snap,
             "CrawlHit": snap,
             "Burning": wild, "Shocked": wild, "Stunned": cycle(2, sniff), "Fly": jump,
             "Land": clip(0.4, [(0, at(-0.2)), (1, at())]),
             "JumpStart": clip(0.4, [(0, at()), (1, at(-0.17, -0.08))]),
             "LeftLegBuckles": clip(0.5, [(0, at())]), "RightLegBuckles": clip(0.5, [(0, at())]),
             "SkillHit": yelp()}
    if pounces:  # the game carries it to the player: the clip only lifts it
        clips["Pounce"] = leap(0.5, 1, far=0.05, high=0.2, crouched=0.72)
    clips.update({name: trot(0.66, 1, -0.02) for name in ("Walk1", "Walk2", "Walk3")})
    clips.update({name: crawl_on for name in ("Crawl1", "Crawl2", "Crawl3")})
    clips.update({name: die for name in ("DieBack", "DieForward", "DieKnees")})
    for part, _ in HITS:
        paired = part not in ("Head", "Chest", "Belly")
        clips.update({f"HitLeft{part}": yelp(-1), f"HitRight{part}": yelp(1)} if paired else {"Hit" + part: yelp()})
    return clips
