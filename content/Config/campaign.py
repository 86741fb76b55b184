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
    "PLEASURE_FROM_PAIN": ("Pleasure from pain", "Only hits on the head hurt the boss; all others heal him", "FF6C9A"),
}

# What a group does first. "there" stands there when the battle opens; the others only the older walkers understand.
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
        "4 Drifter ahead/5",
        "3 Drifter ahead/8, 2 Stroller far/8 @4",
        "4 Clerk ahead/5, 2 Drifter farright/6 @3",
        "3 Drifter ahead/7, 2 Clerk farleft/7 @3, 2 Stroller far/6 @4"]),
    Battle("Three doors", HOSPITAL[2], EASY, [        # look to both sides
        "3 Drifter ahead/4, 2 Commuter left/4 @10",
        "3 Drifter right/4, 2 Commuter ahead/5 @10",
        "3 Commuter left/5, 3 Clerk right/5 @3",
        "3 Drifter left/5, 3 Commuter right/5 @2, 2 Stroller ahead/7 @3"]),
    Battle("Quick feet", CORNER[1], EASY, [           # runners first
        "2 Runner far/6, 2 Drifter ahead/6 @8",
        "3 Runner far/5, 1 Hauler ahead/1 @8",
        "3 Runner farleft/5, 3 Commuter ahead/5 @2",
        "4 Runner far/4, 3 Drifter left/5 @2"]),
    Battle("Eight rounds", CORNER[2], NORMAL, [       # reload between groups
        "4 Tramp ahead/1.5, 4 Drifter ahead/1.5 @18",
        "4 Tramp left/1.5, 4 Drifter right/1.5 @18",
        "5 Tramp ahead/1.5, 3 Runner far/2 @20",
        "5 Drifter ahead/1.5, 5 Tramp left/1.5 @20"]),
    Battle("Night shift", HOSPITAL[3], NORMAL, [      # strong ones: the head
        "1 Navvy ahead/1, 3 Drifter left/5 @10",
        "2 Hauler ahead/10, 3 Tramp right/5 @5",
        "2 Navvy left/12, 2 Hauler right/12 @6",
        "3 Navvy ahead/9, 4 Clerk far/6 @3"]),
    Battle("Both at once", BRIDGE[1], EASY, [         # choose whom to shoot first
        "2 Salesman ahead/8, 2 Runner far/7 @10",
        "2 Salesman left/10, 4 Runner farright/6 @3",
        "3 Hauler ahead/8, 4 Runner farleft/6 @4",
        "3 Salesman right/8, 5 Runner far/5 @4"], rides=((3, 2),)),
    Battle("The long span", BRIDGE[3], NORMAL, [      # far targets, time to aim
        "5 Bookkeeper far/5",
        "3 Bookkeeper farleft/6, 3 Drifter farright/6 @3",
        "3 Navvy far/8, 3 Runner farleft/8 @4",
        "4 Bookkeeper farleft/5, 4 Clerk farright/5 @2, 2 Hauler far/10 @5"]),
    Battle("Badge and helmet", PRISON[1], NORMAL, [   # shoot off what they wear
        "1 Guard ahead/1, 2 Picket left/6 @6",
        "1 Guard left/1, 3 Picket right/6 @6, 2 Drifter ahead/6 @4",
        "2 Guard ahead/12, 4 Runner tunnel/1.5 @3",
        "3 Guard fence/9, 3 Picket left/8 @4"], designed=True),
    Battle("No pause", STATION[1], EASY, [            # many small waves
        "4 Beggar far/5, 2 Drifter ahead/6 @6",
        "4 Drifter right/4, 2 Runner far/6 @6",
        "4 Tramp train/4, 2 Hauler ahead/8 @4",
        "5 Beggar far/4, 1 Guard ahead/1 @8",
        "5 Drifter ahead/4, 3 Beggar right/5 @4"], rest=2),
    Battle("Closing time", PRISON[3], EASY, [         # the first boss: wait for him beside his holes
        "2 Drifter left/8, 2 Drifter right/8 @4"], boss="Butcher"),

    Battle("Fuel", CORNER[2], EASY, [                 # crowds, and tanks that burn them
        "1 Shopper left/1 there, 1 Shopper right/1 there, 4 Shopper ahead/1.5, 4 Commuter ahead/1.5 @16",
        "6 Commuter left/1.5, 5 Shopper right/1.5 @16",
        "8 Shopper far/1.2, 2 Hauler ahead/6 @14",
        "8 Commuter ahead/1.2, 6 Shopper left/1.5 @18"]),
    Battle("Field kitchen", BRIDGE[2], NORMAL, [      # cooks must not arrive
        "2 Cook far/10, 4 Drifter ahead/5 @3",
        "3 Cook ahead/8, 3 Runner left/6 @5",
        "2 Cook left/9, 2 Cook right/9 @4, 3 Tramp ahead/6 @2 waits",
        "4 Cook far/6, 5 Commuter ahead/3 @8"]),
    Battle("Crossfire", CORNER[1], EASY, [            # left, right, left
        "3 Skater left/5, 3 Drifter right/4 @12",
        "3 Skater left/4, 3 Runner right/4 @10, 3 Drifter left/4 @18",
        "2 Hauler right/6, 4 Skater left/3 @8, 3 Runner right/3 @18",
        "4 Commuter left/3, 4 Skater right/3 @8, 2 Cook ahead/8 @14"], rides=((3, 3),)),
    Battle("The pack", STATION[2], NORMAL, [          # hounds: let them come, then shoot
        "2 Hound far/4, 4 Drifter ahead/5 @8",
        "3 Stray far/4, 3 Salesman left/6 @12",
        "4 Hound farleft/3, 4 Stray farright/3 @14",
        "6 Hound far/2.5, 2 Guard ahead/9 @6"], gifts=3, bonus=2),
    Battle("Falling rocks", BRIDGE[3], NORMAL, [      # shoot what flies at you
        "2 Drifter left/9, 2 Tramp right/9 @5, 1 Runner far/1 @16"], boss="Rocky"),
    Battle("White suits", STATION[3], EASY, [         # cleaners take much: stay on one
        "2 Cleaner ahead/10, 3 Drifter left/6 @5",
        "3 Sweeper coach/8, 3 Runner far/6 @6",
        "2 Cleaner left/9, 2 Sweeper right/9 @5, 3 Commuter ahead/5 @8",
        "4 Cleaner far/7, 4 Runner left/5 @8"], rides=((3, 1),)),
    Battle("Visiting hours", HOSPITAL[1], HARD, [     # knives: from near they are quick
        "2 Carver far/8, 4 Commuter ahead/3 @8",
        "4 Hound far/3, 2 Carver ahead/8 @8",
        "2 Guard left/9, 4 Beggar ambulance/4 @5, 3 Stray far/3 @16",
        "3 Carver ahead/7, 6 Shopper far/2 @6"], weather=RAIN),
    Battle("Checkpoint", PRISON[2], NORMAL, [         # soldiers: slow, and worth a whole clip
        "1 Soldier far/1, 2 Constable ahead/8 @5 patrols",
        "2 Soldier far/12, 4 Runner left/5 @4",
        "2 Soldier ahead/12, 3 Constable right/6 @5",
        "3 Soldier far/9, 3 Cook ahead/8 @6"]),
    Battle("Out of order", HOSPITAL[3], EASY, [       # they bring their own doors
        "2 Doorman ahead/8, 3 Runner left/5 @10",
        "3 Doorman ahead/7, 3 Bookkeeper far/5 @6",
        "2 Doorman left/8, 2 Doorman right/8 @4, 4 Hound far/4 @14",
        "4 Doorman ahead/5, 4 Beggar farright/4 @8"], rides=((3, 2),)),
    Battle("Rocky", BRIDGE[1], NORMAL, [
        "2 Drifter left/8, 2 Drifter right/8 @4, 2 Runner far/6 @16"], boss="Rocky2022", designed=True,
        calls=("2 Runner left/1, 2 Runner right/1 @1 | 2 Hauler ahead/2, 2 Drifter far/1 @2",)),

    Battle("Aftermath", CORNER[3], EASY, [            # portals, which swallow the welders
        "4 Welder left/4, 3 Runner far/5 @6",
        "3 Hauler grave/6, 3 Welder right/4 @4",
        "2 Soldier far/9, 3 Welder farleft/4 @6",
        "4 Cook ahead/6, 3 Welder farright/4 @5"], portals="teleport:Square", weather=ASH),
    Battle("Ward nine", HOSPITAL[2], NORMAL, [        # nurses first: they help the others
        "2 Patient ahead/7, 1 Nurse left/1 @8",
        "3 Patient right/5, 2 Nurse ahead/8 @6",
        "2 Guard left/8, 2 Nurse right/8 @4, 3 Patient farleft/5 @8",
        "4 Patient left/5, 2 Nurse far/8 @3, 4 Commuter right/4 @10"], weather=FIREFLIES, rides=((3, 3),)),
    Battle("Stampede", BRIDGE[2], NORMAL, [           # speed
        "2 Leaper ahead/8, 4 Runner far/3 @12",
        "6 Hound far/2.5, 1 Leaper right/1 @10",
        "8 Commuter ahead/2, 2 Leaper left/8 @10",
        "6 Stray farleft/2.5, 6 Beggar farright/2.5 @8, 2 Leaper ahead/9 @18"], weather=AURORA, goal="kill 30"),
    Battle("Heavy load", STATION[1], EASY, [          # strength
        "2 Driller ahead/8, 2 Flagman left/8 @6",
        "3 Cleaner ahead/7, 2 Flagman left/9 @5",
        "2 Soldier ahead/9, 3 Driller right/8 @5",
        "2 Soldier far/8, 3 Flagman ahead/8 @4, 2 Driller left/8 @8"], rides=((3, 2),), weather=LEAVES),
    Battle("The operating table", HOSPITAL[1], HARD, [
        "2 Patient left/10, 2 Patient right/10 @5"], boss="BossSurgeon"),
    Battle("Short breath", PRISON[3], EASY, [         # five waves, little rest
        "2 Linebacker far/7, 4 Commuter ahead/3 @6",
        "5 Runner left/3, 2 Guard right/7 @5",
        "3 Linebacker far/5, 4 Hound ahead/4 @6",
        "3 Cleaner ahead/6, 4 Beggar farleft/4 @5",
        "4 Linebacker ahead/5, 6 Shopper dumpster/2.5 @6"], rest=2, goal="survive 120", weather=SNOW),
    Battle("Spitting distance", CORNER[2], NORMAL, [  # they stay away, and hit all the same
        "2 Spewer ahead/8, 3 Drifter left/5 @6",
        "2 Retcher ahead/8, 3 Hauler right/7 @5",
        "3 Spewer far/6, 6 Commuter canopy/2.5 @6",
        "2 Spewer left/6, 3 Retcher right/6 @4, 3 Cook far/7 @8"], designed=True),
    Battle("Roadblock", PRISON[1], NORMAL, [          # shields: wait for the blow, or shoot low
        "2 Rioter ahead/8, 1 Alpha far/1 @10",
        "2 Rioter left/8, 2 Constable right/8 @4",
        "4 Cleaner ahead/6, 2 Alpha far/6 @6, 3 Stray far/3 @12",
        "2 Rioter far/9, 2 Cook left/8 @6, 4 Runner right/4 @14"], rides=((3, 2),)),
    Battle("The infection", STATION[3], EASY, [       # they die twice
        "2 Host ahead/8, 3 Creeper farleft/4 @8",
        "3 Host left/6, 4 Hound farright/3 @10",
        "6 Creeper ahead/2.5, 2 Soldier far/8 @6",
        "4 Host ahead/5, 4 Creeper left/4 @8"], bonus=2, goal="kill 12 Creeper"),
    Battle("The late show", CORNER[1], HARD, [], boss="Queen2024", boss_text="0;0;0;2", designed=True, weather=FIREWORK,
           calls=("3 Commuter marquee/2.5", "4 Hound far/1 | 3 Hauler marquee/1.5")),

    Battle("On leather wings", BRIDGE[3], EASY, [     # look up
        "2 Vampire ahead/5, 3 Drifter ahead/5 @8",
        "3 Vampire left/4, 1 Bat right/1 @10",
        "3 Linebacker ahead/6, 2 Bat left/6 @5",
        "3 Vampire right/4, 3 Vampire left/4 @2, 2 Bat ahead/8 @8"], designed=True),
    Battle("Deer season", CORNER[3], NORMAL, [        # some charge, some roll
        "1 Deer ahead/1, 2 Hedgehog left/8 @8",
        "2 Hedgehog ahead/8, 4 Runner far/4 @6",
        "2 Deer far/9, 3 Hedgehog right/7 @5",
        "3 Deer ahead/8, 5 Hound far/3 @6"], rule="ACCELERATED_BULLETS", weather=LEAVES),
    Battle("Gas leak", STATION[2], NORMAL, [          # let them burst among the others
        "2 Torch ahead/9, 4 Drifter ahead/5 @2",
        "2 Gasman far/8, 6 Commuter ahead/2.5 @4",
        "3 Torch left/7, 3 Guard ahead/8 @4",
        "3 Gasman ahead/7, 6 Shopper right/3 @4, 2 Torch far/8 @8"], obstacles="fuel fuel nitrogen", rides=((2, 1), (4, 3))),
    Battle("Code black", HOSPITAL[2], HARD, [         # interns turn into something worse
        "3 Intern ahead/6, 1 Surgeon left/1 @8",
        "2 Surgeon ahead/8, 4 Patient right/5 @5",
        "4 Intern left/5, 2 Nurse right/7 @4, 2 Surgeon far/8 @8",
        "3 Surgeon ahead/6, 4 Intern far/4 @6, 4 Hound far/3 @18"], rides=((3, 1),)),
    Battle("The riot chief", PRISON[1], HARD, [
        "2 Runner right/8 @6"], boss="Chief2023", designed=True, weather=RAIN,
        calls=("1 Constable left/1, 1 Constable right/1 @1 | 2 Runner fence/2",)),
    Battle("Chemistry", CORNER[2], EASY, [            # shoot the flask, not the man
        "1 Chemist ahead/1, 4 Drifter ahead/4 @5",
        "2 Professor ahead/8, 4 Runner left/4 @5",
        "1 Chemist far/1, 4 Linebacker ahead/7 @5",
        "1 Chemist far/1, 1 Professor right/1 @8, 6 Commuter left/4 @8, 1 Chemist ahead/1 @14"], rides=((3, 3),)),
    Battle("Under the wires", BRIDGE[2], NORMAL, [    # the way over your head
        "2 Lurker left/6, 3 Tramp ahead/5 @4",
        "3 Lurker right/5, 3 Cook far/7 @5",
        "2 Lurker left/5, 2 Lurker right/5 @2, 3 Salesman ahead/6 @6",
        "4 Lurker left/4, 4 Hound far/3 @8, 3 Guard ahead/8 @5"], weather=AURORA),
    Battle("The scream", HOSPITAL[3], NORMAL, [       # silence them before the rest hears
        "1 Screamer far/1, 4 Drifter ahead/4 @4",
        "2 Screamer ahead/9, 6 Commuter left/3 @4",
        "2 Screamer left/9, 4 Stray far/3 @6, 3 Hauler right/7 @8",
        "3 Screamer far/7, 6 Beggar farleft/3 @6 flees"], weather=SNOW, goal="let 2 escape"),
    Battle("Eight legs", STATION[1], EASY, [          # small, and never straight ahead
        "1 Spider ahead/1, 3 Beetle far/5 @6",
        "4 Beetle wall/3, 2 Spider left/7 @5",
        "2 Spider rafters/6, 3 Cleaner ahead/7 @5",
        "5 Beetle wall/3, 3 Spider ahead/6 @5"], designed=True),
    Battle("The troll", CORNER[3], HARD, [
        "3 Runner left/4, 3 Runner right/4 @3",
        "3 Drifter left/4, 3 Drifter right/4 @3",
        "3 Hound left/4, 3 Hound right/4 @3"], boss="Troll", rule="PLEASURE_FROM_PAIN"),

    Battle("Wet floor", PRISON[3], EASY, [            # one of them bursts
        "2 Lasher ahead/7, 2 Popper far/7 @8",
        "4 Popper far/4, 2 Soldier ahead/9 @4",
        "3 Lasher left/5, 3 Lasher right/5 @4, 2 Popper far/6 @12",
        "5 Popper ahead/3, 3 Lasher left/5 @6, 3 Guard far/7 @5"], rest=3, rides=((3, 2),)),
    Battle("High water", BRIDGE[1], NORMAL, [         # shoot them while they are out of it
        "2 Piranha ahead/6, 1 Crocodile far/1 @10",
        "3 Piranha left/5, 3 Runner far/5 @6",
        "2 Crocodile ahead/9, 3 Piranha right/5 @5",
        "3 Crocodile far/9, 2 Piranha ahead/6 @6"], weather=RAIN, rule="THE_CURSED_BOND"),
    Battle("Force field", HOSPITAL[1], HARD, [        # break the field, and at once go on
        "2 Warden ahead/8, 3 Intern far/5 @6",
        "1 Changeling far/1, 3 Warden left/6 @8",
        "4 Warden ahead/6, 4 Hound far/3 @8",
        "2 Changeling far/12, 3 Warden ahead/6 @4"], rides=((3, 2),)),
    Battle("Hot coals", STATION[2], EASY, [           # never let them breathe
        "1 Stoker far/1, 2 Bullfrog ahead/6 @5",
        "3 Bullfrog left/4, 4 Cook ahead/6 @5",
        "2 Stoker ahead/12, 4 Beggar container/4 @5",
        "2 Stoker far/10, 4 Bullfrog right/4 @5, 3 Guard ahead/7 @6"], bonus=2, obstacles="nitrogen fuel nitrogen"),
    Battle("Old salt", BRIDGE[2], HARD, [
        "2 Drifter left/10, 2 Drifter right/10 @5"], boss="Sailor2022", designed=True,
        calls=("2 Piranha left/2, 2 Piranha right/2 @1 | 3 Drifter left/1, 3 Drifter right/1 @1",)),
    Battle("Bad seeds", CORNER[1], NORMAL, [          # their eyes are the weak spots
        "2 Twinbud ahead/7, 1 Thornback far/1 @8",
        "3 Twinbud left/6, 3 Creeper far/4 @5",
        "1 Thornback ahead/1, 3 Twinbud right/8 @8",
        "1 Thornback far/1, 4 Twinbud ahead/7 @8"], weather=FIREFLIES, rides=((3, 2),)),
    Battle("The old chief", PRISON[2], HARD, [
        "2 Bouncer left/12, 2 Constable right/12 @6"], boss="Chief"),
    Battle("What crawls", HOSPITAL[2], EASY, [        # fast or slow, but always low
        "3 Leech far/5, 1 Snail ahead/1 @6",
        "2 Snail ahead/8, 4 Beetle left/4 @5",
        "5 Leech far/3, 3 Cleaner ahead/7 @5",
        "3 Snail left/6, 4 Leech right/4 @5, 3 Spider far/6 @8"], designed=True, eggs="3 Leech, 2 Beetle"),
    Battle("Sports day", STATION[3], NORMAL, [        # heavy men with a run-up
        "2 Tackler far/6, 1 Boomer ahead/1 @7",
        "3 Tackler left/6, 3 Linebacker right/6 @3",
        "3 Boomer far/6, 4 Tackler ahead/4 @3, 4 Runner left/4 @8"], rule="OVER_NURTURED", rides=((3, 2),)),
    Battle("The Ripper", HOSPITAL[3], HARD, [
        "2 Twinbud left/12, 2 Twinbud right/12 @6"], boss="Ripper"),

    Battle("Murder of crows", BRIDGE[1], NORMAL, [    # wait until one dives
        "2 Raven left/6, 3 Drifter ahead/5 @5",
        "3 Raven right/5, 3 Hauler ahead/7 @5",
        "3 Vampire ahead/4, 3 Raven left/5 @6, 2 Navvy container/9 @5",
        "5 Raven right/4, 3 Cook ahead/6 @5, 2 Bat left/8 @12"], weather=SNOW, designed=True),
    Battle("Under the rails", STATION[1], NORMAL, [   # they come from below
        "1 Worm ahead/1, 3 Scarab far/5 @6",
        "4 Scarab ahead/4, 3 Driller roof/7 @5",
        "2 Worm ahead/9, 4 Creeper far/4 @5",
        "2 Worm far/9, 5 Scarab ahead/4 @5, 2 Soldier left/9 @8"], designed=True),
    Battle("The hive", CORNER[2], HARD, [], boss="Queen"),
    Battle("Firing line", PRISON[3], NORMAL, [        # they shoot back
        "2 Gunner far/9, 4 Drifter ahead/4 @4",
        "1 Crusher far/1, 4 Runner left/4 @8",
        "2 Gunner far/9, 3 Rioter ahead/8 @6",
        "1 Crusher ahead/1, 2 Gunner far/9 @8, 3 Alpha far/6 @22"], weather=ASH, rule="INTOXICATED", rides=((3, 1),)),
    Battle("Three throats", STATION[2], HARD, [], boss="Hydra"),
    Battle("The choir", STATION[1], NORMAL, [        # they sing the others to you
        "1 Singer far/1, 2 Widow rafters/7 @6",
        "2 Singer ahead/9, 4 Patient left/5 @4",
        "3 Widow right/6, 2 Screamer far/8 @5, 3 Intern ahead/5 @8",
        "3 Singer far/7, 3 Widow ahead/6 @5, 3 Constable train/7 @8"], designed=True, weather=AURORA),
    Battle("Gold rush", CORNER[1], EASY, [            # the strongest of their kind
        "1 Vaulter ahead/1, 1 Stag far/1 @8",
        "2 Vaulter left/8, 4 Hound far/3 @5",
        "1 Stag ahead/1, 3 Leaper right/6 @8",
        "3 Vaulter ahead/8, 1 Stag far/1 @8"], bonus=2, weather=FIREWORK),
    Battle("The last boat", BRIDGE[3], HARD, [], boss="Sailor"),
    Battle("The whole town", PRISON[2], HELL, [       # everybody once more
        "8 Drifter ahead/2.5, 6 Runner booth/3 @6",
        "4 Hauler left/5, 4 Cook right/5 @4, 4 Hound far/3 @12",
        "2 Stoker far/9, 3 Warden ahead/5 @4, 4 Vampire left/4 @8",
        "1 Crusher far/1, 2 Gunner left/8 @6, 2 Soldier right/9 @8, 2 Screamer ahead/8 @12"], weather=RAIN),
    Battle("The last garden", CORNER[3], HELL, [
        "2 Twinbud left/10, 2 Thornback right/16 @6"], boss="Ripper2023", boss_text="-1;3;1", designed=True, weather=ASH,
        calls=("2 Twinbud left/2, 1 Thornback right/1 @2 | 4 Creeper far/1",)),
]
