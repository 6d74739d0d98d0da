#include "yabbel/view/screens/LevelCompleteScreen.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using muvex::labelhelper;

LevelCompleteScreen* LevelCompleteScreen::create(int levelNumber, const engine::ColorRgb& ink, Action onContinue) {
    auto* screen = engine::autoreleased(new LevelCompleteScreen);
    screen->setName("levelComplete");
    const float width = screen->getContentSize().width;

    Node* praise = labelhelper::color(ink)->newlabel(35, getRandomAffirmation())->scaleToMaxWidth(0.85f * width)->get();
    muvex::nodehelper::set(praise)->add(screen)->posrparent({0.5f, 0.6f});
    labelhelper::color(ink)->newlabel(20, std::to_string(levelNumber) + "\n" + getDialogText("level-complete"));
    labelhelper::helper()
        ->name("caption")
        ->scaleToMaxWidth(0.8f * width)
        ->add(screen)
        ->offsetfrom(praise, {0, -40}, {0, -1});

    const auto listen = [screen, onContinue] { screen->leaveOnTouch(onContinue); };
    muvex::actionhelper::newaction()->sequence()->delay(0.5f)->func(listen)->end()->run(screen);
    return screen;
}

}  // namespace yabbel
