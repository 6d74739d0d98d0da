/*
 * Reveals six words on a timer, with the fifth growing from a squashed strip to full height as it
 * appears.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <string>

namespace dranbe::model {

using namespace muvex;

// A sentence appears word by word, and its "i" springs up as the spike.
class EverythingLevel : public Level {
    // Of several with its name, the last.
    Node* word(int number) {
        const std::string name = "word" + std::to_string(number);
        const std::vector<Obstacle*> all = levelHelper.getObstacles(name);
        return nodeOf(all.empty() ? obstacle(name) : all.back());
    }

    void handleLevelLoaded() override {
        for (int number = 1; number <= 6; ++number) {
            word(number)->setVisible(false);
            // The first word shows after 1.5 seconds and the sixth after 4.
            actionhelper::newaction()->sequence()->delay(1 + 0.5f * number)->show()->end()->run(word(number));
        }

        Node* letter = word(5);
        const float scale = letter->getScale();
        // The anchor goes to the foot, so the letter grows upwards. The shift by half its height
        // must come before the squash, which would shrink that height.
        nodehelper::set(letter)->anchor({0.5f, 0})->addy(-nodehelper::getscaledsize(letter).height / 2);
        letter->setScaleY(0.15f * scale);
        // 3.5 is 1 + 0.5 * 5, the moment the fifth word is shown.
        actionhelper::newaction()->sequence()->delay(3.5f)->scaleto(1, scale)->easebackout()->end()->run(letter);
    }
};

const LevelEntry<EverythingLevel> EVERYTHING("levelEverything");

}  // namespace dranbe::model
