"""The written battles of the world map, one after the other. make_tables.py makes the tables from them.

A battle is one idea. Who is new comes first alone, or with few that the player knows; every fifth battle from the tenth
on has a boss.

A wave is a list of groups: "4 Runner left/3 @10" are four runners from the left, one every three seconds, the first after
ten. One more word tells what they do before they go for the player, see ORDERS. The places, and the doors that each has,
stand in content/Scenes/places.py, the zombies in content/Prefabs/Zombies/.
The waves of a boss are his escort, for those who have one: the last wave comes again until he falls, or once if the battle
is designed. Then he calls others.
"""

import sys
from dataclasses import dataclass
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1] / "Scenes"))
from places import BRIDGE, CORNER, HOSPITAL, PRISON, STATION, Place

EASY, NORMAL, HARD, HELL, RIP = 1, 2, 3, 4, 5
REST = 5  # seconds between waves

# What the air brings; battle/scene/weather/WeatherData.h says how it is written.
RAIN = "f(200_25_45; -5; 80; 220_25_30; -10; 65; 15; -1) | p(Rain; 1; 0; 0; 1)"
ASH = "f(10_50_35; -5; 70; 15_80_25; -10; 70; 60; 1) | p(Ash; 0; 157; 0; 1)"
FIREFLIES = "f(150_40_14; -5; 70; 170_40_10; -5; 60; 15; -1) | p(Firefly; 1; 0; 0; 1)"
AURORA = "f(230_75_25; -20; 600; 180_80_25; -20; 600; 60; -1) | p(Aurora; 1; 0; 0; 0)"
LEAVES = "f(45_35_50; -5; 90; 35_45_35; -5; 80; 60; 1) | p(Leaf; 0; 259; 0; 1)"
SNOW = "f(200_20_60; -5; 80; 220_30_45; -10; 65; 15; -1) | p(Snow; 1; 0; 0; 1)"
FIREWORK = "f(180_50_15; 500; 1000; 270_50_15; 500; 1000; 15; -1) | p(Firework01; 0; 0; 0; 0)"

# A rule of a battle: its name, what it means for the player, and the colour of its sign.
RULES = {
    "ACCELERATED_BULLETS": ("Point blank", "The nearer they are, the faster you fire", "FFB03A"),
    "THE_CURSED_BOND": ("Blood for lead", "Each shot costs health, each reload gives it back", "E0483C"),
    "OVER_NURTURED": ("Too healthy", "Your health never stops growing, and too much of it kills you", "6CCB4A"),
    "INTOXICATED": ("Intoxicated", "The less health you have, the faster you fire", "B070E0"),
    "PLEASURE_FROM_PAIN": ("Pleasure from pain", "Bullets in the head hurt the boss; all others heal him", "FF6C9A"),
}

# What a group does first. "there" stands there when the battle opens; the others only the older walkers and singers understand.
ORDERS = ("there", "waits", "patrols", "flees")


@dataclass
class Group:
    number: int
    zombie: str
    door: str
    every: float       # seconds between them
    start: float = 0   # of the first one
    orders: str = ""


def groups(wave):
    """Those of a wave, as its text names them."""
    for words in wave.split(", "):
        number, zombie, door, *more = words.split()
        door, every = door.split("/")
        start = [float(word[1:]) for word in more if word.startswith("@")]
        orders = [word for word in more if not word.startswith("@")]
        assert all(word in ORDERS for word in orders), f"What are the orders of {words}?"
        yield Group(int(number), zombie, door, float(every), *start or [0], *orders)


