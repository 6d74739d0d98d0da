// What the controller lends to other screens: its round buttons and sparkles.

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using muvex::nodehelper;

engine::Node* QRVGameplayController::createExcrudedButton(const std::string& image, const std::string& extrusionImage,
                                                          const std::string& icon, Callback onClick,
                                                          bool disableOnClick, float iconSize, int color) {
    // The extrusion picture may differ in height from the button picture, so both sizes are needed
    // to place the icon.
    const engine::Size up = nodehelper::gettexturesize(image), down = nodehelper::gettexturesize(extrusionImage);
    auto* button = muvex::spritehelper::newsprite(image)
                       ->color(color < 0 ? ColorPaletteManager::backgroundButtonColor : color)
                       ->stw(30)
                       ->get();
    // The callback is handed over before the button is named, the same order in which
    // showRewardLayer() does it.
    muvex::buttonhelper::callback(std::move(onClick));
    muvex::buttonhelper::set(button)
        ->touchareascale(1.5f)
        ->disableonclick(disableOnClick)
        ->setverticalextrusion(image, extrusionImage, nullptr);
    muvex::spritehelper::newsprite(icon)
        ->add(button)
        ->stwh_min(iconSize, iconSize, false)
        ->pos({down.width / 2, down.height / 2 + up.height - down.height})
        ->name("icon");
    return button;
}

void QRVGameplayController::addSparkleEffect(engine::Node* node, bool forever) {
    auto* sparkle = muvex::spritehelper::newsprite("sparkle.png")->add(node)->name("sparkle")->opacity(0)->get();
    // Runs at the start of each twinkle, while the sparkle is transparent, so the jump to a new
    // place and size is not seen.
    const auto place = [sparkle] {
        const float x = engine::uniformFloat(0.2f, 0.8f), y = engine::uniformFloat(0.2f, 0.8f);
        nodehelper::set(sparkle)->stwparentaware(engine::uniformFloat(10, 25))->posrparent({x, y});
    };

    auto* twinkle = muvex::actionhelper::newaction();
    if (forever) twinkle->forever();
    twinkle->sequence();
    // Drawn once, when the action is built: each sparkle keeps its own pause, while place() draws
    // new values every round.
    if (forever) twinkle->delay(engine::uniformFloat(0.5f, 1));
    // Fading takes 0.2 + 0.4 s, as long as the half turn beside it.
    twinkle->func(place)->spawn()->sequence()->fadein(0.2f)->fadeout(0.4f)->end()->rotateby(0.6f, 180)->end();
    if (!forever) twinkle->removeself();
    twinkle->end();
    // Closes the outer group, which is opened only for an endless sparkle. The number of end()
    // calls must match the groups opened.
    if (forever) twinkle->end();
    twinkle->run(sparkle);
}

}  // namespace quorvel
