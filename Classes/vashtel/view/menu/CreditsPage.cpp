/*
 * Lays out one fixed page of lines, logos and buttons from top to bottom, each placed by a share
 * of the page's height, from 0.92 down to 0.17. Links that the service settings don't have get no
 * button, and those that remain are spread around the middle.
 */
#include "vashtel/view/menu/CreditsPage.h"

#include "common/services/ServiceSettings.h"
#include "muvex/utils/render/positionhelper.h"
#include "vashtel/model/progress/VSHAppSession.h"

#include <vector>

namespace vashtel {

namespace {

struct CreditLink {
    const char* page;  // its name among the service settings
    const char* icon;
};
constexpr CreditLink CREDIT_LINKS[] = {
    {"StorePage", "widgets/buttons/rate.png"},
    {"FacebookPage", "widgets/buttons/like.png"},
    {"TwitterPage", "widgets/buttons/twitter.png"},
};

// Only those that lead somewhere.
void addCreditLinks(Node* page, float y) {
    std::vector<Node*> buttons;
    for (const CreditLink& link : CREDIT_LINKS) {
        if (!common::ServiceSettings::has(link.page)) continue;
        // The callback refers to the table entry itself, which lives as long as the program, so it
        // can still be read when the tap comes.
        buttons.push_back(dress::createRoundButton({link.page, link.icon, 40},
                                                   [&link] { common::ServiceSettings::open(link.page); }));
    }
    std::vector<float> offsets;
    // Only now is the number of buttons known, and the offsets depend on it: with one link
    // missing, the other two are spread anew and leave no hole.
    muvex::positionhelper::getEvenDistributionAroundCenter(offsets, 40, 10, static_cast<int>(buttons.size()));
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        nodehelper::set(buttons[i])->zorder(10)->add(page)->posrparent({0.5f, y})->addx(offsets[i]);
    }
}

}  // namespace

Node* CreditsPage::create() {
    Node* page = dress::createPage();
    // The label joins the page before it is placed, since posrparent reckons from the parent.
    const auto addLine = [page](int size, const char* text, float y) {
        dress::addRim(labelhelper::newlabel(size, text)->add(page)->posrparent({0.5f, y})->getlabel());
    };
    const auto addLogo = [page](const char* picture, float width, float y) {
        spritehelper::newsprite(picture)->stw(width)->add(page)->posrparent({0.5f, y});
    };
    addLine(16, "Game by", 0.92f);
    addLogo("credits/studio.png", 150, 0.82f);
    addLine(12, "Small games for one thumb", 0.735f);
    addCreditLinks(page, 0.65f);
    addLine(12, "In collaboration with", 0.56f);
    addLogo("credits/typefaces.png", 64, 0.495f);
    addLine(12, "Open typefaces: Sora and Comfortaa", 0.425f);
    addLine(12, "Powered by", 0.34f);
    addLogo("credits/engine.png", 80, 0.28f);

    Node* reset =
        dress::createBoxButton({"resetButton", "Debug: Reset State"}, [] { VSHAppSession::instance->resetState(); });
    nodehelper::set(reset)->add(page)->posrparent({0.5f, 0.17f});
    return page;
}

}  // namespace vashtel
