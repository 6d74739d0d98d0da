#pragma once

#include <string>

namespace dranbe::view {

// Panels with a few words and a button or two.
class SmallPanels {
public:
    static void openDoYouLike();
    static void openReview();
    static void openInfo(const std::string& title, const std::string& text);
    static void openCrossPromo();  // peeps in from below, and goes after ten seconds
};

}  // namespace dranbe::view
