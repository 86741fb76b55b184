"""Writes the bundles with the looks of the season pass's seasons. Which there are says ../Config/pass_skins.py."""
import sys

sys.dont_write_bytecode = True
sys.path += ["../Config", "../Prefabs/Zombies"]
import pass_skins
import season_art
from written import write

for season, *_ in pass_skins.SEASON_PASS:
    for name, atlas in season_art.atlases(season).items():
        write(f"Bundles/{season}.qvobj/{name}.atlas", atlas)
