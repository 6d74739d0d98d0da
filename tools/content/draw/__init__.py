"""What the scripts in content/*/drawings share: `from draw import svg, Page, Skeleton, …`."""

from .basics import darker, fitted, group, inner, lighter, load, mix, n, nested, path, polar, size_of, star, svg
from .ink import cut_to_ink, ink_box, pixels
from .letters import bitmap_font, text, text_width
from .page import Page
from .particles import particles
from .person import Person, Pose
from .puppet import Puppet
from .skeleton import Skeleton, smooth, wave
