"""Makes sounds from recipes."""


def jobs(folder):
    return []
