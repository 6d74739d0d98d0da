"""The inked picture book: reads this room's SVGs, with their short forms (see ../README.md)."""

import copy
import functools
import math
import re
from xml.etree import ElementTree
from xml.etree.ElementTree import Element

from draw import inner, load

INK = '#33203f'
DEFS = inner(load('parts/look'))


@functools.cache
def read(name):
    """drawings/NAME.svg with everything that it uses, in plain SVG."""
    root = ElementTree.fromstring(load(name).replace('xmlns="http://www.w3.org/2000/svg"', '', 1))
    prefix = name.rsplit('/', 1)[-1]
    expand(root, (f'{prefix}-{number}' for number in range(10_000)))
    return root


def markup(*elements):
    return ''.join(ElementTree.tostring(element, encoding='unicode').strip() for element in elements)


def part(href):
    """'props.svg#eye' or 'places/pond.svg', from parts/."""
    file, _, name = href.partition('#')
    root = read('parts/' + file.removesuffix('.svg'))
    found = root.find(f'.//*[@id="{name}"]') if name else root
    if found is None:
        raise ValueError(f'parts/{file} has nothing with the id {name}')
    return copy.deepcopy([found] if name else list(found))


def drawn(href):
    return markup(*part(href))


def classes(element):
    return element.get('class', '').split()


def expand(parent, ids):
    for index, element in enumerate(parent):
        expand(element, ids)
        if element.tag == 'use' and not element.get('href').startswith('#'):
            parent[index] = included(element)
        elif element.tag in ('path', 'circle', 'ellipse', 'rect') and (len(element) or 'data-dip' in element.attrib):
            parent[index] = detailed(element, ids)
        elif element.tag == 'g' and 'data-colours' in element.attrib:
            recolour(element, element.attrib.pop('data-colours'))


def included(use):
    group = Element('g', {key: value for key, value in use.items() if key not in ('href', 'x', 'y', 'data-colours')})
    group.set('transform', f'translate({use.get("x", 0)} {use.get("y", 0)}) {use.get("transform", "")}'.strip())
    group.extend(part(use.get('href')))
    return recolour(group, use.get('data-colours', ''))


def recolour(group, pairs):
    swaps = dict(pair.split('=') for pair in pairs.split())
    for element in group.iter():
        element.attrib.update({key: swaps[value] for key, value in element.items() if value in swaps})
    return group


def detailed(shape, ids):
    """A shape with its children clipped inside it, and perhaps its tip dipped in pink, under one shadow and one
    line."""

    def outline(**attributes):
        return Element(
            shape.tag,
            {key: value for key, value in shape.items() if key not in ('class', 'fill', 'data-dip', 'id')} | attributes,
        )

    group, body, clip = (
        Element('g'),
        Element('g', {'class': 'shaded'} if 'solid' in classes(shape) else {}),
        Element('clipPath', id=next(ids)),
    )
    if shape.get('id'):
        group.set('id', shape.get('id'))
    clip.append(outline())
    details = Element('g', {'clip-path': f'url(#{clip.get("id")})'})
    details.extend(shape)
    body.extend([clip, outline(fill=shape.get('fill')), details])
    group.append(body)
    fill = 'none'
    if dip := shape.get('data-dip'):
        x, y = dip.split()
        group.append(Element('radialGradient', id=next(ids), href='#dip', cx=x, cy=y))
        fill = f'url(#{group[-1].get("id")})'
    group.append(outline(fill=fill, **({'class': 'inked'} if {'solid', 'inked'} & set(classes(shape)) else {})))
    return group


def moved(point, transform):
    """Where an SVG transform of translate, scale and rotate takes a point."""
    x, y = point
    for kind, words in reversed(re.findall(r'(\w+)\(([^)]*)\)', transform)):
        values = [float(word) for word in re.findall(r'-?[\d.]+', words)]
        if kind == 'translate':
            x, y = x + values[0], y + sum(values[1:])
        elif kind == 'scale':
            x, y = x * values[0], y * values[-1]
        elif kind == 'rotate':
            pivot = complex(*values[1:])
            turned = pivot + (complex(x, y) - pivot) * math.e ** (1j * math.radians(values[0]))
            x, y = turned.real, turned.imag
        else:
            raise ValueError(f'{kind}() is not followed: use translate, scale and rotate')
    return x, y


def walk(element, transform=''):
    """Each element below this one, with the transforms above it, and with its own too."""
    for child in element:
        own = f'{transform} {child.get("transform", "")}'
        yield child, transform, own
        yield from walk(child, own)
