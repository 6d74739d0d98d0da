/*
 * Defines the invitations as small types that differ in id, frequency, text and target. Those
 * leading to a service page are pure data handed to a common base, which draws and opens them. The
 * others draw and act for themselves. A new one also has to be handed to a manager before it can
 * appear.
 */
#pragma once

#include "vashtel/view/prompts/ShareNotification.h"

namespace vashtel {

// The invitations that need nothing but a line and a picture.

// Leads to the page of that name in the service settings, and stays away without one.
class PageShareNotification : public ShareNotification {
public:
    bool isAvailable() const override;
    void performAction() override;

protected:
    // Filled by position in the structs below, so a change in the order of the fields must be made
    // there too.
    struct Settings {
        Id id;
        // In games: the higher the number, the rarer the invitation.
        int frequency;
        // Just the pointers are kept, so the three texts must live as long as the invitation;
        // string literals do.
        const char* text;
        const char* icon;
        const char* page;
    };
    explicit PageShareNotification(const Settings& settings)
        : ShareNotification(settings.id, settings.frequency), settings_(settings) {}

private:
    void drawOn(Node* panel) override { addIconAndText(panel, settings_.text, settings_.icon); }

    Settings settings_;
};

// At 15 this has the highest number of those here, which counts when several are due and the
// rarest is chosen.
struct RateShareNotification : PageShareNotification {
    RateShareNotification() : PageShareNotification({RATE, 15, "Rate us!", "widgets/buttons/rate.png", "StorePage"}) {}
};

struct FbLikeShareNotification : PageShareNotification {
    FbLikeShareNotification()
        : PageShareNotification({FB_LIKE, 8, "Like us on Facebook!", "widgets/buttons/fb.png", "FacebookPage"}) {}
};

struct TwitterShareNotification : PageShareNotification {
    TwitterShareNotification()
        : PageShareNotification({TWITTER, 10, "Tweet us!", "widgets/buttons/twitter.png", "TwitterPage"}) {}
};

struct LeaderboardShareNotification : PageShareNotification {
    LeaderboardShareNotification()
        : PageShareNotification(
              {LEADERBOARD, 6, "View the leaderboard!", "widgets/buttons/leaderboard.png", "LeaderboardPage"}) {}
};

// Being unavailable keeps it out of tryShow(), but show() with its id would still bring it up.
struct VideoAdShareNotification : ShareNotification {
    VideoAdShareNotification() : ShareNotification(VIDEO_AD, 4) {}
    bool isAvailable() const override {
        return false;
    }  // this platform plays no advertisements, so no coins would come
    void drawOn(Node* panel) override;
    void performAction() override;
};

// Comes as often as the character invitation, and stays away once no theme is left to buy.
struct GetThemeShareNotification : ShareNotification {
    GetThemeShareNotification() : ShareNotification(GET_THEME, 3) {}
    bool isAvailable() const override;
    void drawOn(Node* panel) override;
    void performAction() override;
};

struct GetCharacterShareNotification : ShareNotification {
    GetCharacterShareNotification() : ShareNotification(GET_CHARACTER, 3) {}
    bool isAvailable() const override;
    void drawOn(Node* panel) override;
    void performAction() override;
};

}  // namespace vashtel
