"""The bursts of every game that has none of its own."""

from draw.bursts import effects_sheet


def files():
    return effects_sheet()