@dataclass
class Battle:
    name: str
    place: Place
    difficulty: int
    waves: list
    boss: str = ""       # his row among the zombies
    boss_text: str = ""  # what he reads behind the number of his door; zombies/bosses/BossString.h names the fields
    calls: tuple = ()    # the groups that he sends for, one after the other; of some there are several, parted by " | "
    rest: float = REST
    rides: tuple = ()    # (3, 2): before the third wave the player goes on to the scene's second place
    rule: str = ""       # of RULES
    goal: str = ""       # "survive 60", "kill 12", "kill 12 Creeper", "let 2 escape"; without one, all have to fall
    designed: bool = False  # has a level design: holes in ground and ceiling, eggs, and less waiting for strong players
    eggs: str = ""       # "3 Leech, 2 Beetle": two eggs, and what hatches from each
    obstacles: str = ""  # at the spots for tanks of each of its places: "fuel nitrogen fuel"
    gifts: int = 0       # boxes that fly through the battle, for whoever hits them
    portals: str = ""    # that swallow zombies and spit them out elsewhere
    weather: str = ""
    bonus: int = 1       # so many times the pay

    def __post_init__(self):
        self.waves = self.waves or [f"0 {self.boss} ahead/1"]  # the game knows no battle without waves


CAMPAIGN = [
    Battle("First night", HOSPITAL[1], EASY, [        # aim
        "5 Drifter ahead/3",
        "4 Drifter ahead/5, 2 Stroller far/6.5 @3",
        "5 Clerk ahead/3, 2 Drifter farright/5 @2",
        "4 Drifter ahead/4, 2 Clerk farleft/5.5 @2, 2 Stroller far/5 @3"]),
    Battle("Three doors", HOSPITAL[2], EASY, [        # look to both sides
        "4 Drifter ahead/2.5, 3 Commuter left/2 @8",
        "4 Drifter right/2.5, 3 Commuter ahead/2.5 @8",
        "4 Commuter left/3, 4 Clerk right/3 @2",
        "4 Drifter left/3, 4 Commuter right/3 @2, 3 Stroller ahead/3.5 @2"]),
    Battle("Quick feet", CORNER[1], EASY, [           # runners first
        "3 Runner far/3, 3 Drifter ahead/3 @6",
        "5 Runner far/2.5, 1 Hauler ahead/1 @6",
        "5 Runner farleft/2.5, 5 Commuter ahead/2.5 @2",
        "7 Runner far/2, 5 Drifter left/2.5 @2"]),
    Battle("Eight rounds", CORNER[2], NORMAL, [       # reload between groups
        "6 Tramp ahead/1, 6 Drifter ahead/1 @14",
        "6 Tramp left/1, 6 Drifter right/1 @14",
        "7 Tramp ahead/1, 5 Runner far/1 @16",
        "9 Drifter ahead/1, 8 Tramp left/1 @16"]),
    Battle("Night shift", HOSPITAL[3], NORMAL, [      # strong ones: the head
        "1 Navvy ahead/1, 5 Drifter left/2.5 @8",
        "4 Hauler ahead/4, 6 Tramp right/2.5 @4",
        "5 Navvy left/5, 5 Hauler right/5 @5",
        "7 Navvy ahead/4.5, 9 Clerk far/2.5 @2"]),
    Battle("Both at once", BRIDGE[1], EASY, [         # choose whom to shoot first
        "4 Salesman ahead/3, 4 Runner far/3 @8",
        "4 Salesman left/4, 7 Runner farright/2.5 @2",
        "5 Hauler ahead/4, 7 Runner farleft/2.5 @3",
        "5 Salesman right/4, 9 Runner far/2 @3"], rides=((3, 2),)),
    Battle("The long span", BRIDGE[3], NORMAL, [      # far targets, time to aim
        "8 Bookkeeper far/2.5",
        "5 Bookkeeper farleft/3, 5 Drifter farright/3 @2",
        "5 Navvy far/4, 5 Runner farleft/4 @3",
        "7 Bookkeeper farleft/2.5, 7 Clerk farright/2.5 @2, 3 Hauler far/5.5 @4"]),
    Battle("Badge and helmet", PRISON[1], NORMAL, [   # shoot off what they wear
        "1 Guard ahead/1, 3 Picket left/3 @5",
        "1 Guard left/1, 5 Picket right/3.5 @5, 4 Drifter bench/3 @3",
        "3 Guard ahead/6.5, 8 Runner tunnel/1.5 @2",
        "4 Guard fence/7, 6 Picket bench/4 @3"], designed=True),
    Battle("No pause", STATION[1], EASY, [            # many small waves
        "7 Beggar far/2.5, 4 Drifter ahead/2.5 @5",
        "7 Drifter right/2, 4 Runner far/2.5 @5",
        "7 Tramp train/2, 4 Hauler ahead/3 @3",
        "9 Beggar far/2, 1 Guard ahead/1 @6",
        "10 Drifter ahead/2, 7 Beggar right/2.5 @3"], rest=2),
    Battle("Closing time", PRISON[3], EASY, [         # the first boss: wait for him beside his holes
        "2 Drifter left/8, 2 Drifter right/8 @4"], boss="Butcher"),

    Battle("Fuel", CORNER[2], EASY, [                 # crowds, and tanks that burn them
        "1 Shopper left/1 there, 1 Shopper right/1 there, 7 Shopper ahead/1, 7 Commuter ahead/1 @13",
        "10 Commuter left/1, 9 Shopper right/1 @13",
        "13 Shopper far/1, 4 Hauler ahead/3 @11",
        "13 Commuter ahead/1, 10 Shopper left/1.5 @14"]),
    Battle("Field kitchen", BRIDGE[2], NORMAL, [      # cooks must not arrive
        "3 Cook far/5.5, 7 Drifter ahead/2.5 @2",
        "4 Cook ahead/5, 5 Runner left/3 @4",
        "3 Cook left/6, 3 Cook right/6 @3, 5 Tramp ahead/3 @2 waits",
        "5 Cook far/5, 8 Commuter ahead/1.5 @6"]),
    Battle("Crossfire", CORNER[1], EASY, [            # left, right, left
        "4 Skater left/3, 4 Drifter right/2.5 @10",
        "4 Skater left/2.5, 4 Runner right/2.5 @8, 4 Drifter left/2.5 @14",
        "3 Hauler right/3, 6 Skater left/1.5 @6, 4 Runner right/2 @14",
        "8 Commuter left/1.5, 7 Skater right/1.5 @6, 3 Cook ahead/6.5 @11"], rides=((3, 3),)),
    Battle("The pack", STATION[2], NORMAL, [          # hounds: let them come, then shoot
        "3 Hound far/3, 6 Drifter ahead/3 @6",
        "5 Stray far/2.5, 5 Salesman left/3.5 @10",
        "5 Hound farleft/2.5, 6 Stray farright/2.5 @11",
        "8 Hound far/2.5, 2 Guard ahead/7 @5"], gifts=3, bonus=2),
    Battle("Falling rocks", BRIDGE[3], NORMAL, [      # shoot what flies at you
        "2 Drifter left/9, 2 Tramp right/9 @5, 1 Runner far/1 @16"], boss="Rocky"),
    Battle("White suits", STATION[3], EASY, [         # cleaners take much: stay on one
        "4 Cleaner ahead/4, 6 Drifter left/2.5 @4",
        "6 Sweeper coach/3, 6 Runner far/2.5 @5",
        "4 Cleaner left/3.5, 4 Sweeper eaves/3.5 @4, 6 Commuter ahead/2 @6",
        "8 Cleaner far/3, 8 Runner left/2 @6"], rides=((3, 1),)),
    Battle("Visiting hours", HOSPITAL[1], HARD, [     # knives: from near they are quick
        "3 Carver far/4.5, 8 Commuter ahead/1 @6",
        "8 Hound far/1, 3 Carver ahead/4.5 @6",
        "4 Guard left/3.5, 8 Beggar ambulance/1.5 @4, 6 Stray wreck/1.5 @13",
        "4 Carver ahead/4, 11 Shopper far/1 @5"], weather=RAIN),
    Battle("Checkpoint", PRISON[2], NORMAL, [         # soldiers: slow, and worth a whole clip
        "1 Soldier far/1, 4 Constable ahead/3 @4 patrols",
        "3 Soldier far/6.5, 9 Runner left/2 @3",
        "3 Soldier ahead/6.5, 7 Constable right/2 @4",
        "4 Soldier far/5.5, 4 Cook ahead/5 @5"]),
    Battle("Out of order", HOSPITAL[3], EASY, [       # they bring their own doors
        "3 Doorman ahead/4.5, 6 Runner left/2 @8",
        "4 Doorman ahead/4, 6 Bookkeeper far/2 @5",
        "3 Doorman left/4.5, 3 Doorman right/4.5 @3, 8 Hound far/1.5 @11",
        "6 Doorman ahead/2.5, 8 Beggar farright/1.5 @6"], rides=((3, 2),)),
    Battle("Rocky", BRIDGE[1], NORMAL, [
        "2 Drifter left/8, 2 Drifter right/8 @4, 2 Runner far/6 @16"], boss="Rocky2022", designed=True,
        calls=("2 Runner left/1, 2 Runner right/1 @1 | 2 Hauler ahead/2, 2 Drifter far/1 @2",)),

    Battle("Aftermath", CORNER[3], EASY, [            # portals, which swallow the welders
        "6 Welder left/2, 6 Runner far/2 @5",
        "6 Hauler grave/2.5, 4 Welder right/2.5 @3",
        "3 Soldier far/5, 4 Welder farleft/2.5 @5",
        "6 Cook ahead/3, 4 Welder farright/2.5 @4"], portals="teleport:Square", weather=ASH),
    Battle("Ward nine", HOSPITAL[2], NORMAL, [        # nurses first: they help the others
        "4 Patient ahead/3, 1 Nurse left/1 @6",
        "7 Patient right/1.5, 3 Nurse ahead/4.5 @5",
        "4 Guard left/3, 3 Nurse right/4.5 @3, 7 Patient farleft/1.5 @6",
        "9 Patient left/2, 3 Nurse far/4.5 @2, 9 Commuter right/1.5 @8"], weather=FIREFLIES, rides=((3, 3),)),
    Battle("Stampede", BRIDGE[2], NORMAL, [           # speed
        "3 Leaper ahead/4.5, 7 Runner far/1.5 @10",
        "11 Hound far/1, 1 Leaper right/1 @8",
        "14 Commuter ahead/1, 3 Leaper left/4.5 @8",
        "11 Stray farleft/1, 11 Beggar farright/1 @6, 3 Leaper ahead/5 @14"], weather=AURORA, goal="kill 52"),
    Battle("Heavy load", STATION[1], EASY, [          # strength
        "3 Driller ahead/4.5, 3 Flagman left/4.5 @5",
        "7 Cleaner ahead/2.5, 3 Flagman left/5 @4",
        "3 Soldier ahead/5, 4 Driller right/5 @4",
        "3 Soldier far/4.5, 4 Flagman ahead/5 @3, 3 Driller left/4.5 @6"], rides=((3, 2),), weather=LEAVES),
    Battle("The operating table", HOSPITAL[1], HARD, [
        "2 Patient left/10, 2 Patient right/10 @5"], boss="BossSurgeon"),
    Battle("Short breath", PRISON[3], EASY, [         # five waves, little rest
        "3 Linebacker far/3.5, 5 Commuter ahead/2 @5",
        "6 Runner left/2, 3 Guard right/3.5 @4",
        "4 Linebacker far/3, 5 Hound ahead/2.5 @5",
        "4 Cleaner ahead/3.5, 5 Beggar farleft/2.5 @4",
        "5 Linebacker ahead/3, 8 Shopper dumpster/1.5 @5"], rest=2, goal="survive 120", weather=SNOW),
    Battle("Spitting distance", CORNER[2], NORMAL, [  # they stay away, and hit all the same
        "3 Spewer ahead/4.5, 6 Drifter left/2 @5",
        "3 Retcher ahead/4.5, 6 Hauler right/3 @4",
        "4 Spewer far/3.5, 11 Commuter canopy/1 @5",
        "3 Spewer left/3, 4 Retcher right/3.5 @3, 4 Cook far/4 @6"], designed=True),
    Battle("Roadblock", PRISON[1], NORMAL, [          # shields: wait for the blow, or shoot low
        "3 Rioter ahead/4.5, 1 Alpha far/1 @8",
        "3 Rioter left/4.5, 4 Constable right/3 @3",
        "8 Cleaner ahead/2.5, 3 Alpha far/3 @5, 6 Stray far/1 @10",
        "3 Rioter far/5, 3 Cook left/4.5 @5, 8 Runner right/1.5 @11"], rides=((3, 2),)),
    Battle("The infection", STATION[3], EASY, [       # they die twice
        "3 Host ahead/4.5, 6 Creeper farleft/1.5 @6",
        "4 Host left/3.5, 8 Hound farright/1 @8",
        "11 Creeper ahead/1, 3 Soldier far/4.5 @5",
        "6 Host ahead/2.5, 8 Creeper left/1.5 @6"], bonus=2, goal="kill 22 Creeper"),
    Battle("The late show", CORNER[1], HARD, [], boss="Queen2024", boss_text="0;0;0;2", designed=True, weather=FIREWORK,
           calls=("3 Commuter marquee/2.5", "4 Hound far/1 | 3 Hauler marquee/1.5")),

    Battle("On leather wings", BRIDGE[3], EASY, [     # look up
        "2 Vampire ahead/4, 4 Drifter ahead/3 @6",
        "3 Vampire left/3, 1 Bat right/1 @8",
        "3 Linebacker ahead/3.5, 1 Bat left/5 @4",
        "3 Vampire right/3, 3 Vampire left/3 @2, 1 Bat ahead/6.5 @6"], designed=True),
    Battle("Deer season", CORNER[3], NORMAL, [        # some charge, some roll
        "1 Deer meadow/1, 3 Hedgehog left/4.5 @6",
        "3 Hedgehog ahead/4.5, 8 Runner far/1.5 @5",
        "3 Deer meadow/5, 4 Hedgehog right/4 @4",
        "4 Deer ahead/5, 10 Hound far/1 @5"], rule="ACCELERATED_BULLETS", weather=LEAVES, designed=True),
    Battle("Gas leak", STATION[2], NORMAL, [          # let them burst among the others
        "3 Torch ahead/5, 9 Drifter ahead/2 @2",
        "3 Gasman far/4.5, 13 Commuter ahead/1 @3",
        "4 Torch left/4, 7 Guard ahead/2.5 @3",
        "4 Gasman ahead/4, 13 Shopper right/1 @3, 3 Torch far/4.5 @6"],
        obstacles="fuel fuel nitrogen", rides=((2, 1), (4, 3))),
    Battle("Code black", HOSPITAL[2], HARD, [         # interns turn into something worse
        "6 Intern ahead/2.5, 1 Surgeon left/1 @6",
        "3 Surgeon ahead/4.5, 8 Patient right/2 @4",
        "8 Intern left/2, 3 Nurse right/3.5 @3, 3 Surgeon far/4.5 @6",
        "4 Surgeon ahead/3.5, 8 Intern far/1.5 @5, 8 Hound far/1 @14"], rides=((3, 1),)),
    Battle("The riot chief", PRISON[1], HARD, [
        "2 Runner right/8 @6"], boss="Chief2023", designed=True, weather=RAIN,
        calls=("1 Constable left/1, 1 Constable right/1 @1 | 2 Runner fence/2",)),
    Battle("Chemistry", CORNER[2], EASY, [            # shoot the flask, not the man
        "1 Chemist ahead/1, 7 Drifter ahead/2 @4",
        "2 Professor ahead/4.5, 1 Professor rooftop/1 @6, 7 Runner left/2 @4",
        "1 Chemist far/1, 7 Linebacker ahead/3 @4",
        "1 Chemist far/1, 1 Professor manhole/1 @6, 11 Commuter left/1.5 @6, 1 Chemist ahead/1 @11"], rides=((3, 3),)),
    Battle("Under the wires", BRIDGE[2], NORMAL, [    # the way over your head
        "3 Lurker left/3, 5 Tramp girder/2.5 @3",
        "3 Lurker right/4, 4 Cook far/4 @4",
        "2 Lurker left/4, 2 Lurker right/4 @2, 5 Salesman ahead/3 @5",
        "4 Lurker left/4, 6 Hound far/2 @6, 4 Guard ahead/6 @4"], weather=AURORA),
    Battle("The scream", HOSPITAL[3], NORMAL, [       # silence them before the rest hears
        "1 Screamer far/1, 8 Drifter ahead/1.5 @3",
        "3 Screamer ahead/5, 11 Commuter left/1.5 @3",
        "3 Screamer left/5, 8 Stray far/1 @5, 6 Hauler right/3 @6",
        "4 Screamer far/4, 5 Beggar farleft/4 @6 flees"], weather=SNOW, goal="let 2 escape"),
    Battle("Eight legs", STATION[1], EASY, [          # small, and never straight ahead
        "1 Spider ahead/1, 6 Beetle far/2 @5",
        "8 Beetle wall/1, 3 Spider left/3.5 @4",
        "3 Spider rafters/3, 6 Cleaner ahead/3 @4",
        "10 Beetle wall/1, 4 Spider ahead/3.5 @4"], designed=True),
    Battle("The troll", CORNER[3], HARD, [
        "2 Runner left/6, 2 Runner right/6 @3",
        "3 Drifter left/4, 3 Drifter right/4 @3",
        "2 Hound left/6, 2 Hound right/6 @3"], boss="Troll", rule="PLEASURE_FROM_PAIN"),

    Battle("Wet floor", PRISON[3], EASY, [            # one of them bursts
        "3 Lasher ahead/3.5, 3 Popper far/3.5 @6",
        "6 Popper far/2, 3 Soldier ahead/5 @3",
        "4 Lasher left/3, 4 Lasher right/3 @3, 3 Popper far/3 @10",
        "7 Popper ahead/1.5, 4 Lasher left/3 @5, 7 Guard far/2.5 @4"], rest=3, rides=((3, 2),)),
    Battle("High water", BRIDGE[1], NORMAL, [         # shoot them while they are out of it
        "3 Piranha ahead/3, 1 Crocodile far/1 @8",
        "4 Piranha left/3, 5 Runner far/2.5 @5",
        "3 Crocodile ahead/5, 4 Piranha right/3 @4",
        "4 Crocodile far/5.5, 3 Piranha ahead/3 @5"], weather=RAIN, rule="THE_CURSED_BOND"),
    Battle("Force field", HOSPITAL[1], HARD, [        # break the field, and at once go on
        "3 Warden ahead/4.5, 5 Intern far/2.5 @5",
        "1 Changeling far/1, 4 Warden left/3.5 @6",
        "5 Warden ahead/4, 6 Hound far/1.5 @6",
        "3 Changeling far/6.5, 4 Warden ahead/3.5 @3"], rides=((3, 2),)),
    Battle("Hot coals", STATION[2], EASY, [           # never let them breathe
        "1 Stoker far/1, 3 Bullfrog ahead/3 @4",
        "5 Bullfrog left/2, 6 Cook ahead/3 @4",
        "3 Stoker ahead/6.5, 9 Beggar container/1.5 @4",
        "3 Stoker far/5.5, 6 Bullfrog perch/2 @4, 7 Guard ahead/2.5 @5"], bonus=2, obstacles="nitrogen fuel nitrogen", designed=True),
    Battle("Old salt", BRIDGE[2], HARD, [
        "2 Drifter left/10, 2 Drifter right/10 @5"], boss="Sailor2022", designed=True,
        calls=("2 Piranha left/2, 2 Piranha right/2 @1 | 3 Drifter left/1, 3 Drifter right/1 @1",)),
    Battle("Bad seeds", CORNER[1], NORMAL, [          # their eyes are the weak spots
        "3 Twinbud ahead/3.5, 1 Thornback far/1 @6",
        "4 Twinbud left/3.5, 5 Creeper far/2 @4",
        "1 Thornback ahead/1, 4 Twinbud right/5 @6",
        "1 Thornback far/1, 5 Twinbud ahead/4.5 @6"], weather=FIREFLIES, rides=((3, 2),)),
    Battle("The old chief", PRISON[2], HARD, [
        "2 Bouncer left/12, 2 Constable right/12 @6"], boss="Chief"),
    Battle("What crawls", HOSPITAL[2], EASY, [        # fast or slow, but always low
        "4 Leech far/3, 1 Snail ahead/1 @5",
        "2 Snail ahead/6.5, 5 Beetle left/2.5 @4",
        "6 Leech far/2, 4 Cleaner ahead/4 @4",
        "3 Snail left/5, 5 Leech right/2.5 @4, 3 Spider far/5 @6"], designed=True, eggs="3 Leech, 2 Beetle"),
    Battle("Sports day", STATION[3], NORMAL, [        # heavy men with a run-up
        "2 Tackler far/6, 1 Boomer ahead/1 @7",
        "3 Tackler left/6, 3 Linebacker right/6 @3",
        "3 Boomer far/6, 4 Tackler ahead/4 @3, 4 Runner left/4 @8"], rule="OVER_NURTURED", rides=((3, 2),)),
    Battle("The Ripper", HOSPITAL[3], HARD, [
        "2 Twinbud left/12, 2 Twinbud right/12 @6"], boss="Ripper"),

    Battle("Murder of crows", BRIDGE[1], NORMAL, [    # wait until one dives
        "3 Raven left/3, 7 Scarecrow ahead/1.5 @4",
        "4 Raven right/3, 7 Hauler ahead/2.5 @4",
        "4 Vampire ahead/2.5, 4 Raven left/3 @5, 4 Navvy container/3.5 @4",
        "7 Raven right/2.5, 4 Cook ahead/3.5 @4, 3 Bat left/4.5 @10"], weather=SNOW, designed=True),
    Battle("Under the rails", STATION[1], NORMAL, [   # they come from below
        "1 Worm ahead/1, 5 Scarab far/2.5 @5",
        "7 Scarab ahead/2, 4 Driller roof/4 @4",
        "3 Worm ahead/5, 7 Creeper far/2 @4",
        "3 Worm far/5, 9 Scarab ahead/2 @4, 3 Soldier left/5 @6"], designed=True),
    Battle("The hive", CORNER[2], HARD, [], boss="Queen"),
    Battle("Firing line", PRISON[3], NORMAL, [        # they shoot back
        "3 Gunner far/5, 9 Drifter ahead/1.5 @3",
        "1 Crusher far/1, 9 Runner left/1.5 @6",
        "3 Gunner far/5, 4 Rioter ahead/5 @5",
        "1 Crusher ahead/1, 3 Gunner far/5 @6, 4 Alpha far/3.5 @18"], weather=ASH, rule="INTOXICATED", rides=((3, 1),)),
    Battle("Three throats", STATION[2], HARD, [], boss="Hydra"),
    Battle("The choir", STATION[1], NORMAL, [        # they sing the others to you
        "1 Singer far/1 patrols, 3 Widow rafters/3.5 @5",
        "3 Singer ahead/5, 8 Patient left/2 @3",
        "4 Widow right/3.5, 3 Screamer far/4.5 @4, 6 Intern ahead/2 @6",
        "4 Singer far/4, 4 Widow ahead/3.5 @4, 6 Constable train/3 @6"], designed=True, weather=AURORA),
    Battle("Gold rush", CORNER[1], EASY, [            # the strongest of their kind
        "1 Vaulter ahead/1, 1 Stag far/1 @6",
        "2 Vaulter left/6.5, 5 Hound far/2 @4",
        "1 Stag ahead/1, 3 Leaper right/5 @6",
        "3 Vaulter ahead/6.5, 1 Stag far/1 @6"], bonus=2, weather=FIREWORK),
    Battle("The last boat", BRIDGE[3], HARD, [], boss="Sailor"),
    Battle("The whole town", PRISON[2], HELL, [       # everybody once more
        "11 Drifter ahead/1.5, 8 Runner booth/2 @5",
        "6 Hauler left/2.5, 5 Cook right/3 @3, 6 Hound far/1.5 @10",
        "2 Stoker far/7, 4 Warden ahead/3 @3, 5 Vampire left/2.5 @6",
        "1 Crusher far/1, 2 Gunner left/6.5 @5, 2 Soldier right/7 @6, 2 Screamer ahead/6.5 @10"], weather=RAIN),
    Battle("The last garden", CORNER[3], HELL, [
        "1 Twinbud tree/1, 1 Twinbud maple/1 @10, 2 Thornback right/16 @6"], boss="Ripper2023", boss_text="0;3;1", designed=True, weather=ASH,
        calls=("2 Twinbud left/2, 1 Thornback right/1 @2 | 4 Creeper far/1",)),
]
