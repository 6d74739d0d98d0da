/*
 * init() does everything: it draws the band, queues its whole way as one sequence of 2.5 seconds
 * and adds it to the running scene, which must be there.
 */
#include "quorvel/view/effects/MissionEffect.h"

#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

namespace quorvel {

using muvex::VisibleRect;

namespace {

constexpr float HEIGHT = 22;

}  // namespace

bool MissionEffect::init() {
    ScreenObject::init();
    const float width = VisibleRect::getVisibleRect().size.width;
    muvex::primitivehelper::newprimitive()
        ->fillcolor(Block::getColorRGB_4F(BlockColor::Cyan))
        ->drawfillsquare({-width / 2, -HEIGHT / 2, width, HEIGHT})
        ->add(this);

    // With half its height being 11, the band starts fully below the screen.
    setPosition(VisibleRect::bottom() - engine::Vec2(0, 100));
    muvex::actionhelper::newaction()
        ->sequence()
        ->moveto(0.5f, VisibleRect::percent(0.5f, 0.4f))
        ->easesineout()
        ->moveto(1.5f, VisibleRect::percent(0.5f, 0.6f))
        ->easesineout()
        ->moveto(0.5f, VisibleRect::percent(0.5f, 1.3f))
        ->easesinein()
        ->removeself()
        ->end()
        ->run(this);
    running::scene()->addChild(this, 20);
    return true;
}

}  // namespace quorvel
