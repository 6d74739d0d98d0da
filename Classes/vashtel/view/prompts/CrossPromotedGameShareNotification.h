#pragma once

#include "muvex/utils/network/HttpRequestHolder.h"
#include "vashtel/view/prompts/ShareNotification.h"

namespace vashtel {

// "Check out" another of our games, named by the server "GamesHost". The strip comes only when the picture has.
class CrossPromotedGameShareNotification : public ShareNotification {
public:
    CrossPromotedGameShareNotification() : ShareNotification(CROSS_PROMOTION, 0) {}
    bool isAvailable() const override;
    void notify(ShareNotificationRequest* request) override;
    void performAction() override;

private:
    void drawOn(Node*) override {}
    void choose(const muvex::PromoList& games, ShareNotificationRequest* request);
    void showPicture(Node* picture, ShareNotificationRequest* request) const;

    muvex::AtomicRef<muvex::PromoDefinition*> promo_;
};

}  // namespace vashtel
