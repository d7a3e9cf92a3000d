"""The parameters that make the game easy or hard, fast or slow. The strength of the kinds is in kinds.py. After a
change, run art/tables.py and measure again."""

ATTACKS_BEFORE_SPECIAL = 3

# For each rarity: the value of an army relative to a common one, and how often an army is drawn.
WORTH = {2: 1, 3: 1.2, 4: 1.5, 5: 2, 6: 3}
WEIGHT = {2: 100, 3: 80, 4: 55, 5: 35, 6: 20}
WEIGHT_AMONG_THREE = {2: 100, 3: 90, 4: 75, 5: 55, 6: 35}

# Two armies deal and survive twice as much damage as one, so merging is only worthwhile above 2.
GROWTH_BY_MERGE = 2.25
LAST_LEVEL_IN_PLAY = 14
GROWTH_BEYOND_PLAY = 1.01
LOOKS = {1: "plain", 3: "silver", 7: "gold"}  # By the first army level. Most players have them at game levels 5 and 60.

# The game level from which armies of level 1, 2, ... can be merged, a little before most players have two of them.
MERGE_STAGES = (1, 2, 4, 8, 15, 28, 50, 85, 130, 200, 280, 380, 500)
STAGES_APART_BEYOND_PLAY = 50

# The game level from which packs contain cards of level 1, 2, ... After each step, some older armies can no longer be
# merged. One more step would fill board and bag with them.
CARD_STAGES = (1, 25, 70, 140, 250, 370)
FIRST_PRICE, PRICE_PER_LEVEL = 100, 5
DRAWS_IN_CYCLE = 5  # The last draw gives three cards.
PACKS_FOR_VICTORY = (2.4, 3.3)  # At the first and the last of ten levels.
PACKS_FOR_EVENT = 4
IDLE_PACKS_AN_HOUR = 6
FIRST_GOLD = 300

GEMS_FOR_FIFTH_LEVEL = 100
GIFT_ABOVE_CARDS = 2  # How many levels the gift of each tenth level is above the packs' armies.
SUPER_PACK_LEVEL = 5
EXCHANGE = {"Handful": (40, 400), "Bucket": (200, 2200), "Treasure": (600, 7500)}  # Gems and gold.
ADVERT = (20, 5, 60)  # Gems, adverts per day, seconds between adverts.
SPAWN = (109004, 5, 3)  # Army, seconds per charge, maximum number of charges.

OPEN_CELLS = 6
LAST_CELL_OPENS = 150

# The enemies' strength relative to the player's, by game level, interpolated between the entries. The first levels are
# easy, because new players buy little and make mistakes.
PRESSURE = {1: 0.42, 2: 0.16, 5: 0.28, 10: 0.54, 30: 0.68, 60: 0.73, 200: 0.78, 500: 0.72}
# An additional factor by the level's last digit: two waves, with an easier level after each.
RHYTHM = (1, 0.88, 0.92, 0.95, 0.98, 1, 1, 0.82, 0.92, 0.97)
STRENGTH_BEYOND_TABLE = {500: 1, 600: 1.5, 1000: 3.8, 2000: 10, 10000: 70, 100000: 900}


def enemies_at(level):
    return 5 + 4.2 * level ** 0.8
