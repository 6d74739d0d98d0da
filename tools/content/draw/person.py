"""The jointed person of the cut-paper scenes. He faces right and is about 105 high, with his root between his feet.

    guest = Person(shirt='#C9502F', hair=part('hairBun', '#DAD5D0'), clothes=part('scarf', '#2F6F73'), size=1.6)
    guest.stand('standing')
    guest.walk('walk', speed=90)  # units a second in the game: at that speed his feet don't slide
    guest.act('wave', {0: Pose(), 0.3: Pose(right_arm=(150, 20), mouth='grin'), 0.9: Pose()})
    return guest.files('skeleton/guest')  # or guest.still('wave', 0.3) for a drawing

Bones, each with a slot of its name: torso, head, leftEye, rightEye, and left… and right… UpperArm, LowerArm, Hand,
UpperLeg, LowerLeg, Foot. His right side is the near one. Further slots: hair, hat, beard, brows, mouth, clothes, back,
shadow. What he holds is added with `lay('glass', 'rightHand', drawing)`. The parts are those of person.svg.
"""

import math
from dataclasses import dataclass, fields, replace
from pathlib import Path

from .basics import group
from .puppet import Puppet, bend, footfall, groups_of, shaded

INK = '#33263B'
WHITE = '#FFF'
PARTS = groups_of(Path(__file__).with_suffix('.svg').read_text())
HIP, THIGH, SHIN, ANKLE = 42, 20, 17.6, 4.5
UPPER_ARM, LOWER_ARM = 14.5, 12
SHOULDERS = {'left': (6, 25), 'right': (-5.4, 25)}
HIPS = {'left': 4, 'right': -4}
BROWS = {
    'calm': (-20, -20.4),
    'worried': (-19.4, -21.6),
    'angry': (-21.4, -19),
    'raised': (-21.6, -22.2),
}  # outer, inner end
MOUTHS = ('smile', 'grin', 'gasp', 'frown')


def part(name, colour=WHITE):
    """A part in a colour. White ones can be tinted by the game. Parts are joined with +."""
    return f'<g color="{colour}">{PARTS[name]}</g>'


@dataclass(frozen=True)
class Pose:
    """Angles are degrees, forward is positive."""

    hips: tuple = (0, 0)  # moved from where they are when he stands; the knees bend to keep the feet in place
    lean: float = 0
    nod: float = 0
    right_arm: tuple = (-8, 7)  # shoulder, elbow; see reach()
    left_arm: tuple = (8, 12)
    right_foot: tuple = (-6.5, 0, 0)  # x, height above the ground, toes up
    left_foot: tuple = (7, 0, 0)
    shift: tuple = (0, 0)  # of the whole man, feet and all
    tumble: float = 0  # of the whole man, around his feet
    eyes: float = 1  # how far open
    glance: float = 0  # -1 back to 1 forward
    mouth: str = ''  # of MOUTHS; '' for his own
    brows: str = ''  # of BROWS
    front: bool = False  # he looks at the viewer

    def but(self, **changes):
        return replace(self, **changes)


def reach(side, x, y):
    """The arm of a Pose whose wrist is at x, y of the torso (from the hips, y up)."""
    return bend((x - SHOULDERS[side][0], y - SHOULDERS[side][1]), UPPER_ARM, LOWER_ARM, forward=False)


def blend(first, second, share):
    def one(a, b):
        if isinstance(a, tuple):
            return tuple(map(one, a, b))
        return (a if share < 0.5 else b) if isinstance(a, (str, bool)) else a + (b - a) * share

    return Pose(*(one(getattr(first, field.name), getattr(second, field.name)) for field in fields(Pose)))


def eased(poses):
    """{time: Pose} as a function of the time, easing from each to the next."""
    times = sorted(poses)

    def pose_at(time):
        for start, end in zip(times, times[1:]):
            if start <= time < end:
                return blend(poses[start], poses[end], (1 - math.cos(math.pi * (time - start) / (end - start))) / 2)
        return poses[times[0] if time < times[0] else times[-1]]

    return pose_at


def alive(pose, time, period=3.0, blinks=True):
    """The pose with a breath, and a blink in each period."""
    breath = (1 - math.cos(2 * math.pi * time / period)) / 2
    shut = blinks and 0.7 * period <= time % period < 0.7 * period + 0.13
    return pose.but(
        hips=(pose.hips[0], pose.hips[1] - 0.35 * breath),
        lean=pose.lean + 0.8 * breath,
        nod=pose.nod - 1.5 * breath,
        right_arm=(pose.right_arm[0] + 1.5 * breath, pose.right_arm[1] + 2 * breath),
        eyes=0.12 if shut else pose.eyes,
    )


