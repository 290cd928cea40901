"""The hero: bare heads that the closet dresses, and the man of the first days in his coat."""
from kit.catalogue import person
from kit.figure.head import DARK, PALE

TIRED = dict(open=0.66, tired=1, smile=0.15, browy=0.001, angry=-0.35)

M_PALE = person("hero_m_pale", sex="m", skin=PALE, hair="#5b3520", style="quiff", iris="#4a2d1c")
M_DARK = person("hero_m_dark", sex="m", skin=DARK, hair="#17100d", style="fade", iris="#3a2014")
person("hero_f_pale", sex="f", skin=PALE, hair="#6b3a26", style="bob", iris="#4d6a4a")
person("hero_f_dark", sex="f", skin=DARK, hair="#1c1310", style="curls", iris="#3a2014")
person("hero_coat_pale", M_PALE, style="messy", stubble=0.5, outfit="coat", **TIRED)
person("hero_coat_dark", M_DARK, style="messy", stubble=0.5, outfit="coat", **TIRED)
