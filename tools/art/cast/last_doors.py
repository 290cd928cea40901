"""Who is met behind the last doors, and how the others look in the clinic."""
from cast.story import BEA, OTTILIE, SWANN
from kit.catalogue import person
from outfits.uniforms import BALLOONS

GREY_OVERALLS = dict(top="#8a9092", shirt="#6f7678")

person(
    "ottilie_ringless_gown",
    OTTILIE,
    wears=[],
    outfit="coat",
    colors=dict(top="#5f7f9a", shirt="#efe5d3", bottom="#dfe4e8", sash="#f6efe2", hem=0.48),
)
person("ottilie_young", OTTILIE, wears=[], old=False, hair="#4a3226", style="pixie", outfit="dress", colors=dict(top="#d9d0c0"))
person("swann_gown", SWANN, outfit="patient", colors=BALLOONS | dict(shoes="#7a2f2a"))
person("swann_gown_coat", SWANN, outfit="balloons_and_coat", colors=dict(shoes="#7a2f2a"))
person("swann_shirtsleeves", SWANN, outfit="waistcoat", colors=dict(top="#7f8e97", bottom="#76848e", shoes="#7a2f2a"))
person("bea_cleaner", BEA, outfit="overalls", colors=GREY_OVERALLS)

COLIN = person(
    "colin", tone="#e0a98a", hair="#8a6a44", style="side_part", stern=-0.5, ears=1.2, height=0.95, outfit="overalls", colors=GREY_OVERALLS
)
person("clive", COLIN, moustache=(1.0, 1.0), height=1.07, tired=True)
person("harriet", sex="f", tone="#e8b99a", hair="#c9853c", style="pony", iris="#5f7a4a", outfit="dress", colors=dict(top="#3f6a8c"))
person(
    "mrs_yates",
    sex="f",
    tone="#e0a98a",
    hair="#8f7a6a",
    style="curls",
    old=True,
    stern=0.6,
    bulk=0.014,
    height=0.92,
    outfit="apron",
    colors=dict(top="#c2553f"),
)
person(
    "young_driver",
    tone="#dca27e",
    hair="#3a2c26",
    style="short",
    bulk=-0.006,
    height=0.9,
    hat=("police", "#7d8288"),
    outfit="waistcoat",
    colors=dict(top="#4f5558"),
)
person("mrs_zander", sex="f", tone="#c98f6c", hair="#2f221c", style="bun", smile=0.6, outfit="apron", colors=dict(top="#5f8a63"))
person(
    "farmer", tone="#d9987a", hair="#8f8a84", style="short", old=True, belly=0.03, hat=("brimmed", "#5b5a4e", "#3b2b22"), outfit="cardigan"
)
person("hobson", tone="#e3b59b", hair="#ece6dc", style="receding", moustache=(1.2, 1.3), old=True, ears=1.5, outfit="tee")
