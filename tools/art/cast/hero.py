"""The hero: bare heads that the closet dresses, and the man of the first days in his coat."""
from kit.catalogue import person
from kit.figure.looks import DARK

FIRST_DAYS = dict(outfit="coat", open=0.70, tired=True, stubble=0.45, smile=0.15, stern=-0.35)

PALE_MAN = person("hero_m_pale", hair="#6b3d26", style="quiff")
DARK_MAN = person("hero_m_dark", skin=DARK, hair="#211612", style="fade", iris="#3a2014", nose=1.08)
person("hero_f_pale", sex="f", hair="#6b3a26", style="bob", iris="#4d6a4a")
person("hero_f_dark", sex="f", skin=DARK, hair="#261915", style="curls", iris="#3a2014")
person("hero_coat_pale", PALE_MAN, style="messy", **FIRST_DAYS)
person("hero_coat_dark", DARK_MAN, style="twists", **FIRST_DAYS)
