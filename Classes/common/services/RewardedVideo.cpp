/*
 * Plays the rewarded video under a cover and turns the first event that answers it into one call
 * of onDone. show() hands the cover a function that registers for three events, mutes the music
 * and then asks for the video.
 */
#include "common/services/RewardedVideo.h"

#include "common/services/ADListener.h"
#include "engine/app/Director.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/Event.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/Cover.h"
#include "pelkin/LoadingScene.h"
#include "pelkin/SheetLoader.h"

namespace common {

using engine::Ads;
using engine::Node;
using engine::RefPtr;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

Node* addWaitingFigure() {
    Node* waiting = Node::create();
    // One above the cover, so that the figure is seen on top of it.
    engine::Director::get().getRunningScene()->addChild(waiting, pelkin::Cover::Z_ORDER + 1);
    pelkin::addLoadingFigure(waiting, 1);
    // The opacity has to cascade, or the fade wouldn't reach the figure added as a child.
    nodehelper::set(waiting)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(waiting);
    return waiting;
}

}  // namespace

bool RewardedVideo::show() const {
    if (!Ads::get().isAvailable(PLACEMENT)) {
        saySorry();
        Ads::get().cache(PLACEMENT);
        // Called before show() returns false, so the caller mustn't treat that result as a second
        // answer.
        onDone(false);
        return false;
    }
    // Copies the struct, since the callbacks outlive this call. The figure is made here, when the
    // capture is initialised, not when the function runs.
    const auto play = [video = *this, waiting = RefPtr(addWaitingFigure())](Node*, muvex::Cancellable* cover) {
        // The first answer counts: a reward is followed by a dismissal.
        const auto answer = [video, figure = waiting.get(), cover = RefPtr(cover)](muvex::Event* event) {
            // Stands before the check and so may run for a later event too; it must bear being
            // repeated.
            video.restoreMusic();
            if (!cover->cancel()) return;
            actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(figure);
            if (event->getId() == ADListener::EVENT_VIDEO_FAILED_TO_LOAD) video.saySorry();
            video.onDone(event->getId() == ADListener::EVENT_VIDEO_DID_FINISH);
        };
        for (int id : {ADListener::EVENT_VIDEO_DID_FINISH, ADListener::EVENT_VIDEO_FAILED_TO_LOAD,
                       ADListener::EVENT_VIDEO_DISMISSED}) {
            // The listeners are registered on the figure, so the answer holds it by a plain
            // pointer; a RefPtr would make the figure keep itself alive.
            nodehelper::set(waiting)->registerEventListener(id, answer, true);
        }
        muvex::audiohelper::setmusicmuted(true);
        Ads::get().show(PLACEMENT);
    };
    pelkin::LoadingScene::fade(play, 0, {0xB3, 0xDE, 0xE7, 255}, nullptr);
    return true;
}

}  // namespace common
