"""Animals other than the dog."""
from kit.catalogue import prop
from kit.details import blob, disc, spot, upright_disc
from kit.palette import BEAM, CHARCOAL, COVER, FLOUR, MUSTARD
from kit.sdf import ellipsoid, smin


@prop(ground=False, reach=0.08)
def parrot(model):
    """On the origin as on a perch."""
    blob(model, (0, 0.13, 0), (0.07, 0.12, 0.075), "#3f9a5a", 140)
    for side in (-1, 1):
        blob(model, (side * 0.062, 0.12, -0.02), (0.025, 0.10, 0.055), COVER)
        model.tube([(side * 0.025, 0.04, 0), (side * 0.025, -0.01, 0.01)], 0.007, MUSTARD, 4)
    model.tube([(0, 0.07, -0.04), (0, -0.16, -0.13)], (0.035, 0.012), "#c9483a", 5)
    model.part_node("Head", (0, 0.23, 0))
    blob(model, (0, 0.27, 0.015), (0.058, 0.06, 0.06), "#c9483a", 140)
    model.tube([(0, 0.275, 0.06), (0, 0.265, 0.1), (0, 0.228, 0.108)], (0.024, 0.017, 0.002), BEAM, 6)
    for side in (-1, 1):
        spot(model, (side * 0.039, 0.287, 0.056), 0.015, FLOUR, (side, 0.2, 1), seg=8)
        spot(model, (side * 0.04, 0.287, 0.058), 0.007, CHARCOAL, (side, 0.2, 1), seg=8)


@prop(reach=0.1)
def alley_cat(model):
    """Sits."""
    fur = "#7d8287"
    model.soft(
        lambda P: smin(ellipsoid(P, (0, 0.11, -0.02), (0.09, 0.12, 0.11)), ellipsoid(P, (0, 0.27, 0.04), (0.066, 0.058, 0.06)), 0.06),
        (-0.15, -0.04, -0.18),
        (0.15, 0.38, 0.16),
        0.018,
        300,
        fur,
    )
    model.tube([(0, 0.03, -0.11), (0.12, 0.025, -0.10), (0.17, 0.025, 0.02), (0.12, 0.025, 0.11)], 0.018, fur, 5)
    for s in (-1, 1):
        model.lathe((s * 0.038, 0.305, 0.035), [(0.026, 0), (0, 0.06)], fur, 5, axis=(s * 0.3, 1, 0))
        disc(model, (s * 0.026, 0.28, 0.099), 0.011, "#d8e87a", (s * 0.3, 0, 1), "Light", 8)


@prop(ground=False, reach=0.02)
def eyes_in_the_dark(model):
    for s in (-1, 1):
        model.soft(
            lambda P: ellipsoid(P, (s * 0.045, 0, 0), (0.032, 0.040, 0.008)),
            (s * 0.045 - 0.05, -0.06, -0.03),
            (s * 0.045 + 0.05, 0.06, 0.03),
            0.005,
            90,
            "#f6efe2",
            "Screen",
        )
        upright_disc(model, (s * 0.042, 0.008, 0.009), 0.015, "#0a0f12", "Prop", 10)
