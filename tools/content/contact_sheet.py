"""Draws every picture of the rooms into one, to be looked at after a change."""


def draw(rooms, target):
    pass
