"""The hair and hats of the closet."""

HAIR = dict(
    short="#3b2a24",
    side_part="#6b4a2f",
    buzz="#2a2020",
    curls="#2a1c1c",
    bob="#5a2f26",
    pony="#8f5f35",
    bun="#3a2a2a",
    long="#7a3b2a",
    fade="#17100d",
    quiff="#5b3520",
    messy="#5b3520",
    afro="#1b120f",
    pixie="#231a18",
    slick="#3b2a24",
)

# The colours that each hat is made with.
HATS = dict(
    hard_hat=("#e8b63c",),
    stork=("#f6f2e8", "#e8603c"),
    cap=("#2f7f82",),
    police=("#35505a",),
    helmet=("#ead9bd", "#26383b"),
    beanie=("#7f6a72", "#6d5a62"),
)
