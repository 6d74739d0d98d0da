/*
 * Shows the flags as a grid of buttons, each of which carries its own language code. A tap loads
 * that language's texts, stores the choice and then starts again from the menu.
 */
#include "quorvel/view/boxes/options/LanguageBox.h"

#include "common/model/Languages.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/positionhelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/options/OptionRows.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using common::Languages;
using engine::Node;
using muvex::nodehelper;
using muvex::persistencehelper;
using muvex::stringhelper;

void LanguageBox::show() {
    Panel panel("language");
    if (!panel.mayOpen()) return;

    constexpr int COLUMNS = 3;
    // Rounds down, so the number of flags has to be a multiple of the columns: 15 flags make 5
    // rows.
    constexpr std::size_t ROWS = std::size(Languages::FLAGS) / COLUMNS;
    std::vector<float> columns;
    muvex::positionhelper::getEvenDistributionAroundCenter(columns, 0.25f * nodehelper::vs.width,
                                                           0.0125f * nodehelper::vs.width, COLUMNS);
    Node* content = panel.addContent({0.9f * nodehelper::vs.width, OptionRows::ROW_HEIGHT * ROWS});
    for (std::size_t i = 0; i < std::size(Languages::FLAGS); ++i) {
        const std::string code = Languages::withoutVariant(Languages::FLAGS[i].code);
        // The code is captured by value, as the tap comes long after this loop. The restart is
        // last, so that the menu comes up with the new texts and font, and the choice is flushed
        // before it.
        const auto choose = [code] {
            stringhelper::load(code);
            Languages::checkFileOf(code);
            persistencehelper::key(AppSession::Language)->setstring(code);
            persistencehelper::flush();
            ScreenFlow::updateFont();
            flow::screens()->startFromMenu();
        };
        const float y = OptionRows::ROW_HEIGHT * (static_cast<float>(ROWS) / 2 - static_cast<float>(i / COLUMNS));
        const std::string flag = "flags/" + std::string(Languages::FLAGS[i].name) + "Flag.png";
        // Rows are filled from left to right: flag 7 goes into column 1 of row 2, both counted
        // from 0.
        RoundButton{code, flag, choose}.addTo(content, {columns[i % COLUMNS], y});
    }
    panel.open(muvex::stringhelper::get("paused", "language"));
}

}  // namespace quorvel
