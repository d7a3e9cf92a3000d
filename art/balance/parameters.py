"""The parameters for the difficulty and the speed of the game. The strength of the kinds is in kinds.py. After a
change, run art/tables.py and measure the balance again (bench/README.md)."""

ATTACKS_BEFORE_SPECIAL = 3

# By rarity: the value of an army relative to a common one, and the weights with which armies are drawn.
WORTH = {2: 1, 3: 1.2, 4: 1.5, 5: 2, 6: 3}
WEIGHT = {2: 100, 3: 80, 4: 55, 5: 35, 6: 20}
WEIGHT_AMONG_THREE = {2: 100, 3: 90, 4: 75, 5: 55, 6: 35}

# The strength of an army relative to one of the two that were merged. Merging is only worthwhile if this is above 2.
GROWTH_BY_MERGE = 2.25
LAST_LEVEL_IN_PLAY = 14
GROWTH_BEYOND_PLAY = 1.01
# By the first army level. Most players have silver armies from game level 5, and gold ones from level 60.
LOOKS = {1: "plain", 3: "silver", 7: "gold"}

# The game level from which armies of level 1, 2, ... can be merged, a little before most players have two of them.
MERGE_STAGES = (1, 2, 4, 8, 15, 28, 50, 85, 130, 200, 280, 380, 500)
STAGES_APART_BEYOND_PLAY = 50

# The game level from which packs contain cards of level 1, 2, ... After each step, some armies from earlier packs can
# no longer be merged. With more steps, these armies would fill the board and the bag.
CARD_STAGES = (1, 25, 70, 140, 250, 370)
FIRST_PRICE, PRICE_PER_LEVEL = 100, 5
DRAWS_IN_CYCLE = 5  # The last draw of a cycle contains three cards.
# The reward for a victory, in packs: for levels that end in 1 and in 9, and for levels that end in 0.
PACKS_FOR_VICTORY = (2.4, 3.3)
PACKS_FOR_EVENT = 4
IDLE_PACKS_AN_HOUR = 6
FIRST_GOLD = 300

GEMS_FOR_FIFTH_LEVEL = 100
GIFT_ABOVE_CARDS = 2  # The reward of every tenth level is an army this many levels above those in packs.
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
