/*
 * Celebrates a character by showing a small shape that wears it, with splashes bursting around it,
 * in a modal panel. The shape is built first, then the character is set on one of its blocks, and
 * only then is its crest lowered, because that searches the finished shape. The look comes from
 * the chosen character and the name from the number passed in, so the caller should pass the
 * chosen one.
 */
#include "quorvel/view/boxes/NewCharacterBox.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/Random.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/character/Definition.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/flow/ChosenCharacter.h"

namespace quorvel {

using engine::autoreleased;
using engine::Node;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::stringhelper;
using running::model;

namespace {

// Splashes all around the middle of the content, again and again.
void addSplashes(Node* content) {
    auto* effects = model()->getEffectManager();
    auto* effect = effects->createEffect(common::EffectManager::Name::Splash, false);
    // Without the effect the box simply has no splashes.
    if (!effect) return;
    auto* splash = effect->getNode();
    nodehelper::set(splash)->color(Block::getColorRGB(BlockColor::Red))->add(content)->stw(200)->pos({});

    // Runs anew at each burst, so the places differ from round to round.
    const auto jump = [splash] {
        const int x = engine::uniformInt(-80, 80), y = engine::uniformInt(-80, 80);
        splash->setPosition(static_cast<float>(x), static_cast<float>(y));
    };
    // One round waits half a second and then plays ten bursts. Their pauses are drawn while the
    // action is built, so they repeat in each round; together they add at most 10 * 0.2 = 2
    // seconds.
    auto* bursts = actionhelper::newaction()->forever()->sequence()->delay(0.5f);
    for (int i = 0; i < 10; ++i) {
        bursts->delay(engine::uniformFloat(0, 0.2f))->func(jump)->show()->animate(effect->getAnimation())->hide();
    }
    // The first end() closes the sequence, the second the endless repetition around it.
    bursts->end()->end()->run(splash);
}

// The title stands right above its head.
void lowerCrest(Node* shape) {
    // No chosen character means nothing to lower. Parts other than hair, and parts whose node
    // isn't found in the shape, are left as they are.
    const auto* character = flow::chosenCharacter()->getCharacterDefinition();
    if (!character) return;
    for (const auto& part : character->getActiveEntries()) {
        if (part->positionType != character::PositionType::Hair) continue;
        if (Node* crest = nodehelper::set(shape)->findChild(part->path, true)) {
            nodehelper::set(crest)->yScaleBy(0.55f)->addy(-5);
        }
    }
}

}  // namespace

void NewCharacterBox::show(int character) {
    Panel panel("unlocked-character");
    Node* content = panel.addContent({nodehelper::vs.width * 0.9f, 100});
    auto* shape = BlockShapeNode::create({{0, 0}, {0, 1}}, BlockColor::Red, false, false);
    nodehelper::set(shape)->add(content)->stw(60)->pos({});
    auto* rider = autoreleased(new BlockSetCharacter);
    // Set before init(), which builds the character.
    rider->setAllowDynamicEntries(false);
    rider->init(false, flow::chosenCharacter()->getCharacterDefinition());
    // The shape has two blocks, and the character goes on the last.
    rider->setBlock(shape->getBlocks().back());
    // The character isn't added as a child; the content holds on to it as its user object.
    content->setUserObject(rider);
    lowerCrest(shape);
    addSplashes(content);

    panel.box->addCustomTextButton(
        stringhelper::get("misc", "yey"), [] {}, Buttons::AGREE_COLOR, 0);
    panel.box->setDim(0);
    panel.setFrameHeight(Panel::TALL_FRAME);
    panel.makeModal();
    panel.display->verticalPosition = 0.25f;
    std::string title = stringhelper::get("misc", "meet-a");
    // The number is the key of the character's name, which takes the place of %s in the title.
    muvex::StringUtils::replace(title, "%s", stringhelper::get("character", std::to_string(character)));
    panel.open(title);
    // Has to follow open(), which is what receives the title.
    panel.box->getChildByName("title")->setLocalZOrder(1);  // the splashes reach up to it
}

}  // namespace quorvel
