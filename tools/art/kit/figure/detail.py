"""How finely the figure in hand is meshed."""

DETAIL = {"light": False}


def fine(full, light):
    """The first for the full file, the second for its light twin."""
    return light if DETAIL["light"] else full