def walking(phase, distance, pose=Pose(), bounce=1, swing=1):
    """The pose at a phase (0 to 1) of two steps that cover `distance`. Long ones become a run."""
    runs = distance > 70
    down = min(0.6, 42 / distance)
    stride = distance * down
    feet = {}
    for side, own in (('right', phase % 1), ('left', (phase + 0.5) % 1)):
        x, y = footfall(own, stride, 13 if runs else 2 + stride * 0.1, down)
        # He lands on the heel and leaves from the toes.
        roll = (
            14 * max(0, 1 - own / 0.12) - 28 * max(0, (own / down - 0.7) / 0.3)
            if own < down
            else -28 + 42 * ((own - down) / (1 - down)) ** 2
        ) * min(1, stride / 30)
        feet[f'{side}_foot'] = (x + HIPS[side] * 0.8, y + 10 * max(0, -math.sin(math.radians(roll))), roll)
    low = THIGH + SHIN - math.sqrt((THIGH + SHIN) ** 2 - (stride / 2) ** 2)
    middle = math.cos(4 * math.pi * (phase - down / 2))  # 1 while a leg is under him
    height = -3.5 - 2.5 * middle * bounce if runs else -low * (0.36 - 0.36 * middle) * bounce
    arm = -math.cos(2 * math.pi * phase) * swing * min(48, stride * (1.2 if runs else 0.8))
    elbow = 75 if runs else 14

    def swung(own, by):
        return (by, elbow + max(0, by) * 0.6) if own in (Pose.right_arm, Pose.left_arm) else own

    return pose.but(
        hips=(pose.hips[0], pose.hips[1] + height),
        lean=pose.lean + (11 if runs else 2),
        nod=pose.nod - (7 if runs else 1) + middle,
        right_arm=swung(pose.right_arm, arm),
        left_arm=swung(pose.left_arm, -arm),
        **feet,
    )


def brows(kind, colour, shift=0):
    outer, inner = BROWS[kind]
    return (
        f'<path transform="translate({shift} 0)" d="M.2 {outer}L3.8 {inner}M8.8 {inner}L12 {outer}" fill="none"'
        f' stroke="{colour}" stroke-width=".9" stroke-linecap="round" opacity=".75"/>'
    )


