#pragma once

namespace muvex::jni {

// The phone's haptics and full-screen ads. This platform has neither, so the calls do nothing.
inline bool isSelectionVibrationFeedbackSupported() { return false; }
inline void initializeSelectionVibrationFeedback() {}
inline void vibrateSelectionFeedback() {}
inline void vibreateSuccessFeedback() {}
inline void vibrateFeedback(int /* kind: 1, 2 or 3 */) {}
inline void showInterstitialAd() {}
inline void showVideoAd() {}

}  // namespace muvex::jni
