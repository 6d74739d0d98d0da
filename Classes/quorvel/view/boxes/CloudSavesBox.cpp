/*
 * Lists the given entries as a column of text buttons, in the order of their names, since the map
 * is sorted. A press first rolls the box out and then runs the function that came with the entry.
 */
#include "quorvel/view/boxes/CloudSavesBox.h"

#include "muvex/utils/render/layerhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/options/OptionRows.h"
#include "quorvel/view/buttons/Buttons.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;

void CloudSavesBox::show(const std::map<std::string, std::function<void()>>& entries) {
    Panel panel("load-from-cloud");
    if (!panel.mayOpen()) return;
    const float height = OptionRows::ROW_HEIGHT * static_cast<float>(entries.size()) + 30;
    Node* content = panel.addContent({0.95f * nodehelper::vs.width, height});
    // The 30 extra units leave a margin. With two rows of height h the content is 2h + 30 high, so
    // the rows lie at 15 and 15 - h.
    float y = height / 2 - OptionRows::ROW_HEIGHT;
    for (const auto& [name, choose] : entries) {
        // The function is copied, because the map belongs to the caller and may be gone by the
        // time of the click. An empty one just closes the box.
        const auto onClick = [box = panel.box.get(), choose = choose] {
            muvex::layerhelper::set(box)->hiderollout();
            if (choose) choose();
        };
        TextButton{{0.85f * 0.95f * nodehelper::vs.width, 30}, Buttons::usualColor(), name, onClick}.addTo(content,
                                                                                                           {0, y});
        y -= OptionRows::ROW_HEIGHT;
    }
    panel.open(muvex::stringhelper::get("paused", "load-from-cloud"));
}

}  // namespace quorvel
