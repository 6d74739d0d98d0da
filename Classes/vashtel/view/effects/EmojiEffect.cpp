/*
 * Starts a stream of glad or sorry faces in the middle of the plain layer and sees to its end.
 */
#include "vashtel/view/effects/EmojiEffect.h"

#include "vashtel/view/Dress.h"

namespace vashtel {

void EmojiEffect::show(EmojiType type, float seconds) {
    const std::vector<std::string> happy{"emojiKiss.png", "emojiLaugh.png", "emojiLove.png", "emojiSmile.png",
                                         "emojiWink.png"};
    const std::vector<std::string> sad{"emojiKo.png", "emojiSad.png", "emojiTear.png"};
    auto* stream = common::EmojiEffect::create({.pictures = happy, .sadPictures = sad}, type);
    nodehelper::set(stream)->name("emoji")->view(muvex::viewlayer::PLAIN)->posr({0.5f, 0.5f});
    dress::endWithRun(stream);
    stream->scheduleOnce("dryUp", seconds, [stream](float) {
        // This comes before the removal is started, or that would be stopped as well. The two
        // seconds let faces already on their way finish: with 3 seconds given, the stream goes
        // after 5.
        stream->stopAllActions();
        actionhelper::newaction()->sequence()->delay(2)->removefromview()->end()->run(stream);
    });
}

}  // namespace vashtel
