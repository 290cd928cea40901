"""The cooks of C Wing, who wear the colour of their soup."""
from kit.catalogue import person
from kit.figure.looks import DARK

SOUP = dict(outfit="prison", colors=dict(top="#5f7f86"))

person(
    "gristle",
    tone="#dba585",
    hair="#2a1c16",
    beard="#2a1c16",
    style="receding",
    bulk=0.03,
    belly=0.04,
    height=1.08,
    stern=0.7,
    smile=0,
    **SOUP
)
person("crouton", tone="#ebbb9e", hair="#c9923e", style="quiff", bulk=-0.003, height=0.88, stern=0.6, smile=0, **SOUP)
person("stock", skin=DARK, tone="#8a573d", hair="#171110", style="afro", bulk=0.008, height=1.01, moustache=(1.0, 1.0), smile=0, **SOUP)
