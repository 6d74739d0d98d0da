"""The flags of the language boxes."""

from draw.flags import FLAGS, flag


def files():
    return {f'flags/{name}Flag.png': flag(name) for name in FLAGS}