class Person(Puppet):
    """`hair`, `hat`, `beard` (on the head), `clothes` and `back` (on the torso) are drawings, mostly of part(). With
    `white`, hair, torso, arms and legs are white for the game to tint. With `turns` he can look at the viewer."""

    FRONT_SHIFT = -5.4  # of the face, when he looks at the viewer

    def __init__(
        self,
        skin='#F0B98D',
        shirt='#4F86B0',
        trousers='#3D3550',
        shoes='#4A2F2C',
        sleeves=None,
        hair=None,
        hat='',
        beard='',
        clothes='',
        back='',
        mouth='smile',
        mood='calm',
        size=1,
        white=False,
        turns=False,
        shadow=True,
        seat=None,
    ):
        """`seat` is a function that gets the figure, lays what he sits on, and calls the function that it also gets,
        with the bone to sit on, where his own parts belong."""
        super().__init__(size)
        if white:
            shirt = trousers = sleeves = WHITE
        hair = part('hairShort', WHITE if white else '#6B4630') if hair is None else hair
        self.mouth, self.mood, self.turns = mouth, mood, turns
        self.has_shadow = shadow and not seat

        def far(side, colour):
            return shaded(colour) if side == 'left' else colour

        def arm(side):
            self.limb(f'{side}UpperArm', 'torso', part('upperArm', far(side, sleeves or shirt)), *SHOULDERS[side])
            self.joint(f'{side}LowerArm', f'{side}UpperArm', 0, -UPPER_ARM)
            self.limb(f'{side}Hand', f'{side}LowerArm', part('hand', far(side, skin)), 0, -LOWER_ARM)
            self.lay(f'{side}LowerArm', f'{side}LowerArm', part('lowerArm', far(side, sleeves or shirt)))

        def leg(side):
            self.limb(f'{side}UpperLeg', 'hips', part('upperLeg', far(side, trousers)), HIPS[side], 0)
            self.joint(f'{side}LowerLeg', f'{side}UpperLeg', 0, -THIGH)
            self.limb(f'{side}Foot', f'{side}LowerLeg', part('foot', far(side, shoes)), 0, -SHIN)
            self.lay(f'{side}LowerLeg', f'{side}LowerLeg', part('lowerLeg', far(side, trousers)))

        def lay_if(name, bone, drawing):
            if drawing:
                self.lay(name, bone, drawing)

        def assemble(parent):
            self.joint('body', parent)
            self.joint('hips', 'body', 0, HIP)
            self.joint('torso', 'hips')
            arm('left')
            lay_if('back', 'torso', back)
            if not seat:  # a rider's far leg is behind his horse
                leg('left')
            leg('right')
            self.lay('torso', 'torso', part('torso', shirt))
            lay_if('clothes', 'torso', clothes)
            self.limb(
                'head',
                'torso',
                {'side': part('head', skin), **({'front': part('headFront', skin)} if turns else {})},
                0.6,
                31,
            )
            self.joint('face', 'head')
            lay_if('beard', 'face', beard)
            self.limb('rightEye', 'face', part('eye'), 2.2, 16)
            self.limb('leftEye', 'face', part('eye'), 10.2, 16)
            self.lay('brows', 'face', {kind: brows(kind, INK) for kind in BROWS}, shown=mood)
            self.lay(
                'mouth', 'face', {kind: group(part(kind), 5, -5 if beard else -6.2) for kind in MOUTHS}, shown=mouth
            )
            lay_if('hair', 'head', hair)
            lay_if('hat', 'head', hat)
            arm('right')

        if self.has_shadow:
            self.limb('shadow', 'root', f'<ellipse cx="2" rx="17" ry="2.6" fill="{INK}" opacity=".12"/>')
        seat(self, assemble) if seat else assemble('root')
        self.sides = ('right',) if seat else ('left', 'right')

    def frame(self, pose):
        """The tracks of a pose, for film()."""
        frame = {
            'body': {'position': pose.shift, 'rotation': -pose.tumble},
            'hips': {'position': pose.hips},
            'torso': {'rotation': -pose.lean},
            'head': {'rotation': -pose.nod},
            'brows': {'picture': pose.brows or self.mood},
            'mouth': {'picture': pose.mouth or self.mouth},
        }
        if self.has_shadow:
            frame['shadow'] = {
                'position': (pose.shift[0] + pose.hips[0] + 45 * math.sin(math.radians(pose.tumble)), 0),
                'scale': (1 + 2 * abs(math.sin(math.radians(pose.tumble))), 1),
            }
        if self.turns:
            frame['head']['picture'] = 'front' if pose.front else 'side'
            frame['face'] = {'position': (self.FRONT_SHIFT if pose.front else 0, 0)}
        for side in ('left', 'right'):
            shoulder, elbow = getattr(pose, f'{side}_arm')
            frame[f'{side}UpperArm'], frame[f'{side}LowerArm'] = {'rotation': shoulder}, {'rotation': elbow}
            frame[f'{side}Eye'] = {'scale': (1, pose.eyes), 'position': (pose.glance * 1.2, 0)}
        for side in self.sides:
            x, y, toes = getattr(pose, f'{side}_foot')
            hip, knee = bend((x - HIPS[side] - pose.hips[0], y + ANKLE - HIP - pose.hips[1]), THIGH, SHIN)
            frame[f'{side}UpperLeg'], frame[f'{side}LowerLeg'] = {'rotation': hip}, {'rotation': knee}
            frame[f'{side}Foot'] = {'rotation': toes - hip - knee}
        return frame

    def perform(self, animation, seconds, pose_at, rate=24):
        """An animation from a function of the time that returns a Pose."""
        self.film(animation, seconds, lambda time: self.frame(pose_at(time)), rate)

    def act(self, animation, poses):
        """An animation through {time: Pose}."""
        self.perform(animation, max(poses), eased(poses))

    def stand(self, animation, pose=Pose(), period=3.0, blinks=True):
        self.perform(animation, period, lambda time: alive(pose, time, period, blinks), rate=15)

    def walk(self, animation, speed, period=1.0, pose=Pose(), bounce=1, swing=1):
        """Two steps in `period` seconds. They look best when speed × period ÷ size is 35 to 60; from 70 on he runs.
        Arms that `pose` places don't swing."""
        self.perform(
            animation,
            period,
            lambda time: walking(time / period, speed * period / self.size, pose, bounce, swing),
            rate=24 / period,
        )
