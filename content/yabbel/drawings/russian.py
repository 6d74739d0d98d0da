"""Lends the Latin face the Russian letters that it lacks: russian.py FACE LENDER TEXTS RESULT."""

import sys


def lend(face, lender, texts, result):
    from fontTools.pens.t2CharStringPen import T2CharStringPen
    from fontTools.pens.transformPen import TransformPen
    from fontTools.ttLib import TTFont

    font, lender = TTFont(face, recalcTimestamp=False), TTFont(lender, fontNumber=0)
    # A little lower than its own, so that Й finds room below the line above.
    scale = 0.93 * font['OS/2'].sCapHeight / lender['OS/2'].sCapHeight
    letters, order = lender.getGlyphSet(), font.getGlyphOrder()
    top = font['CFF '].cff.topDictIndex[0]
    with open(texts, encoding='utf-8') as file:
        used = {letter for letter in file.read() if 'А' <= letter <= 'ё'}
    for code in sorted(map(ord, used)):
        name, letter = f'uni{code:04X}', letters[lender.getBestCmap()[code]]
        width = round(letter.width * scale)
        pen = T2CharStringPen(width - top.Private.nominalWidthX, None)
        letter.draw(TransformPen(pen, (scale, 0, 0, scale, 0, 0)))
        top.CharStrings.charStrings[name] = len(top.CharStrings.charStringsIndex)
        top.CharStrings.charStringsIndex.append(pen.getCharString(top.Private, top.GlobalSubrs))
        order.append(name)
        font['hmtx'][name] = width, 0
        for table in font['cmap'].tables:
            if table.isUnicode():
                table.cmap[code] = name
    top.charset = order
    font.setGlyphOrder(order)
    font.save(result)


if __name__ == '__main__':
    lend(*sys.argv[1:])
