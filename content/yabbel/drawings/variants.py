"""Phones name Chinese and Portuguese with or without their variant, and both get the same words."""

from pathlib import Path


def files():
    texts = Path(__file__).parent.parent / 'lang'
    return {f'lang/{code}': (texts / same).read_text(encoding='utf-8') for code, same in {'zh': 'zh-Hans', 'pt': 'pt-BR'}.items()}
